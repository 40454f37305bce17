import { StyleSheet, View } from 'react-native';
import {
  englishSolarMonthNames,
  getLocalizedLunarDayOptionsForMonth,
  getLocalizedLunarMonthOptionsForYear,
  getLunarPickerLocale,
  getSolarDays,
} from '@/bazi/DateUtils';
import { LanguageEnum } from '@/i18n/i18n';
import { useTranslation } from '@/i18n/useTranslation';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useWheels } from '../pickers/useWheels';
import { changeDate, type BirthEntry } from './birthEntry';
import { QuestionScene, type EntryStepProps } from './StepScene';
import { StepWheel, WheelBoard, type WheelStage } from './StepWheels';

const YEARS = Array.from({ length: 181 }, (_, index) => 1920 + index);
const MONTHS = Array.from({ length: 12 }, (_, index) => 1 + index);

interface DateStepProps extends EntryStepProps {
  wheelStage: WheelStage;
  onWheelReady: (wheel: 'year' | 'month' | 'day') => void;
}

export function DateStep({ entry, onChange, wheelStage, onWheelReady, onNext, ...scene }: DateStepProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const { join, finish } = useWheels();
  const { dateKind, year, month, day } = entry;
  const { years, months, days } = useDateOptions(entry);
  const change = (part: Partial<Pick<BirthEntry, 'dateKind' | 'year' | 'month' | 'day'>>) =>
    onChange((latest) => changeDate(latest, part));

  const wheel = (part: 'year' | 'month' | 'day', delay: number) => ({
    ref: join,
    accessibilityLabel: getTranslation(`home:baziSelect.${part}`),
    stage: wheelStage,
    delay,
    onReady: () => onWheelReady(part),
    onSelect: (value: number) => change({ [part]: value }),
  });
  return (
    <QuestionScene
      {...scene}
      title={getTranslation('onboarding:dateTitle')}
      onNext={() => {
        finish();
        onNext();
      }}
    >
      <SegmentedControl
        isSerif
        label={getTranslation('onboarding:dateTitle')}
        options={[
          { value: 'solar', label: getTranslation('onboarding:solar') },
          { value: 'lunar', label: getTranslation('onboarding:lunar') },
        ]}
        value={dateKind}
        onChange={(kind) => change({ dateKind: kind })}
      />
      <View style={styles.gap} />
      <WheelBoard>
        <StepWheel {...wheel('year', 90)} list={years} value={year} />
        <View style={[styles.divider, { backgroundColor: colors.BORDER.PRIMARY }]} />
        <StepWheel {...wheel('month', 125)} list={months} value={month} />
        <View style={[styles.divider, { backgroundColor: colors.BORDER.PRIMARY }]} />
        <StepWheel {...wheel('day', 160)} list={days} value={day} />
      </WheelBoard>
    </QuestionScene>
  );
}

/** The rows of the three wheels, in the words of the language. */
function useDateOptions({ dateKind, year, month }: BirthEntry) {
  const { getTranslation, language } = useTranslation();
  const withUnit = (unit: 'year' | 'month' | 'day') => {
    const suffix = getTranslation(`onboarding:unit.${unit}`);
    return (value: number) => ({ value, label: `${value}${suffix}` });
  };

  const years = YEARS.map(withUnit('year'));
  if (dateKind === 'lunar') {
    const locale = getLunarPickerLocale(getTranslation);
    return {
      years,
      months: getLocalizedLunarMonthOptionsForYear(year, locale),
      days: getLocalizedLunarDayOptionsForMonth(year, month, locale),
    };
  }
  const numbers = getSolarDays(year, month);
  if (language !== LanguageEnum.EN) {
    return { years, months: MONTHS.map(withUnit('month')), days: numbers.map(withUnit('day')) };
  }
  return {
    years,
    months: MONTHS.map((value) => ({ value, label: englishSolarMonthNames[value - 1] ?? '' })),
    days: numbers.map((value) => ({ value, label: String(value) })),
  };
}

const styles = StyleSheet.create({
  gap: { height: 16 },
  divider: { width: StyleSheet.hairlineWidth, marginVertical: 42 },
});
