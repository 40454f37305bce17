import { useImperativeHandle, type Ref } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { hourOptions, minuteOptions, type DateOption } from '@/bazi/DateUtils';
import type { DateTimeParts } from '@/bazi/pillars';
import { useTranslation } from '@/i18n/useTranslation';
import {
  changeChoice,
  chosenTime,
  startingChoice,
  UNKNOWN_TIME,
  type ChosenTime,
  type DateChoice,
  type DateKind,
} from './dateChoice';
import { fontSizeFor, lettersIn } from './labelRoom';
import SelectColumn from './SelectColumn';
import { useLiveState } from './useLiveState';
import { useWheels } from './useWheels';
import type { WheelEntry } from './wheelItems';

export interface DatePickerProps {
  /** Where the wheels start. What it lacks comes from `defaultDate`. */
  value?: DateTimeParts | null;
  onSelect: (time: ChosenTime) => void;
  onClose: () => void;
  defaultDate?: Date;
  startYear?: number;
  endYear?: number;
  allowUnknownTime?: boolean;
  unknownTimeLabel?: string;
}

export interface DateWheelsHandle {
  confirm(): void;
}

/** What the wheels of a calendar list. */
export interface WheelCalendar {
  kind: DateKind;
  monthsOf(year: number): readonly DateOption[];
  daysOf(year: number, month: number): readonly DateOption[];
  /** The longest that the months and days of any year get. */
  longestMonth: string;
  longestDay: string;
}

interface DateTimeWheelsProps extends DatePickerProps {
  ref?: Ref<DateWheelsHandle>;
  calendar: WheelCalendar;
}

/** Year, month, day, hour and minute on wheels side by side. */
export function DateTimeWheels({
  ref,
  calendar,
  value,
  onSelect,
  onClose,
  defaultDate,
  startYear = 1900,
  endYear = 2100,
  allowUnknownTime = false,
  unknownTimeLabel = 'Unknown',
}: DateTimeWheelsProps) {
  const { getTranslation } = useTranslation();
  const [choice, setChoice, latestChoice] = useLiveState(() =>
    startingChoice(calendar.kind, value, { defaultDate: defaultDate ?? new Date(), allowUnknownTime }),
  );
  const change = (part: Partial<DateChoice>) =>
    setChoice(changeChoice(calendar.kind, latestChoice.current, part));

  const { join, finish } = useWheels();
  useImperativeHandle(ref, () => ({
    confirm() {
      finish();
      onSelect(chosenTime(latestChoice.current));
      onClose();
    },
  }));

  const { year, month } = choice;
  // A birth that was found by its pillars may lie centuries back, and must stand on the wheel too.
  const firstYear = Math.min(startYear, value?.year ?? startYear);
  const lastYear = Math.max(endYear, value?.year ?? endYear);
  const years = Array.from({ length: lastYear - firstYear + 1 }, (_, index) => firstYear + index);
  const months = calendar.monthsOf(year);
  const days = calendar.daysOf(year, month);
  const unknown = allowUnknownTime ? [{ label: unknownTimeLabel, value: UNKNOWN_TIME }] : [];
  const hours = [...unknown, ...hourOptions];
  const minutes = [...unknown, ...minuteOptions];

  const nameOf = (part: string) => getTranslation(`home:baziSelect.${part}`);
  const longestTime = allowUnknownTime ? unknownTimeLabel : '00';
  // English writes minutes without a unit.
  const minuteName = getTranslation('onboarding:unit.minute').trim() || 'Minute';
  const wheels: DateWheel[] = [
    { part: 'year', name: nameOf('year'), list: years, longest: '0000' },
    { part: 'month', name: nameOf('month'), list: months, longest: calendar.longestMonth },
    { part: 'day', name: nameOf('day'), list: days, longest: calendar.longestDay },
    { part: 'hour', name: nameOf('hour'), list: hours, longest: longestTime },
    { part: 'minute', name: minuteName, list: minutes, longest: longestTime },
  ];
  const longest = wheels.map((wheel) => wheel.longest);
  const { shares, fontSize } = fitLabels(longest, useWindowDimensions().width);
  return (
    <View style={styles.row}>
      {wheels.map(({ part, name, list }, index) => (
        <View key={part} style={{ flex: shares[index] }}>
          <SelectColumn
            ref={join}
            accessibilityLabel={name}
            list={list}
            value={choice[part]}
            onSelect={(value) => change({ [part]: value })}
            visibleItems={7}
            itemFontSize={fontSize - 1}
            selectedFontSize={fontSize}
            adjustsFontSizeToFit={false}
          />
        </View>
      ))}
    </View>
  );
}

interface DateWheel {
  part: keyof DateChoice;
  name: string;
  list: readonly WheelEntry<number | string>[];
  /** Of its labels. */
  longest: string;
}

/** Shares out the width by the longest label of each wheel, in a size that cuts none of them on a narrow screen. */
function fitLabels(longest: readonly string[], windowWidth: number) {
  const shares = longest.map((label) => lettersIn(label) + SPARE_LETTERS);
  const most = Math.max(...shares);
  const width = ((windowWidth - 2 * PADDING) * most) / shares.reduce((sum, share) => sum + share, 0);
  return { shares, fontSize: fontSizeFor(most - SPARE_LETTERS, width - GAP, BOLD_LETTER, 17) };
}

const SPARE_LETTERS = 2;
const BOLD_LETTER = 0.66;
const GAP = 8;
const PADDING = 8;

const styles = StyleSheet.create({ row: { flexDirection: 'row', paddingHorizontal: PADDING } });
