/*
 * Shows the page of the agent that the store holds as current: cover, portrait, signature, roles,
 * skills, biography and birth chart. The page takes no parameters and requests no agent itself, so
 * the store has to be filled before it opens, and a change there is drawn at once. The cover lies
 * behind the scrolled content, while the button for going back lies outside the scroll view and
 * stays in place.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ShengChenBazi } from '@/chart/pillars/ShengChenBazi';
import type { Agent } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useTranslation } from '@/i18n/useTranslation';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import GoBack from '@/ui/controls/GoBack';
import { AppImage, AppImageBackground } from '@/ui/media/AppImage';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { AI_ICONS, BACKGROUNDS } from '@/ui/theme/Images';
import { COLUMN_WIDTH, RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AgentAvatar } from './AgentAvatar';
import { agentPictureKey } from './agentPictureKey';

/**
 * Stands in while the store has no current agent, so that the page draws its empty frame and the
 * parts below can count on an object.
 */
const NOBODY: Agent = { id: '' };

/** Who an agent is. Whoever opens the page names the agent to `useAgentsStore` first. */
export default function AgentDetail() {
  const { getTranslation: t } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  const { top, bottom } = useSafeAreaInsets();
  const windowWidth = useWindowDimensions().width;
  const agent = useAgentsStore((state) => state.currentAgent) ?? NOBODY;
  // The defaults step in for undefined only, so roles and skills must be lists or absent for the
  // mapping below to work.
  const { name = '', signature, coverImage, roles = [], skills = [], bio } = agent;
  // The column never grows wider than this on a large window, where it is centred. The cover takes
  // the same number as its height and so is square.
  const width = Math.min(windowWidth, COLUMN_WIDTH);

  // The order matters: the cover is positioned absolutely and takes no room, so what comes after
  // it is drawn over it. The panel needs a background of its own to hide the lower part of the
  // picture. Roles and skills use their index as key, which allows equal entries. The ending B3 on
  // the button's background is an alpha of 179 out of 255, about 70 percent, and works only if the
  // theme's colour is written with six hex digits.
  return (
    <View style={[styles.screen, { backgroundColor: BACKGROUND.PRIMARY }]}>
      <NoScrollBarScrollView contentContainerStyle={[styles.content, { width }]}>
        <AppImageBackground
          source={coverImage || BACKGROUNDS.AGENT_DETAIL_BG}
          cacheKey={agentPictureKey('agent-cover', agent, coverImage)}
          contentFit="cover"
          style={[styles.cover, { height: width }]}
        />
        <View style={styles.person}>
          <AgentAvatar agent={agent} fallback={name} size={72} />
          <View style={styles.names}>
            <Text accessibilityRole="header" style={[styles.name, { color: TEXT.PRIMARY }]}>
              {name}
            </Text>
            <MarkdownCustom type={TextEnum.Body_small} style={TIGHT_LISTS}>
              {signature}
            </MarkdownCustom>
          </View>
        </View>
        <View
          style={[styles.panel, { backgroundColor: BACKGROUND.PRIMARY, paddingBottom: bottom + SPACE.XL }]}
        >
          <View style={styles.roles}>
            {roles.map((role, index) => (
              <View key={index} style={[styles.role, { borderColor: BORDER.INPUT }]}>
                <Text style={[styles.roleText, { color: TEXT.QUATERNARY }]}>{role}</Text>
              </View>
            ))}
          </View>
          <Card title={t('agent:shenji')}>
            <NoScrollBarScrollView horizontal contentContainerStyle={styles.skills}>
              {skills.map((skill, index) => (
                <SkillTile key={index} agent={agent} skill={skill} />
              ))}
            </NoScrollBarScrollView>
          </Card>
          <Card title={t('agent:xiaozhuan')}>
            <View style={[styles.bio, { borderColor: BORDER.PRIMARY }]}>
              <MarkdownCustom type={TextEnum.Body_small}>{bio}</MarkdownCustom>
            </View>
          </Card>
          <Card title={t('agent:baziReport')}>
            <ShengChenBazi agent={agent} />
          </Card>
        </View>
      </NoScrollBarScrollView>
      <View style={[styles.back, { top: top + SPACE.XS, backgroundColor: `${BACKGROUND.PRIMARY}B3` }]}>
        <GoBack />
      </View>
    </View>
  );
}

/**
 * The common frame of the three blocks in the panel. It sets the title and the spacing, and leaves
 * borders and scrolling to its children.
 */
function Card({ title, children }: { title: string; children: ReactNode }) {
  const { BACKGROUND } = useTheme().colors;
  return (
    <View style={[styles.card, { backgroundColor: BACKGROUND.CARD_LIGHT }]}>
      <SectionTitle mark="marker">{title}</SectionTitle>
      {children}
    </View>
  );
}

/**
 * One skill in the sideways row. An empty image address falls back to the common icon just as a
 * missing one does, and the name goes into the cache key together with the agent.
 */
function SkillTile({ agent, skill }: { agent: Agent; skill: NonNullable<Agent['skills']>[number] }) {
  const { TEXT } = useTheme().colors;
  const { name, image, brief } = skill;
  return (
    <View style={styles.skill}>
      <View style={styles.skillTitle}>
        <Text style={[styles.skillName, { color: TEXT.PRIMARY }]}>{name}</Text>
      </View>
      <AppImage
        source={image || AI_ICONS.SKILL}
        cacheKey={agentPictureKey('agent-skill', agent, image, name)}
        contentFit="contain"
        style={styles.skillImage}
      />
      <MarkdownCustom type={TextEnum.Body_small} style={CENTRED}>
        {brief}
      </MarkdownCustom>
    </View>
  );
}

/**
 * In React Native the margins for top and bottom win over the vertical one, so all three are set
 * to zero. Defined outside the component, the object stays the same at each render.
 */
const TIGHT_LISTS = { bullet_list: { marginVertical: 0, marginTop: 0, marginBottom: 0 } };
/**
 * Centring the tile places the block of text but not its wrapped lines, hence the alignment here.
 * The const assertion keeps 'center' a literal type instead of a plain string.
 */
const CENTRED = { text: { textAlign: 'center' }, paragraph: { textAlign: 'center' } } as const;

/**
 * The person starts 150 below the top, which leaves the cover visible above. A skill's title is at
 * least 40 high, two lines of 20, so names of one and of two lines put their pictures at the same
 * height; a third line makes 60 and moves its picture down.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flexGrow: 1, alignSelf: 'center' },
  back: {
    position: 'absolute',
    left: SPACE.S,
    width: 44,
    // The button draws its chevron at the left.
    paddingLeft: SPACE.S - 1,
    borderRadius: RADIUS.PILL,
  },
  cover: { position: 'absolute', top: 0, left: 0, right: 0 },
  person: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.M,
    marginTop: 150,
    paddingHorizontal: SPACE.L,
    paddingBottom: SPACE.L,
  },
  names: { flex: 1, gap: 2 },
  name: { fontSize: 20, lineHeight: 28, fontWeight: '700' },
  panel: {
    flexGrow: 1,
    gap: SPACE.L,
    padding: SPACE.L,
    borderTopLeftRadius: RADIUS.BOX,
    borderTopRightRadius: RADIUS.BOX,
  },
  roles: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.S },
  role: { borderWidth: 1, borderRadius: RADIUS.PILL, paddingHorizontal: SPACE.M, paddingVertical: SPACE.XS },
  roleText: { fontSize: 13, lineHeight: 18 },
  card: { gap: SPACE.M, padding: SPACE.L, borderRadius: RADIUS.CARD, boxShadow: SHADOW.LOW },
  skills: { flexDirection: 'row', gap: SPACE.L },
  skill: { width: 102, alignItems: 'center', gap: SPACE.XS },
  // Of two lines, so that the pictures stand in one row.
  skillTitle: { minHeight: 40, justifyContent: 'center' },
  skillName: { fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  skillImage: { width: 72, height: 72 },
  bio: { borderWidth: 1, borderRadius: RADIUS.CONTROL, padding: SPACE.M },
});
