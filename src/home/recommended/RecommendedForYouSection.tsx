/*
 * Draws recommended skills as titled carousels and starts a chat when a card is tapped. Groups and
 * agents arrive as one bundle from useRecommendations, and a tap looks for the skill's agent in
 * that same bundle. If none is found, a toast appears and a refresh is forced. Until groups are
 * known two skeleton cards hold the place, and the section vanishes if loading ends without any.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useOpenAgentChat } from '@/chat/useOpenAgentChat';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { usePressLock } from '@/ui/controls/usePressLock';
import { AppImageBackground, buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/AppImage';
import ToastManager from '@/ui/overlay/ToastManager';
import { Gradually } from '@/ui/paging/Gradually';
import { BACKGROUND, BORDER, PAPER_TEXT } from '@/ui/theme/Colors';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { LocalizedSkillGroup, LocalizedSkillItem } from '../featureConfig/homeFeatureConfig';
import { HomeSectionSkeleton } from '../HomeSectionSkeleton';
import { SectionHeader } from '../SectionHeader';
import { ArrowCarousel } from './ArrowCarousel';
import { cardWidthIn } from './cardWidth';
import { findRecommendedSkillAgent } from './homeRecommendationBundle';
import { useRecommendations } from './useRecommendations';

/** Skills worth a try, in titled rows. One tap begins a conversation with the agent that has the skill. */
export function RecommendedForYouSection() {
  const { language, getTranslation: t } = useTranslation();
  // Serves as both width and height, for cards and skeletons alike. A window 320 wide leaves less
  // than 156 for each of two cards, so the lower bound of 156 applies.
  const cardSize = cardWidthIn(useWindowDimensions().width);
  const { bundle, isLoading, refresh } = useRecommendations(language);
  const openAgentChat = useOpenAgentChat();
  // One lock for the whole section, so taps in different groups pass through the same one.
  const lock = usePressLock();
  const groups = bundle?.groups ?? [];
  // A failed refresh ends the loading too. A first start without a network therefore hides the
  // section instead of showing skeletons for good, until a later refresh brings groups.
  if (groups.length === 0 && !isLoading) return null;

  const openSkill = (item: LocalizedSkillItem) => {
    // A bundle is accepted only if each of its skills has an agent in this very list. The app's
    // own list may have changed since, so a search there could miss.
    const agent = findRecommendedSkillAgent(item, bundle?.agents ?? []);
    if (agent) {
      const { quilmarSkillId: skillId } = item;
      // The agent comes first in the spread, so that the fields after it take precedence.
      return openAgentChat({ ...agent, content: '', skillId, source: 'shortcut', newChat: true });
    }
    ToastManager.show(t('newHome:quickActions.agentLoadError'));
    // Without force, a refresh within a minute of the last one would return the same bundle.
    // Nothing needs to be caught here, since a failed refresh keeps the old bundle.
    void refresh({ force: true });
  };
  return (
    <View>
      <SectionHeader title={t('newHome:recommendedForYou')} />
      {groups.length === 0 && (
        <View style={styles.awaited}>
          {[0, 1].map((card) => (
            <HomeSectionSkeleton key={card} height={cardSize} style={{ width: cardSize }} />
          ))}
        </View>
      )}
      <View style={styles.groups}>
        <Gradually first={1}>
          {groups.map((group, index) => (
            <HotSkillGroup
              key={`${group.title}:${index}`}
              group={group}
              cardSize={cardSize}
              onSkillPress={(item) => lock.press(() => openSkill(item))}
            />
          ))}
        </Gradually>
      </View>
    </View>
  );
}

interface HotSkillGroupProps {
  group: LocalizedSkillGroup;
  cardSize: number;
  onSkillPress: (item: LocalizedSkillItem) => void;
}

/**
 * Item keys join the group's title and the skill id, so a skill may be listed only once in a
 * group. Groups themselves may share a title, because their keys also carry the index.
 */
function HotSkillGroup({ group, cardSize, onSkillPress }: HotSkillGroupProps) {
  const { getTranslation: t } = useTranslation();
  const { BUTTON } = useTheme().colors;
  return (
    <View style={styles.group}>
      <View style={styles.groupTitle}>
        <View style={[styles.accent, { backgroundColor: BUTTON.PRIMARY.BACKGROUND }]} />
        <Typography role="heading" variant="b2" color={PAPER_TEXT} numberOfLines={1} style={styles.groupName}>
          {group.title}
        </Typography>
      </View>
      <ArrowCarousel
        items={group.items}
        keyOf={({ quilmarSkillId }) => `${group.title}-${quilmarSkillId}`}
        renderCard={(item) => <HotSkillCard item={item} size={cardSize} onPress={onSkillPress} />}
        cardWidth={cardSize}
        labels={{ back: t('newHome:scrollLeft'), on: t('newHome:scrollRight') }}
        areArrowsShy
        batches={BATCHES}
      />
    </View>
  );
}

/**
 * Kept outside the component, so the carousel gets the same object on each render. In the terms of
 * React Native's lists, a windowSize of 5 means the visible length and two more on either side.
 */
const BATCHES = { initialNumToRender: 4, maxToRenderPerBatch: 4, windowSize: 5 };

interface HotSkillCardProps {
  item: LocalizedSkillItem;
  size: number;
  onPress: (item: LocalizedSkillItem) => void;
}

/** The list asks for each card anew whenever one comes into view, so a card looks for changes itself. */
const HotSkillCard = memo(function HotSkillCard({ item, size, onPress }: HotSkillCardProps) {
  // Goes into the cache key beside the skill id. With the id alone, a new picture for the same
  // skill would still have the old key.
  const { thumbnail } = item.images;
  // The gradient adds two hex digits of opacity to a colour, which must therefore have six digits
  // of its own. F2 is 242 of 255, about 95 percent, D9 about 85 percent halfway down, and 00 is
  // clear at the bottom.
  return (
    <NativePressable
      accessibilityLabel={item.title}
      accessibilityHint={item.subtitle}
      onPress={() => onPress(item)}
      style={[styles.card, { width: size, height: size }]}
    >
      <AppImageBackground
        source={thumbnail}
        cacheKey={buildAppImageCacheKey(
          'public',
          'hot-skill-thumbnail',
          item.quilmarSkillId,
          getStableImageCacheKeyPart(thumbnail),
        )}
        contentFit="cover"
        style={styles.picture}
      >
        <LinearGradient colors={LIGHT_FROM_ABOVE} locations={[0, 0.5, 1]} style={styles.texts}>
          <Typography variant="h6" color="QUATERNARY" numberOfLines={1} maxFontSizeMultiplier={1.3}>
            {item.title}
          </Typography>
          <Typography variant="b3" color="QUATERNARY" numberOfLines={2} maxFontSizeMultiplier={1.3}>
            {item.subtitle}
          </Typography>
        </LinearGradient>
      </AppImageBackground>
    </NativePressable>
  );
});

/** Dark texts stay readable on any picture. */
const LIGHT_FROM_ABOVE = [
  `${BACKGROUND.QUATERNARY}F2`,
  `${BACKGROUND.QUATERNARY}D9`,
  `${BACKGROUND.QUATERNARY}00`,
] as const;

/**
 * The gradient takes its height from `texts`, so the bottom padding is the room in which it fades
 * out below the last line.
 */
const styles = StyleSheet.create({
  groups: { gap: SPACE.L },
  awaited: { flexDirection: 'row', gap: SPACE.M, overflow: 'hidden' },
  group: { gap: SPACE.S },
  groupTitle: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  accent: { width: 3, height: 14, borderRadius: 2 },
  groupName: { flexShrink: 1 },
  // Without a line the light part of the picture would melt into the page.
  card: { borderRadius: RADIUS.CARD, borderWidth: 1, borderColor: BORDER.CHART, overflow: 'hidden' },
  picture: { flex: 1, backgroundColor: BACKGROUND.QUINARY },
  texts: { gap: 2, paddingHorizontal: 10, paddingTop: SPACE.M, paddingBottom: SPACE.XXL },
});
