/*
 * Draws a row of equally wide, pressable day cells, one for each entry it is given. It holds no
 * selection of its own: a press only reports the cell's index, and the highlight moves once the
 * parent passes a new selected date. Today and the selected day are both found by comparing
 * calendar dates, so one cell can be both at once.
 */
import { StyleSheet, Text, View } from 'react-native';
import { isSameAlmanacDate } from '@/almanac/engine/date';
import type { AlmanacDate } from '@/almanac/engine/types';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { DailyDateMeta } from './dateMeta';

interface DayStripProps {
  days: readonly DailyDateMeta[];
  today: AlmanacDate;
  selected: AlmanacDate;
  /**
   * Gets the position within `days`, not a date, so the caller has to look it up in the same array
   * it passed in.
   */
  onSelect: (index: number) => void;
}

/** The days that can be turned to. */
export function DayStrip({ days, today, selected, onSelect }: DayStripProps) {
  const { getTranslation: t } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  return (
    <View style={styles.strip}>
      {days.map(({ date, dateKey, day, shortWeekday }, index) => {
        const isSelected = isSameAlmanacDate(date, selected);
        // Today's word replaces the weekday, and the accessibility label adds dateKey, so the date
        // itself is still read out.
        const name = isSameAlmanacDate(date, today) ? t('home:dailyGuidance.today') : shortWeekday;
        const color = isSelected ? TEXT.QUATERNARY : PAPER_TEXT;
        return (
          <NativePressable
            key={dateKey}
            accessibilityLabel={`${name} ${dateKey}`}
            accessibilityState={{ selected: isSelected }}
            onPress={() => onSelect(index)}
            style={[
              styles.day,
              isSelected && [
                styles.selected,
                { backgroundColor: BACKGROUND.CARD, borderColor: BORDER.PRIMARY },
              ],
            ]}
          >
            <ShrinkingText minimumFontScale={0.72} style={[styles.weekday, { color }]}>
              {name}
            </ShrinkingText>
            <Text
              maxFontSizeMultiplier={1.3}
              style={[styles.number, { color }, isSelected && styles.selectedNumber]}
            >
              {day}
            </Text>
          </NativePressable>
        );
      })}
    </View>
  );
}

/**
 * The transparent border already takes up its pixel, so selecting a day only colours it and moves
 * nothing. The number's line height of 28 exceeds both its sizes, 17 and 23, so the taller
 * selected digits don't push the weekday up.
 */
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', gap: SPACE.XS, paddingHorizontal: SPACE.L, paddingVertical: SPACE.S },
  day: {
    flex: 1,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 2,
    borderRadius: RADIUS.CARD,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  selected: { boxShadow: SHADOW.LOW },
  weekday: { maxWidth: '100%', fontSize: 12, lineHeight: 18 },
  number: { fontSize: 17, lineHeight: 28, fontVariant: ['tabular-nums'] },
  selectedNumber: { fontFamily: SERIF_BOLD, fontSize: 23 },
});
