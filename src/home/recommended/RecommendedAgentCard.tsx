/*
 * Draws one agent as a pressable card, with a picture on top and the name and a few skill labels
 * below. The card holds no state: the agent, the size choice and the press handler come from the
 * parent, and the colours from the theme. Because memo compares props by identity, an unchanged
 * card is skipped only while the parent passes the same agent object and the same handler.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Agent } from '@/chat/engine/types';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage } from '@/ui/media/AppImage';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import { agentPictureKey } from '../agents/agentPictureKey';

/**
 * Limits the visible labels and the accessibility hint alike, as both read the same shortened
 * list.
 */
const MOST_SKILLS = 2;

interface RecommendedAgentCardProps {
  agent: Agent;
  /** Smaller texts, for narrow phones. */
  isCompact: boolean;
  /**
   * Gets back the very object passed as `agent`, so one handler can serve many cards.
   */
  onPress: (agent: Agent) => void;
}

/** The list asks for each card anew whenever one comes into view, so a card looks for changes itself. */
export const RecommendedAgentCard = memo(function RecommendedAgentCard({
  agent,
  isCompact,
  onPress,
}: RecommendedAgentCardProps) {
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  // The default replaces undefined, not null. An empty name has no first character, so the picture
  // area shows "?", while "Ann" gives "A". Spreading splits by code points, so a surrogate pair
  // isn't cut in half.
  const { name = '', avatarLarge } = agent;
  // A missing list gives no labels and an empty hint. Of skills a, b and c, the card shows a and
  // b, and the hint reads "a, b".
  const skills = (agent.skills ?? []).slice(0, MOST_SKILLS);
  return (
    <NativePressable
      accessibilityLabel={name}
      accessibilityHint={skills.map((skill) => skill.name).join(', ')}
      onPress={() => onPress(agent)}
      style={[styles.card, { backgroundColor: BACKGROUND.CARD, borderColor: BORDER.TERTIARY }]}
    >
      <View style={[styles.picture, { backgroundColor: BACKGROUND.QUINARY }]}>
        {avatarLarge ? (
          <AppImage
            source={avatarLarge}
            cacheKey={agentPictureKey('agent-avatar-large', agent, avatarLarge)}
            contentFit="cover"
            style={StyleSheet.absoluteFill}
          />
        ) : (
          <Text aria-hidden style={[styles.initial, { color: TEXT.QUINARY }]}>
            {[...name][0] ?? '?'}
          </Text>
        )}
      </View>
      <View style={isCompact ? styles.compactTexts : styles.texts}>
        <Text
          numberOfLines={1}
          style={[isCompact ? styles.compactName : styles.name, { color: TEXT.PRIMARY }]}
        >
          {name}
        </Text>
        <View style={styles.skills}>
          {skills.map((skill, index) => (
            <View key={index} style={[styles.skill, { backgroundColor: BACKGROUND.QUINARY }]}>
              <ShrinkingText
                minimumFontScale={0.7}
                style={[isCompact ? styles.compactSkillText : styles.skillText, { color: TEXT.QUATERNARY }]}
              >
                {skill.name}
              </ShrinkingText>
            </View>
          ))}
        </View>
      </View>
    </NativePressable>
  );
});

/**
 * The minimum heights keep a card without skills as tall as its neighbours. In the compact size
 * that is 20 of padding, 20 for the name, a gap of 6 and 20 for a label, together 66.
 */
const styles = StyleSheet.create({
  card: { borderRadius: RADIUS.CARD, borderWidth: 1, overflow: 'hidden', boxShadow: SHADOW.LOW },
  picture: { height: 180, alignItems: 'center', justifyContent: 'center' },
  initial: { fontFamily: SERIF_BOLD, fontSize: 64, lineHeight: 84 },
  texts: { gap: SPACE.S, minHeight: 76, padding: SPACE.M },
  compactTexts: { gap: 6, minHeight: 66, padding: 10 },
  name: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
  compactName: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  skills: { flexDirection: 'row', gap: SPACE.XS },
  skill: { flexShrink: 1, borderRadius: RADIUS.PILL, paddingHorizontal: 6, paddingVertical: 2 },
  skillText: { fontSize: 12, lineHeight: 16 },
  compactSkillText: { fontSize: 11, lineHeight: 16 },
});
