/*
 * Turns a loose record from the server into a card with a kind, a title and whatever else is
 * known. Values are read as text first, and the thumbnail, subtitle, tags and summary leave no gap
 * when there is nothing to show. The card handles no presses itself: whoever places it must wrap
 * it in something pressable.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { Image, StyleSheet, Text, View } from 'react-native';
import { textOf, type JsonRecord } from '@/core/util/json';
import { AppImage, buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/AppImage';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { AI_ICONS, HOME_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';

interface AssetDataCardProps {
  /** What the server tells of the asset. Any of it may be missing. */
  data: JsonRecord;
  /**
   * Part of the thumbnail's cache key, so the same asset in two conversations has two keys.
   */
  threadId: string;
  /**
   * Used only for the cache key, and only when the data names no id of its own.
   */
  messageId?: string;
}

/** A document that the agent has made, as it announces itself in the conversation. */
export function AssetDataCard({ data, threadId, messageId }: AssetDataCardProps) {
  const { BACKGROUND, BORDER, ICON, TEXT } = useTheme().colors;
  // Trimmed so that an address made of spaces counts as missing and draws no empty picture.
  const thumbnail = textOf(data.thumbnailUrl).trim();
  // Anything but an array gives no tags, and entries that aren't strings are dropped: ['a', 3,
  // 'b'] becomes ['a', 'b']. The row below needs more than one, so a single tag stays unseen.
  const tags = Array.isArray(data.tags) ? data.tags.filter((tag) => typeof tag === 'string') : [];
  const serif = { color: TEXT.PRIMARY, fontFamily: SERIF_BOLD };
  // With an updatedAt the key changes whenever the asset does, even if the picture keeps its
  // address. Without one the key follows the address. The fallbacks use || because a missing field
  // arrives as an empty text, which ?? would accept.
  const cacheKey = buildAppImageCacheKey(
    'thread',
    threadId,
    'resource-thumbnail',
    textOf(data.assetId) || textOf(data.id) || messageId,
    textOf(data.updatedAt) || getStableImageCacheKeyPart(thumbnail),
  );
  return (
    <View style={[styles.card, { backgroundColor: BACKGROUND.CARD_LIGHT, borderColor: BORDER.PRIMARY }]}>
      <Image source={AI_ICONS.SKILL} style={styles.pinned} />
      <View style={styles.row}>
        <Image source={HOME_ICONS.SPARKLES} style={styles.sparkles} />
        <Text numberOfLines={1} ellipsizeMode="tail" style={[styles.kind, serif]}>
          {textOf(data.typeName)}
        </Text>
      </View>
      <View style={styles.row}>
        {thumbnail !== '' && (
          <AppImage source={thumbnail} cacheKey={cacheKey} contentFit="cover" style={styles.thumbnail} />
        )}
        <View style={styles.texts}>
          <Text numberOfLines={2} style={[styles.title, serif]}>
            {textOf(data.title)}
          </Text>
          {textOf(data.subTitle) !== '' && (
            <Text numberOfLines={1} style={[styles.line, { color: TEXT.SECONDARY }]}>
              {textOf(data.subTitle)}
            </Text>
          )}
          {tags.length > 1 && (
            <View style={styles.tags}>
              {tags.map((tag, index) => (
                <Text
                  key={index}
                  style={[styles.tag, { color: TEXT.QUATERNARY, backgroundColor: BACKGROUND.QUINARY }]}
                >
                  {tag}
                </Text>
              ))}
            </View>
          )}
          {textOf(data.summary) !== '' && (
            <Text numberOfLines={1} style={[styles.line, { color: TEXT.TERTIARY }]}>
              {textOf(data.summary)}
            </Text>
          )}
        </View>
        <ChevronRight size={20} color={ICON.MENU} />
      </View>
    </View>
  );
}

/**
 * The pinned picture stands 8 above the card's top edge, so the card must not clip what overflows.
 * The texts take the width left by the thumbnail and the arrow. A tag hides its overflow so that
 * its background keeps the rounded corners.
 */
const styles = StyleSheet.create({
  card: { width: '100%', borderRadius: 16, borderWidth: StyleSheet.hairlineWidth, padding: 16, gap: 16 },
  pinned: { position: 'absolute', top: -8, right: 12, width: 28, height: 28 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  sparkles: { width: 16, height: 16 },
  kind: { flexShrink: 1, fontSize: 12, lineHeight: 18 },
  thumbnail: { width: 100, height: 100, borderRadius: 8 },
  texts: { flex: 1, gap: 6 },
  title: { fontSize: 18, lineHeight: 26 },
  line: { fontSize: 13, lineHeight: 18 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  tag: { fontSize: 11, lineHeight: 16, borderRadius: 8, overflow: 'hidden', paddingHorizontal: 6 },
});
