/*
 * Draws a post with its publisher, time, text and like button. Everything comes in through props,
 * so the shallow comparison of memo can skip rows whose props are unchanged. A tap only reports
 * the post's id; colour and count follow once the list passes a new item.
 */
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { formatTimestamp } from '@/bazi/dates/formatTimestamp';
import type { Agent, AgentFeedItem } from '@/chat/engine/types';
import type { LanguageEnum } from '@/i18n/languages';
import type { Lookup } from '@/i18n/textLookup';
import NativePressable from '@/ui/controls/NativePressable';
import type { ThemeColors } from '@/ui/theme/Colors';
import { PRIMARY } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { AgentAvatar } from './AgentAvatar';

interface FeedRowProps {
  item: AgentFeedItem;
  /** Nobody, if the app doesn't know the agent. */
  publisher: Agent | undefined;
  colors: ThemeColors;
  getTranslation: Lookup;
  language: LanguageEnum;
  /**
   * Has to stay the same function between renders, or each row would be drawn again with the list.
   */
  onLike: (id: string) => void;
}

/** One post. The list asks for all rows anew whenever one changes, so a row looks for changes itself. */
export const FeedRow = memo(function FeedRow(props: FeedRowProps) {
  const { item, publisher, colors, getTranslation, language, onLike } = props;
  const { publisherId = '', likeCount = 0, liked = false } = item;
  // An empty name gives way to the id as well, which a default value wouldn't do. The portrait
  // always gets the id as its fallback, even when the name is known.
  const name = publisher?.name || publisherId;
  const likeColor = liked ? PRIMARY : colors.TEXT.PRIMARY;
  // The label carries the count, and the selected state tells a screen reader what the colour
  // tells the eye.
  return (
    <View style={[styles.row, { borderBottomColor: colors.BORDER.TERTIARY }]}>
      <View style={styles.header}>
        <AgentAvatar agent={publisher} fallback={publisherId} size={38} />
        <View style={styles.names}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.TEXT.PRIMARY }]}>
            {name}
          </Text>
          <Text style={[styles.time, { color: colors.TEXT.SECONDARY }]}>
            {formatTimestamp(item.updatedAt ?? '', getTranslation, language)}
          </Text>
        </View>
      </View>
      <Text style={[styles.content, { color: colors.TEXT.PRIMARY }]}>{item.content}</Text>
      <NativePressable
        accessibilityLabel={`${getTranslation('agent:feed.like')} ${likeCount}`}
        accessibilityState={{ selected: liked }}
        hitSlop={6}
        onPress={() => onLike(item.id)}
        style={styles.like}
      >
        <ThumbsUp size={18} color={likeColor} />
        <Text style={[styles.likeCount, { color: likeColor }]}>{likeCount}</Text>
      </NativePressable>
    </View>
  );
});

/**
 * The button is at least 32 high, and a hit slop of 6 above and below makes 44 to touch. Digits of
 * equal width keep the thumb from shifting when 11 becomes 12.
 */
const styles = StyleSheet.create({
  row: { gap: SPACE.S, paddingVertical: SPACE.M, borderBottomWidth: StyleSheet.hairlineWidth },
  header: { flexDirection: 'row', alignItems: 'center', gap: SPACE.M },
  names: { flex: 1 },
  name: { fontSize: 15, lineHeight: 20, fontWeight: '600' },
  time: { fontSize: 12, lineHeight: 16 },
  content: { fontSize: 15, lineHeight: 23 },
  like: {
    alignSelf: 'flex-end',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 32,
    paddingHorizontal: SPACE.S,
  },
  likeCount: { fontSize: 14, lineHeight: 18, fontVariant: ['tabular-nums'] },
});
