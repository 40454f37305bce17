/*
 * Shows the day's recommended and discouraged actions as two equal columns under one translated
 * title, with a hairline between them. DailyActionSection passes each list of the ActionSupport to
 * a DailyActionColumn, along with a tone that picks the colours from TONES. Neither component
 * keeps state. An empty list still leaves its column standing, with the heading badge alone.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { ActionSupport, DailyAction } from '../dailyDetailData';
import { GuidanceSection } from './GuidanceSection';

/**
 * `color` paints the heading and the dots, `badge` the ground behind the heading. These are fixed
 * values and do not follow the theme, while the item text and the dividing line do.
 */
const TONES = {
  recommended: { color: '#5F8F6D', badge: '#EDF6EF' },
  avoid: { color: '#C8745C', badge: '#FFF1EC' },
};

/** What the day is good for, and what had better wait. */
export function DailyActionSection({ actionSupport }: { actionSupport: ActionSupport }) {
  const { getTranslation: t } = useTranslation();
  const { BORDER } = useTheme().colors;
  // Takes the last part of the key only: text('avoid') looks up
  // home:dailyGuidance.actionSupport.avoid.
  const text = (key: string) => t(`home:dailyGuidance.actionSupport.${key}`);
  return (
    <GuidanceSection title={text('title')}>
      <View style={styles.columns}>
        <DailyActionColumn title={text('recommended')} items={actionSupport.recommended} tone="recommended" />
        <View style={[styles.line, { backgroundColor: BORDER.TERTIARY }]} />
        <DailyActionColumn title={text('avoid')} items={actionSupport.avoid} tone="avoid" />
      </View>
    </GuidanceSection>
  );
}

interface DailyActionColumnProps {
  title: string;
  items: readonly DailyAction[];
  /**
   * Derived from TONES, so a tone added there is accepted here at once and a misspelt one fails to
   * compile.
   */
  tone: keyof typeof TONES;
}

function DailyActionColumn({ title, items, tone }: DailyActionColumnProps) {
  const { TEXT } = useTheme().colors;
  const { color, badge } = TONES[tone];
  return (
    <View style={styles.column}>
      <View style={[styles.badge, { backgroundColor: badge }]}>
        <ShrinkingText minimumFontScale={0.72} style={[styles.badgeText, { color }]}>
          {title}
        </ShrinkingText>
      </View>
      {items.map(({ key, text }, index) => (
        <View key={`${key}:${index}`} style={styles.item}>
          <View style={[styles.dot, { backgroundColor: color }]} />
          <Text style={[styles.itemText, { color: TEXT.PRIMARY }]}>{text}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * `minWidth` equals `height`, so a very short heading never makes the badge narrower than it is
 * tall. The dot's top margin sets it beside the first line of its text: 9 above and 5 of its own
 * put its middle at 11.5, near the middle of a 22 line.
 */
const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: SPACE.M },
  column: { flex: 1, alignItems: 'flex-start', gap: SPACE.S },
  line: { width: StyleSheet.hairlineWidth },
  badge: {
    minWidth: 44,
    height: 44,
    maxWidth: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACE.M,
    borderRadius: RADIUS.PILL,
  },
  badgeText: { fontFamily: SERIF_BOLD, fontSize: 16, lineHeight: 24 },
  item: { flexDirection: 'row', gap: SPACE.S },
  dot: { width: 5, height: 5, marginTop: 9, borderRadius: 3 },
  itemText: { flexShrink: 1, fontSize: 14, lineHeight: 22 },
});
