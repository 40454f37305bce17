import { useImperativeHandle, useRef, type Ref } from 'react';
import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';
import { getGanzhiParts } from '@/bazi/pillars';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { BirthDateType, BirthDetails, GanZhiTime } from '../types';
import { BirthDateSheet, type BirthDateSheetHandle } from './BirthDateSheet';
import { birthDateLines, birthTimeText } from './birthDateTexts';
import type { ChosenTime, DateKind } from './dateChoice';

export interface BirthDatePickerHandle {
  openCalendarModal(): void;
  updateSolarTime(time: ChosenTime): void;
  updateLunarTime(time: ChosenTime): void;
  /** Gives pillars without their time, which is then found in the sheet. */
  updateSizhuTime(pillars: GanZhiTime): void;
}

interface BirthDatePickerProps {
  ref?: Ref<BirthDatePickerHandle>;
  details: BirthDetails;
  /** Takes the whole record. Only the birth date in it has changed. */
  onChangeDetails: (details: BirthDetails) => void;
  currentDateType: BirthDateType;
  onUpdateDateType: (type: BirthDateType) => void;
  dateValueStyle?: StyleProp<TextStyle>;
}

/** The birth date in a form. A press opens the sheet in which it is chosen. */
export default function BirthDatePicker({
  ref,
  details,
  onChangeDetails,
  currentDateType,
  onUpdateDateType,
  dateValueStyle,
}: BirthDatePickerProps) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  const sheet = useRef<BirthDateSheetHandle>(null);

  const changeDate = (kind: DateKind, time: ChosenTime) => {
    const formatedTime = birthTimeText(kind, time, getTranslation);
    onChangeDetails({ ...details, [kind]: { ...time, formatedTime } });
  };
  useImperativeHandle(ref, () => ({
    openCalendarModal: () => sheet.current?.open({ atFirstStep: true }),
    updateSolarTime: (time) => changeDate('solar', time),
    updateLunarTime: (time) => changeDate('lunar', time),
    updateSizhuTime(ganzhiTime) {
      sheet.current?.turnToPillars();
      const formatedSolarTime = getGanzhiParts(ganzhiTime).join(' ');
      // Without the time that was chosen before: it would belong to another chart.
      onChangeDetails({ ...details, bazi: { ganzhiTime, formatedSolarTime } });
    },
  }));

  const lines = birthDateLines(currentDateType, details, getTranslation);
  // The pillars, and the time below them, take one line each.
  const Line = currentDateType === 'sizhu' ? ShrinkingText : Text;
  return (
    <>
      <NativePressable
        accessibilityLabel={[getTranslation('home:birthTime'), ...lines].join(' ')}
        onPress={() => sheet.current?.open()}
        style={styles.field}
      >
        {(lines.length > 0 ? lines : ['']).map((line, index) => (
          <Line
            key={index}
            numberOfLines={2}
            minimumFontScale={0.7}
            style={[styles.value, { color: TEXT.PRIMARY }, dateValueStyle]}
          >
            {line}
          </Line>
        ))}
      </NativePressable>
      <BirthDateSheet
        ref={sheet}
        details={details}
        currentDateType={currentDateType}
        onUpdateDateType={onUpdateDateType}
        onSelectDate={changeDate}
        onSelectPillars={({ time, ganzhiTime, formatedSolarTime }) =>
          onChangeDetails({ ...details, bazi: { solarTime: time, ganzhiTime, formatedSolarTime } })
        }
      />
    </>
  );
}

const styles = StyleSheet.create({
  field: { flexGrow: 1, flexShrink: 1, minHeight: 24, justifyContent: 'center' },
  value: { fontSize: 16, lineHeight: 24, textAlign: 'right' },
});
