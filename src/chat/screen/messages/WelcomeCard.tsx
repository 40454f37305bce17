/*
 * Builds an agent's introduction from one translated text, whose lines become the heading, the
 * middle and the closing. The agent's id chooses the text and the layout: one agent gets an orbit
 * of the elements and smaller type, any other the plain card. For the orbit, the window's width
 * and the font scale decide whether it stands beside the heading or below it.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { QUILMAR_WUXING_AGENT_ID } from '@/chat/engine/AgentIds';
import { useTranslation } from '@/i18n/useTranslation';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { FiveElementsOrbit } from './FiveElementsOrbit';

/** How an agent that does one thing alone introduces itself. */
export function WelcomeCard({ agentId }: { agentId: string }) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, BORDER } = useTheme().colors;
  const { width, fontScale } = useWindowDimensions();
  const isOfElements = agentId === QUILMAR_WUXING_AGENT_ID;
  // Either is enough: a window 340 wide, or one of 390 with a font scale of 1.3, moves the orbit
  // below the heading.
  const isCompact = isOfElements && (width < 350 || fontScale > 1.2);
  const hasOrbitBeside = isOfElements && !isCompact;

  const key = isOfElements ? 'newHome:xiYongShen.chatWelcome' : 'newHome:birthTime.chatWelcome';
  // Blank lines are dropped, so translators may space the text freely. "A", "", "B", "C", "D"
  // gives the heading A, the middle B and C, and the closing D. The text needs at least two lines,
  // as a single one would be both heading and closing.
  const lines = getTranslation(key)
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);
  const middle = lines.slice(1, -1);
  // With the orbit, the first middle line stands alone and the others are joined into one
  // paragraph; the plain card keeps their line breaks.
  const [description, ...others] = middle;
  const body = { maxFontSizeMultiplier: 1.5, variant: isOfElements ? 'b2' : 'b1' } as const;
  return (
    <View style={[styles.card, { backgroundColor: BACKGROUND.CARD_LIGHT, borderColor: BORDER.PRIMARY }]}>
      <View>
        <Typography
          variant={isOfElements ? 'h5' : 'h4'}
          maxFontSizeMultiplier={1.35}
          style={[styles.heading, hasOrbitBeside && styles.besideOrbit]}
        >
          {lines[0]}
        </Typography>
        {isOfElements && (
          <View style={isCompact ? styles.orbitBelow : styles.orbitBeside}>
            <FiveElementsOrbit />
          </View>
        )}
      </View>
      {isOfElements ? (
        <>
          <Typography {...body} style={[styles.description, hasOrbitBeside && styles.underOrbit]}>
            {description}
          </Typography>
          <Typography {...body} style={styles.others}>
            {others.join(' ')}
          </Typography>
        </>
      ) : (
        <Typography {...body} style={styles.description}>
          {middle.join('\n')}
        </Typography>
      )}
      <Typography {...body} style={styles.closing}>
        {lines.at(-1)}
      </Typography>
    </View>
  );
}

/**
 * Beside the heading the orbit is placed absolutely and takes no room, so the right margins of 80
 * and 68 keep the texts clear of it. Below the heading it is part of the flow, and they are not
 * applied.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    borderRadius: 20,
    borderWidth: StyleSheet.hairlineWidth,
    padding: 20,
  },
  heading: { fontFamily: SERIF_BOLD },
  besideOrbit: { marginRight: 80 },
  orbitBeside: { position: 'absolute', top: -8, right: -16 },
  orbitBelow: { alignSelf: 'flex-end', marginTop: 8 },
  description: { marginTop: 24 },
  underOrbit: { marginRight: 68 },
  others: { marginTop: 6 },
  closing: { marginTop: 28 },
});
