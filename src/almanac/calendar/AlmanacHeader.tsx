/*
 * Draws the bar above the almanac: close and change of mode on the left, the date in the middle,
 * today on the right. It keeps no state; each press calls back to the owner, and the new date or
 * mode returns as props. The date only opens the drawer, whereas the today button selects a date
 * directly.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { LanguageEnum } from '@/i18n/languages';
import NativePressable from '@/ui/controls/NativePressable';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { formatAlmanacDateKey, isSameAlmanacDate, type AlmanacDate } from '../engine';
import { getDeviceLocalDate } from '../engine/deviceLocalDate';
import { useAlmanacText } from '../useAlmanacText';
import { AlmanacViewModeIcon } from './AlmanacViewModeIcon';
import type { AlmanacMode } from './useCalendarState';

interface AlmanacHeaderProps {
  date: AlmanacDate;
  mode: AlmanacMode;
  language: LanguageEnum;
  onClose: () => void;
  onSelectMode: (mode: AlmanacMode) => void;
  onSelectDate: (date: AlmanacDate) => void;
  onOpenDrawer: () => void;
}

export function AlmanacHeader({
  date,
  mode,
  language,
  onClose,
  onSelectMode,
  onSelectDate,
  onOpenDrawer,
}: AlmanacHeaderProps) {
  // `read` is for the icon's character: without a text it gives undefined and the icon draws
  // shapes, where `text` would give the key itself.
  const { text, read } = useAlmanacText(language);
  const { BORDER, BUTTON, TEXT } = useTheme().colors;
  // In a very narrow window the date needs the room beside the buttons.
  const isNarrow = useWindowDimensions().width < 360;
  // Both sides get the same width, which keeps the date in the middle. At 360 points the wide
  // sides leave 360 - 2 × 112 = 136 for it; at 320 the narrow ones leave 320 - 2 × 88 = 144. 88 is
  // just enough for the two buttons of 44.
  const side = isNarrow ? styles.narrowSide : styles.wideSide;
  // The region select is drawn over this bar by `AlmanacCalendar` under the same condition. The
  // two must change together, or the date runs under it or leaves an empty gap.
  const hasRegion = language === 'zh_tw';
  // Worked out on each draw, and only for the highlight. A press on the button reads the device's
  // date again, so a header drawn before midnight still leads to the right day after it.
  const isToday = isSameAlmanacDate(date, getDeviceLocalDate());
  // The mode button shows and selects the mode one would get, not the present one.
  const otherMode = mode === 'day' ? 'month' : 'day';
  return (
    <View style={[styles.header, { borderBottomColor: BORDER.INPUT }]}>
      <View style={[styles.side, side]}>
        <NativePressable accessibilityLabel={text('actions.close')} onPress={onClose} style={styles.button}>
          <ChevronLeft size={28} color={TEXT.PRIMARY} />
        </NativePressable>
        <NativePressable
          accessibilityLabel={text(mode === 'day' ? 'actions.switchToMonth' : 'actions.switchToDay')}
          onPress={() => onSelectMode(otherMode)}
          style={styles.button}
        >
          <AlmanacViewModeIcon
            target={otherMode}
            character={language.startsWith('zh') ? read(`viewIcons.${otherMode}`) : undefined}
            color={TEXT.QUATERNARY}
          />
        </NativePressable>
      </View>
      <NativePressable
        accessibilityLabel={`${text('actions.selectDate')}, ${formatAlmanacDateKey(date)}`}
        onPress={onOpenDrawer}
        style={[styles.date, hasRegion && styles.besideRegion]}
      >
        <ShrinkingText
          minimumFontScale={0.75}
          style={[styles.dateText, { color: TEXT.PRIMARY }, isNarrow && hasRegion && styles.smallDate]}
        >
          {formatAlmanacDateKey(date)}
        </ShrinkingText>
        <ChevronDown size={14} color={TEXT.SECONDARY} />
      </NativePressable>
      <View style={[styles.side, side, styles.end]}>
        <NativePressable
          hitSlop={8}
          accessibilityState={{ selected: isToday }}
          onPress={() => onSelectDate(getDeviceLocalDate())}
          style={[
            styles.today,
            { borderColor: BORDER.INPUT },
            isToday && { backgroundColor: BUTTON.SOFT_PRIMARY.BACKGROUND },
          ]}
        >
          <Typography variant="b3" color="QUATERNARY" numberOfLines={1}>
            {text('datePicker.today')}
          </Typography>
        </NativePressable>
      </View>
    </View>
  );
}

/**
 * In a wide window the date ends 112 + 52 = 164 points from the right edge and the region select
 * begins at 96, which leaves it 68 points. The today button is at least 28 high and gains 8 above
 * and below from its `hitSlop`, so it can be pressed over 44.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: 58,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  side: { flexDirection: 'row', alignItems: 'center' },
  wideSide: { width: 112, paddingLeft: SPACE.XS },
  narrowSide: { width: 88 },
  end: { justifyContent: 'flex-end', paddingRight: SPACE.M },
  button: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.CONTROL,
  },
  date: {
    flex: 1,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
  },
  dateText: { flexShrink: 1, fontSize: 17, lineHeight: 24, fontWeight: '600', fontVariant: ['tabular-nums'] },
  smallDate: { fontSize: 14 },
  besideRegion: { marginRight: 52 },
  today: {
    minHeight: 28,
    justifyContent: 'center',
    paddingHorizontal: SPACE.S,
    borderWidth: 1,
    borderRadius: RADIUS.PILL,
  },
});
