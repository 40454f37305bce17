/*
 * Lets the user pick a date by solar or lunar wheels and hands it on as a solar date. The draft
 * holds both calendars, but a turn of a wheel changes just the half whose tab is shown; the other
 * half is brought up to date when the tab changes. Switching, choosing today and confirming each
 * finish the wheels first and then work on the latest draft. The selected tab belongs to the
 * parent, the draft to this component.
 */
import { StyleSheet, View } from 'react-native';
import type { LanguageEnum } from '@/i18n/languages';
import { useLiveState } from '@/profiles/pickers/useLiveState';
import { useWheels } from '@/profiles/pickers/useWheels';
import { useAppSheetActionStyles } from '@/ui/overlay/modalAppearance';
import { SheetAction } from '@/ui/overlay/SheetAction';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { isValidAlmanacDate, type AlmanacDate } from '../engine';
import { getDeviceLocalDate } from '../engine/deviceLocalDate';
import { useAlmanacText } from '../useAlmanacText';
import { ALMANAC_WHEEL_ITEM_HEIGHT, ALMANAC_WHEEL_ROWS, AlmanacWheelPicker } from './AlmanacWheelPicker';
import { CalendarTabs } from './CalendarTabs';
import { draftOf, lunarCalendarOf, type CalendarTab, type DateDraft } from './dateDraft';
import { useDateWheels } from './useDateWheels';

interface DateChoiceProps {
  value: AlmanacDate;
  language: LanguageEnum;
  tab: CalendarTab;
  onChangeTab: (tab: CalendarTab) => void;
  onConfirm: (date: AlmanacDate) => void;
}

/** Three wheels and what belongs to them. Nothing is chosen before it is confirmed. */
export function DateChoice({ value, language, tab, onChangeTab, onConfirm }: DateChoiceProps) {
  const { text } = useAlmanacText(language);
  const { BORDER, TEXT } = useTheme().colors;
  const actions = useAppSheetActionStyles();
  const calendar = lunarCalendarOf(language);
  const [draft, setDraft, latest] = useLiveState<DateDraft>(() => draftOf(value, calendar));
  // Merges into latest.current, not into the draft of this render, which a handler may have
  // captured before a newer change.
  const change = (part: Partial<DateDraft>) => setDraft({ ...latest.current, ...part });
  const { join, finish } = useWheels();
  const wheels = useDateWheels(tab, draft, language, (update) => change(update(latest.current)));

  // Carries the date over to the other calendar before the tab changes. If the conversion throws
  // or gives a solar date outside the almanac, neither the draft nor the tab changes, and the
  // wheels stay on a date that can be shown.
  const changeTab = (next: CalendarTab) => {
    if (next === tab) return;
    finish();
    try {
      // Read after finish(), so that a change the wheels report while finishing is part of what
      // gets converted.
      const { solar, lunar } = latest.current;
      if (next === 'lunar') {
        change({ lunar: calendar.toLunar(solar) });
      } else {
        const date = calendar.toSolar(lunar);
        if (!isValidAlmanacDate(date)) return;
        change({ solar: date });
      }
      onChangeTab(next);
    } catch (error) {
      console.warn('[almanac-calendar] Failed to synchronize date drafts', error);
    }
  };

  const chooseToday = () => {
    // A wheel that still turns would take its part of the date away again.
    finish();
    setDraft(draftOf(getDeviceLocalDate(), calendar));
  };

  // Converts by the shown tab, because the hidden half of the draft may be stale: after turns of
  // the lunar wheels, solar still holds the date from before them. A lunar date that doesn't exist
  // makes toSolar throw; that and an unsupported date are logged, and onConfirm isn't called.
  const confirm = () => {
    finish();
    try {
      const { solar, lunar } = latest.current;
      const date = tab === 'solar' ? solar : calendar.toSolar(lunar);
      if (isValidAlmanacDate(date)) onConfirm(date);
      else console.warn('[almanac-calendar] Date selection is outside supported range');
    } catch (error) {
      console.warn('[almanac-calendar] Invalid lunar date selection', error);
    }
  };

  return (
    <View style={styles.content}>
      <CalendarTabs
        tab={tab}
        titles={{ solar: text('datePicker.solar'), lunar: text('datePicker.lunar') }}
        onChange={changeTab}
      />
      <View style={styles.wheels}>
        {wheels.map(({ part, ...wheel }) => (
          <View key={part} style={part === 'month' ? styles.monthWheel : styles.wheel}>
            <AlmanacWheelPicker
              {...wheel}
              ref={join}
              selectedColor={TEXT.PRIMARY}
              adjacentColor={TEXT.SECONDARY}
              distantColor={TEXT.TERTIARY}
            />
          </View>
        ))}
        <View style={[styles.frame, { borderColor: BORDER.INPUT }]} />
      </View>
      <View style={actions.row}>
        <SheetAction tone="secondary" label={text('datePicker.today')} onPress={chooseToday} />
        <SheetAction label={text('datePicker.confirm')} onPress={confirm} />
      </View>
    </View>
  );
}

/**
 * The frame marks the third row, two item heights from the top, which is the middle one as long as
 * ALMANAC_WHEEL_ROWS is 5. It is drawn over the wheels, so it must let touches through.
 */
const styles = StyleSheet.create({
  content: { gap: SPACE.L, paddingHorizontal: 20, paddingBottom: SPACE.L },
  wheels: { flexDirection: 'row', gap: SPACE.S, height: ALMANAC_WHEEL_ITEM_HEIGHT * ALMANAC_WHEEL_ROWS },
  wheel: { flex: 1 },
  // Lunar months have the longest names.
  monthWheel: { flex: 1.4 },
  frame: {
    position: 'absolute',
    top: ALMANAC_WHEEL_ITEM_HEIGHT * 2,
    left: 0,
    right: 0,
    height: ALMANAC_WHEEL_ITEM_HEIGHT,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
    pointerEvents: 'none',
  },
});
