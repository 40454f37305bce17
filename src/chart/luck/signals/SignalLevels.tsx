/*
 * Provides the shared frame for panels that show notes by level of luck. A panel gives the prefix
 * of its texts and a renderNotes function; SignalLevels picks the periods that have data, writes
 * their titles and calls renderNotes once for each of them. The decade is required, the year is
 * optional, and month, day and hour are gathered in one detail section. NoNotes is for the panels
 * to return from renderNotes when a period has nothing to show.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { useTheme } from '@/ui/theme/ThemeContext';
import BaziCard from '../../cards/BaziCard';
import type { LuckCycleNode } from '../luckCycleTypes';
import type { LuckCycleContext, LuckSelection } from '../luckSelection';
import { useTermTexts } from './useTermTexts';

/**
 * Panels take the selection as flat props next to the context, so they can spread their own props
 * straight into SignalLevels.
 */
export interface SignalPanelProps extends LuckSelection {
  context: LuckCycleContext;
}

/**
 * The texts prefix must offer the keys read below, among them title, sections, sectionTags,
 * levels, timeLabels and ganZhi, because both the card and its headings are worded from that one
 * group.
 */
interface SignalLevelsProps extends SignalPanelProps {
  /** Group of the panel's texts. */
  texts: string;
  /** What the back end notes of one period. */
  renderNotes: (node: LuckCycleNode) => ReactNode;
}

/** A card of notes by level of luck: the decade, the year, and what lies below it. */
export function SignalLevels({
  texts,
  renderNotes,
  context: { daYunNode, liuNianNode, liuYueNode, liuRiNode, liuShiNode },
  selectedDaYun,
  selectedLiuNian,
  selectedLiuYue,
  selectedLiuRi,
  selectedLiuShi,
}: SignalLevelsProps) {
  const { getTranslation } = useTranslation();
  const { translateGanZhi } = useTermTexts();
  // No decade node means no card, even if nodes of the finer levels are there. The hooks stand
  // above this return so that their order does not change.
  if (!daYunNode) return null;

  const text = (key: string, values?: Record<string, string | number>) =>
    getTranslation(`${texts}.${key}`, values);
  /** The two characters of a period, each in the reader's language, with its unit: "乙 (Yi) 巳 (Si) Year". */
  const ganZhi = (sixtyCycle: string, separator: string, unit: string) => {
    // Array.from splits by code point, so a character outside the basic plane would stay whole.
    // Anything after the second character is ignored.
    const [stem, branch] = Array.from(sixtyCycle);
    // A cycle with fewer than two characters gives an empty string. The year title then ends after
    // the year, and a detail title shows the time alone, since empty parts are filtered out before
    // joining.
    if (!stem || !branch) return '';
    return [
      text(`ganZhi.${separator}`),
      translateGanZhi('tiangan', stem),
      text('ganZhi.ganZhiSeparator'),
      translateGanZhi('dizhi', branch),
      text('ganZhi.unitSeparator'),
      text(`ganZhi.${unit}`),
    ].join('');
  };

  // An entry needs both the node with the notes and the selected period that supplies its title;
  // if one is absent the value is null or undefined and the filter removes it. The order runs from
  // month to hour and is the order on screen. The level string serves as React key and as the last
  // part of the label's text key.
  const details = [
    liuYueNode &&
      selectedLiuYue && {
        node: liuYueNode,
        level: 'liuYue',
        time: text('timeLabels.month', { month: selectedLiuYue.termStartMonth }),
        ganZhi: ganZhi(selectedLiuYue.sixtyCycle, 'levelSeparator', 'monthUnit'),
      },
    liuRiNode &&
      selectedLiuRi && {
        node: liuRiNode,
        level: 'liuRi',
        time: text('timeLabels.day', { day: selectedLiuRi.solarDay }),
        ganZhi: ganZhi(selectedLiuRi.sixtyCycle, 'levelSeparator', 'dayUnit'),
      },
    liuShiNode &&
      selectedLiuShi && {
        node: liuShiNode,
        level: 'liuShi',
        time: text('timeLabels.hour', { range: hourRange(selectedLiuShi) }),
        ganZhi: ganZhi(selectedLiuShi.sixtyCycle, 'levelSeparator', 'hourUnit'),
      },
  ].filter((level) => level != null);
  // The fallback object allows for no selected decade. The range is written only if both years are
  // present, for example 2020-2029; otherwise the title gets an empty range.
  const { startYear, endYear } = selectedDaYun ?? {};

  return (
    <BaziCard title={text('title')}>
      <View style={styles.sections}>
        <Section
          title={text('sections.daYun', { range: startYear && endYear ? `${startYear}-${endYear}` : '' })}
          tag={text('sectionTags.daYun')}
        >
          {renderNotes(daYunNode)}
        </Section>
        {selectedLiuNian && liuNianNode && (
          <Section
            title={
              text('sections.liuNian', { year: selectedLiuNian.liunian.year }) +
              ganZhi(selectedLiuNian.liunian.sixtyCycle, 'prefixSeparator', 'yearUnit')
            }
            tag={text('sectionTags.liuNian')}
          >
            {renderNotes(liuNianNode)}
          </Section>
        )}
        {details.length > 0 && (
          <Section title={text('sections.detail')} tag={text('sectionTags.detail')}>
            {details.map(({ node, level, time, ganZhi: characters }) => (
              <View key={level} style={styles.level}>
                <LevelTitle
                  label={text(`levels.${level}`)}
                  text={[time, characters].filter(Boolean).join(' ')}
                />
                {renderNotes(node)}
              </View>
            ))}
          </Section>
        )}
      </View>
    </BaziCard>
  );
}

/** 23～0 for the slot from 23:00 to 00:59. */
function hourRange({ start, end }: { start: string; end: string }): string {
  // parseInt stops at the colon and drops a leading zero, so 01:00 and 02:59 become 1～2. If either
  // time is empty the result is an empty string rather than NaN.
  return start && end ? [start, end].map((time) => parseInt(time, 10)).join('～') : '';
}

/**
 * The title may shrink and the header may wrap, so a long translated title pushes the tag onto the
 * next line instead of out of the card.
 */
function Section({ title, tag, children }: { title: string; tag: string; children: ReactNode }) {
  const { BACKGROUND, TEXT } = useTheme().colors;
  return (
    <View style={styles.section}>
      <View style={styles.header}>
        <Text selectable style={[styles.title, { color: TEXT.QUATERNARY }]}>
          {title}
        </Text>
        <View style={[styles.tag, { backgroundColor: BACKGROUND.QUINARY }]}>
          <Text numberOfLines={1} style={[styles.small, { color: TEXT.QUINARY }]}>
            {tag}
          </Text>
        </View>
      </View>
      {children}
    </View>
  );
}

/**
 * Used for the month, day and hour inside the detail section. The outlined pill names the level,
 * and the text beside it tells which period is meant.
 */
function LevelTitle({ label, text }: { label: string; text: string }) {
  const { BORDER, TEXT } = useTheme().colors;
  return (
    <View style={styles.header}>
      <View style={[styles.tag, styles.pill, { borderColor: BORDER.PRIMARY }]}>
        <Text style={[styles.small, { color: TEXT.QUINARY }]}>{label}</Text>
      </View>
      <Text selectable style={[styles.levelText, { color: TEXT.QUATERNARY }]}>
        {text}
      </Text>
    </View>
  );
}

/** The box that says that a period has no such notes. */
export function NoNotes({ text }: { text: string }) {
  // The text comes from the caller, because each panel words its empty state in its own group of
  // translations.
  const { BORDER, TEXT } = useTheme().colors;
  return (
    <View style={[styles.empty, { borderColor: BORDER.CHART }]}>
      <Text selectable style={[styles.small, { color: TEXT.TERTIARY }]}>
        {text}
      </Text>
    </View>
  );
}

/**
 * The header style is shared by Section and LevelTitle, and the tag style by the filled tag and
 * the outlined pill, so a change to either shows in both places.
 */
const styles = StyleSheet.create({
  sections: { gap: 20 },
  section: { gap: 10 },
  header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  title: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '600' },
  tag: { borderRadius: 10, paddingHorizontal: 8, paddingVertical: 1 },
  pill: { borderWidth: 1 },
  small: { fontSize: 12, lineHeight: 18 },
  level: { gap: 8 },
  levelText: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
  empty: { borderWidth: 1, borderRadius: 8, padding: 12 },
});
