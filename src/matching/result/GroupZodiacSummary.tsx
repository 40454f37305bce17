/*
 * Shows on one card what the animals of the group make together: a status, the people with their
 * animals, and below them the trine and any further texts. Everything comes from the one signal.
 * Whether it holds a trine decides the status and the title of the lower box, while the width of
 * the window decides if people stand in columns or in rows. The component keeps no state and
 * relies on the signal having been checked before.
 */
import { StyleSheet, Text, View } from 'react-native';
import { joinLines } from '@/chart/cards/termTexts';
import { useTranslation } from '@/i18n/useTranslation';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useMatchLayout } from '../useMatchLayout';
import { termText } from '../terms';
import type { GroupZodiacSignal } from '../types';
import { ZodiacAvatar } from '../ZodiacAvatar';
import { ReportRichText } from './ReportRichText';

/** What the animals of three people make together. */
export function GroupZodiacSummary({ signal }: { signal: GroupZodiacSignal }) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  // False for large text even in a wide window, so names then get the whole width of a row.
  const { isWide } = useMatchLayout();
  const { 情况: people, 三合局: trine, 知识: texts } = signal;
  // Stays null without a trine. For '申子辰' the key is split into its three characters, each is
  // translated and joined to the next by the separator of the language, and the formation of the
  // element follows after ' · '. Translated branches may contain line breaks, which joinLines
  // takes out when the title is shown.
  const trineTitle =
    trine &&
    [
      [...trine.key]
        .map((branch) => termText(branch, 'dizhi', t))
        .join(t('relationship_match:result.groupZodiac.trineBranchSeparator')),
      t('relationship_match:result.groupZodiac.elementFormation', {
        element: termText(trine.element, 'wuxing', t),
      }),
    ].join(' · ');

  // The lower box appears for a trine, for texts or for both, and is left out when there are
  // neither. The length is compared with 0 because a bare 0 would be rendered as a child, and
  // React Native takes text only inside Text. The index can serve as key, as the texts have no id
  // and keep no state here.
  return (
    <View style={[styles.card, isWide && styles.wideCard, { backgroundColor: colors.BACKGROUND.CARD }]}>
      <View style={styles.heading}>
        <SectionTitle>{t('relationship_match:result.groupZodiac.title')}</SectionTitle>
        <Text style={[styles.status, trine ? styles.formed : styles.notFormed]}>
          {t(`relationship_match:result.groupZodiac.${trine ? 'trineFormed' : 'notFormed'}`)}
        </Text>
      </View>
      <View style={isWide ? styles.columns : styles.rows}>
        {people.map(({ profileId, profileName, zodiac, branch }) => (
          <View key={profileId} style={[styles.person, isWide && styles.column]}>
            <ZodiacAvatar
              zodiac={zodiac}
              letter={termText(zodiac, 'shenxiao', t)}
              size={44}
              letterColor={colors.TEXT.QUATERNARY}
              style={styles.avatar}
            />
            <View style={styles.texts}>
              <Text numberOfLines={2} style={[styles.name, { color: colors.TEXT.PRIMARY }]}>
                {profileName}
              </Text>
              <Text style={styles.animal}>
                {joinLines(`${termText(branch, 'dizhi', t)} · ${termText(zodiac, 'shenxiao', t)}`)}
              </Text>
            </View>
          </View>
        ))}
      </View>
      {(trineTitle || texts.length > 0) && (
        <View style={[styles.knowledge, { backgroundColor: colors.BACKGROUND.QUATERNARY }]}>
          {trineTitle && (
            <Text style={[styles.trine, { color: colors.TEXT.QUATERNARY }]}>{joinLines(trineTitle)}</Text>
          )}
          {texts.map((text, index) => (
            <ReportRichText key={index} style={{ color: colors.TEXT.PRIMARY }}>
              {text}
            </ReportRichText>
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * In a wide window `column` gives everybody an equal share, and its minWidth of 0 lets a long name
 * wrap instead of pushing the others aside. The status hides its overflow so that the background
 * keeps to the rounded corners.
 */
const styles = StyleSheet.create({
  card: { gap: SPACE.L, padding: SPACE.L, borderRadius: RADIUS.BOX },
  wideCard: { padding: SPACE.XL },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    alignItems: 'center',
    gap: SPACE.S,
  },
  status: {
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: RADIUS.PILL,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 18,
  },
  formed: { backgroundColor: '#6B440D', color: '#FFFFFF', fontWeight: '600' },
  notFormed: { backgroundColor: '#F5EFE5', color: PAPER_TEXT },
  rows: { gap: SPACE.M },
  columns: { flexDirection: 'row', gap: SPACE.M },
  column: { flex: 1, minWidth: 0 },
  person: { flexDirection: 'row', alignItems: 'center', gap: SPACE.M },
  avatar: { backgroundColor: '#F8EBD6' },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '600' },
  animal: { fontSize: 13, lineHeight: 19, color: PAPER_TEXT },
  knowledge: { gap: SPACE.S, padding: SPACE.M, borderRadius: RADIUS.CARD },
  trine: { fontFamily: SERIF_BOLD, fontSize: 15, lineHeight: 22 },
});
