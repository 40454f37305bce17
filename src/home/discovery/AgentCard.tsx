/*
 * Draws the large cards of a carousel, one kind for an agent and one for what is still to come,
 * and the controls that lie on top of them. Both kinds stand in the same frame, Card, with a head,
 * a picture that takes the height left over, and a foot. The cards handle no presses themselves:
 * ChatButton and DetailsButton get their onPress from outside and place themselves absolutely, so
 * they need a parent of the card's size. ChatFoot is drawn in the agent's card and again in
 * ChatButton, which lets the button cover the foot without a visible change.
 */
import Eye from 'lucide-react-native/icons/eye';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Agent } from '@/chat/engine/types';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage } from '@/ui/media/AppImage';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { AI_ICONS } from '@/ui/theme/Images';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { agentPictureKey } from '../agents/agentPictureKey';

/**
 * The outer size of a card. It goes into the style of Card as it is, so the border counts as part
 * of it.
 */
interface Size {
  width: number;
  height: number;
}

/** Somebody to talk to, as large as life. The whole card is a button that begins to. */
export function AgentCard({ agent, size }: { agent: Agent; size: Size }) {
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  // The defaults let the code below spread, map and measure without checks when a field is left
  // out. They stand in for undefined only, not for null.
  const { name = '', roles = [], avatarLarge, skills = [] } = agent;
  // Without a large avatar the first letter of the name fills the picture. Spreading the string
  // splits it by code points, so a name that begins with an emoji of two code units doesn't yield
  // half of it; an empty name yields undefined and so an empty text. The index in the keys keeps
  // repeated roles or skills apart: two roles "A" become "A:0" and "A:1".
  return (
    <Card size={size}>
      <View style={styles.head}>
        <Typography variant="h1" color="PRIMARY" numberOfLines={1} style={styles.name}>
          {name}
        </Typography>
        <View style={styles.roles}>
          {roles.map((role, index) => (
            <View key={`${role}:${index}`} style={[styles.role, { borderColor: BORDER.INPUT }]}>
              <Typography variant="b2" color={PAPER_TEXT} numberOfLines={1}>
                {role}
              </Typography>
            </View>
          ))}
        </View>
      </View>
      <View style={[styles.picture, { backgroundColor: BACKGROUND.QUINARY }]}>
        {avatarLarge ? (
          <AppImage
            source={avatarLarge}
            cacheKey={agentPictureKey('agent-avatar-large', agent, avatarLarge)}
            contentFit="cover"
            style={StyleSheet.absoluteFill}
          />
        ) : (
          <Text aria-hidden allowFontScaling={false} style={[styles.letter, { color: TEXT.QUINARY }]}>
            {[...name][0]?.toUpperCase()}
          </Text>
        )}
        {skills.length > 0 && (
          <View style={styles.skills}>
            {skills.slice(0, MOST_SKILLS).map((skill, index) => (
              <View key={`${skill.name}:${index}`} style={styles.skill}>
                {skill.image ? (
                  <AppImage
                    aria-hidden
                    source={skill.image}
                    cacheKey={agentPictureKey('agent-skill', agent, skill.image, skill.name)}
                    contentFit="contain"
                    style={styles.skillPicture}
                  />
                ) : null}
                <Text numberOfLines={1} style={[styles.skillName, { color: TEXT.QUATERNARY }]}>
                  {skill.name}
                </Text>
              </View>
            ))}
          </View>
        )}
      </View>
      <ChatFoot />
    </Card>
  );
}

/**
 * Has no press handling of its own, because it also stands inside the button of ChatButton. A
 * change here reaches both copies, which keeps them lying exactly over each other.
 */
function ChatFoot() {
  const { getTranslation: t } = useTranslation();
  const { BACKGROUND, TEXT } = useTheme().colors;
  return (
    <View style={[styles.foot, { backgroundColor: BACKGROUND.OCTONARY }]}>
      <MessageCircle size={20} color={TEXT.QUATERNARY} />
      <Text style={[styles.footText, { color: TEXT.QUATERNARY }]}>{t('agent:chattalk')}</Text>
    </View>
  );
}

/** Lies over the foot of a card, which is drawn the same: a button can't stand inside another one. */
export function ChatButton({ onPress }: { onPress: () => void }) {
  const { getTranslation: t } = useTranslation();
  // The card's colour goes behind the foot here just as it does in Card. Should the colour of the
  // foot let something through, both copies still look the same.
  return (
    <View style={[styles.chat, { backgroundColor: useTheme().colors.BACKGROUND.CARD }]}>
      <NativePressable accessibilityLabel={t('agent:chattalk')} onPress={onPress}>
        <ChatFoot />
      </NativePressable>
    </View>
  );
}

/** In the corner of a card. */
export function DetailsButton({ agent, onPress }: { agent: Agent; onPress: () => void }) {
  const { getTranslation: t } = useTranslation();
  // An icon alone says nothing to a screen reader, so the label joins the action and the agent's
  // name. Without a name, trim takes away the space that would be left at the end.
  return (
    <NativePressable
      accessibilityLabel={`${t('home:dailyGuideEntry.view')} ${agent.name ?? ''}`.trim()}
      onPress={onPress}
      style={styles.details}
    >
      <Eye size={20} color={PAPER_TEXT} />
    </NativePressable>
  );
}

/** Behind the last agent: more are to come. */
export function ComingSoonCard({ size }: { size: Size }) {
  const { getTranslation: t, language } = useTranslation();
  const { BACKGROUND, TEXT } = useTheme().colors;
  // The coloured "AI" and the translated title are one line of text. Only English gets a space
  // between them; in the other languages the title follows directly.
  return (
    <Card size={size}>
      <View style={styles.head}>
        <Typography variant="h3" color="PRIMARY" style={styles.centred}>
          <Text style={{ color: TEXT.BLUR }}>{language === 'en' ? 'AI ' : 'AI'}</Text>
          {t('agent:comingsoon.title')}
        </Typography>
        <Typography variant="b2" color={PAPER_TEXT} style={styles.centred}>
          {t('agent:comingsoon.subtitle')}
        </Typography>
      </View>
      <View style={styles.picture}>
        <AppImage
          aria-hidden
          source={AI_ICONS.COMINGSOON}
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
      </View>
      <View style={[styles.foot, { backgroundColor: BACKGROUND.OCTONARY }]}>
        <Text style={[styles.footText, { color: TEXT.QUATERNARY }]}>{t('agent:comingsoon.btn')}</Text>
      </View>
    </Card>
  );
}

function Card({ size, children }: { size: Size; children: ReactNode }) {
  const { BACKGROUND, BORDER } = useTheme().colors;
  // The size comes after the fixed styles and the colours of the theme come last. The height has
  // to be given from outside, because the picture has flex 1 and would have nothing to fill in a
  // card that only wraps its content.
  return (
    <View style={[styles.card, size, { backgroundColor: BACKGROUND.CARD, borderColor: BORDER.CHART }]}>
      {children}
    </View>
  );
}

/**
 * Skills beyond this number are left out, in the order in which the agent lists them: of three,
 * the first two are shown.
 */
const MOST_SKILLS = 2;

/**
 * Some of these numbers depend on each other. The card's border is 1 wide, so the foot and the
 * chat button round their lower corners by RADIUS.BOX - 1, and the button stands 1 in from the
 * left, right and bottom. With another border width all of them have to change, or the button no
 * longer covers the foot exactly.
 */
const styles = StyleSheet.create({
  card: { borderRadius: RADIUS.BOX, borderWidth: 1, boxShadow: SHADOW.RAISED },
  // The name stays clear of the button in the corner.
  head: { alignItems: 'center', gap: SPACE.S, paddingHorizontal: 48, paddingVertical: SPACE.L },
  centred: { textAlign: 'center' },
  // Room for the letters that reach below the line.
  name: { lineHeight: 46, textAlign: 'center' },
  roles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: SPACE.XS },
  role: { maxWidth: '100%', paddingHorizontal: SPACE.S, borderRadius: RADIUS.PILL, borderWidth: 1 },
  picture: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    // A browser would take a swipe for the dragging of the picture.
    pointerEvents: 'none',
  },
  letter: { fontFamily: SERIF_BOLD, fontSize: 120, lineHeight: 160 },
  skills: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: SPACE.XL,
    padding: SPACE.S,
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
  },
  skill: { flexShrink: 1, alignItems: 'center' },
  skillPicture: { width: 80, height: 80 },
  skillName: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
  foot: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.S,
    borderBottomLeftRadius: RADIUS.BOX - 1,
    borderBottomRightRadius: RADIUS.BOX - 1,
  },
  // Inside the card's line.
  chat: {
    position: 'absolute',
    left: 1,
    right: 1,
    bottom: 1,
    borderBottomLeftRadius: RADIUS.BOX - 1,
    borderBottomRightRadius: RADIUS.BOX - 1,
  },
  footText: { fontSize: 16, lineHeight: 24, fontWeight: '600' },
  details: {
    position: 'absolute',
    top: SPACE.S,
    right: SPACE.S,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
