/*
 * Shows the advice for a day in two forms: a pair of badges with their lists or, for Japanese,
 * tags of selection days above two coloured lines. The lists arrive from `activityTexts` and
 * `japaneseGuide` as finished strings, already cut and joined, so only colours and layout are
 * decided here.
 */
import { StyleSheet, View } from 'react-native';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { Rule } from '../day/parts/Table';
import { activityTexts, japaneseGuide } from './activityTexts';
import type { MonthSummaryProps } from './MonthSummary';

/** What to do and what to leave, each a badge and a list. */
export function DayActivities({ model, language, texts }: MonthSummaryProps) {
  const { STATUS } = useTheme().colors;
  const { recommended, avoided } = activityTexts(language, model, texts);
  // Vietnamese badges are an outline with the label in the same colour, under a dashed rule; the
  // others are filled and carry a light label.
  const isOutlined = language === 'vi';
  // The order here is the order on the screen. The labels also serve as keys, so the two texts
  // have to differ.
  const rows = [
    { label: texts.text('luck.recommend'), list: recommended, color: STATUS.SUCCESS },
    { label: texts.text('luck.avoid'), list: avoided, color: STATUS.ERROR },
  ];
  // The least width of both badges goes by the label for what to avoid: one character gives 30,
  // two or more give 52. A label that needs more than this still widens its own badge, and its
  // list then begins further in than the other.
  return (
    <View style={styles.rows}>
      {isOutlined && <Rule isDashed />}
      {rows.map(({ label, list, color }) => (
        <View key={label} style={styles.row}>
          <View
            style={[
              styles.badge,
              // Both lists begin at one line.
              { borderColor: color, minWidth: texts.text('luck.avoid').length > 1 ? 52 : 30 },
              !isOutlined && { backgroundColor: color },
            ]}
          >
            <Typography variant="b3" color={isOutlined ? color : 'LIGHT'} style={styles.label}>
              {label}
            </Typography>
          </View>
          <Typography variant="b3" color="PRIMARY" style={styles.list}>
            {list}
          </Typography>
        </View>
      ))}
    </View>
  );
}

/** The selection days of Japanese custom as tags, and a line each for what suits the day and what doesn't. */
export function JapaneseDayGuide({ model, texts }: MonthSummaryProps) {
  const { STATUS } = useTheme().colors;
  // `days` may be empty. The row of tags is then left out, and its gap with it, while the two
  // lines of activities are shown all the same.
  const { days, recommended, avoided } = japaneseGuide(model, texts);
  return (
    <View style={styles.rows}>
      <Rule isDashed />
      <Typography variant="b2" color="PRIMARY" accessibilityRole="header">
        {texts.text('sections.japaneseDailyGuide')}
      </Typography>
      {days.length > 0 && (
        <View style={styles.tags}>
          {days.map(({ key, name, isAuspicious }) => {
            // There is no third colour: a day that isn't auspicious looks like the line of
            // cautioned activities below.
            const color = isAuspicious ? STATUS.SUCCESS : STATUS.ERROR;
            return (
              <View key={key} style={[styles.badge, { borderColor: color }]}>
                <Typography variant="b3" color={color}>
                  {name}
                </Typography>
              </View>
            );
          })}
        </View>
      )}
      <Typography variant="b3" color={STATUS.SUCCESS}>
        {`${texts.text('luck.suitedActivities')} · ${recommended}`}
      </Typography>
      <Typography variant="b3" color={STATUS.ERROR}>
        {`${texts.text('luck.cautionedActivities')} · ${avoided}`}
      </Typography>
    </View>
  );
}

/**
 * The padding of 1 in `list` matches the border of the badge, so the first line of a list stands
 * level with its label. `flex: 1` makes a long list wrap beside the badge instead of running out
 * of the row.
 */
const styles = StyleSheet.create({
  rows: { gap: 6, marginTop: SPACE.XS },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: SPACE.S },
  badge: { paddingHorizontal: SPACE.S, borderWidth: 1, borderRadius: RADIUS.CONTROL },
  label: { textAlign: 'center', fontWeight: '600' },
  list: { flex: 1, paddingVertical: 1 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.XS },
});
