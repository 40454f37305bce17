import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatSolarTime } from '@/bazi/DateUtils';
import { findSolarTimesForFourPillars } from '@/bazi/utils/fourPillarsSelection';
import { useTranslation } from '@/i18n/useTranslation';
import ToastManager from '@/ui/overlay/ToastManager';
import Typography from '@/ui/theme/Typography';
import type { BirthDateTime, BirthDetails, GanZhiTime } from '../types';
import { isComplete, readPillars, writePillars, type PillarChoice, type PillarMarks } from './pillarChoice';
import { PillarGrid } from './PillarGrid';
import SelectColumn, { type SelectColumnHandle } from './SelectColumn';
import { useLiveState } from './useLiveState';

/** First the characters are entered, then one of the times that carry them is chosen. */
export type PillarStep = 'selectBazi' | 'confirmSolar';

export interface PillarsAndTime {
  time: BirthDateTime;
  ganzhiTime: GanZhiTime;
  formatedSolarTime: string;
}

export interface FourPillarsSelectorHandle {
  /** The button over the selector was pressed. */
  confirmBaziTime(step: PillarStep): void;
}

interface FourPillarsSelectorProps {
  ref?: Ref<FourPillarsSelectorHandle>;
  step?: PillarStep;
  onChangeStep: (step: PillarStep) => void;
  details: BirthDetails;
  /** What was entered and not confirmed yet, as `onTempStateChange` last gave it. It comes before `details`. */
  initialGanZhi: GanZhiTime | null;
  initialSelectedState: PillarMarks | null;
  onTempStateChange: (pillars: GanZhiTime, marks: PillarMarks) => void;
  onSelect: (choice: PillarsAndTime) => void;
  onClose: () => void;
}

/** Finds a birth date by the eight characters of its chart. */
export default function FourPillarsSelector({
  ref,
  step = 'selectBazi',
  onChangeStep,
  details,
  initialGanZhi,
  initialSelectedState,
  onTempStateChange,
  onSelect,
  onClose,
}: FourPillarsSelectorProps) {
  const { getTranslation } = useTranslation();
  const given = initialGanZhi ?? details.bazi.ganzhiTime;
  const choice = readPillars(given, initialSelectedState);
  // The sheet may be opened again at the second step.
  const [times, setTimes] = useState(() => (step === 'confirmSolar' ? findTimes(choice) : []));
  const [selected, select, latestSelected] = useLiveState(() => firstSuggestion(times));
  const wheel = useRef<SelectColumnHandle>(null);

  const texts = times.map((time) => formatSolarTime(time, true, getTranslation('onboarding:unknownTime')));
  const label = getTranslation('home:baziSelect.solarLabel');
  const rows = texts.map((text, index) => ({ label: label + text, value: index }));

  const search = () => {
    const found = isComplete(choice) ? findTimes(choice) : undefined;
    if (!found?.length) {
      ToastManager.show(getTranslation(found ? 'home:error.baziError' : 'home:error.incompleteError'));
      return;
    }
    setTimes(found);
    select(firstSuggestion(found));
    onChangeStep('confirmSolar');
  };
  const confirm = () => {
    wheel.current?.finish();
    const time = times[latestSelected.current];
    const formatedSolarTime = texts[latestSelected.current];
    if (!time || !formatedSolarTime) {
      ToastManager.show(getTranslation('home:error.noSolarTime'));
      return;
    }
    onSelect({ time, ganzhiTime: writePillars(choice), formatedSolarTime });
    onClose();
  };
  useImperativeHandle(ref, () => ({
    confirmBaziTime: (confirmedStep) => (confirmedStep === 'selectBazi' ? search() : confirm()),
  }));

  if (step === 'selectBazi') {
    return (
      <PillarGrid
        choice={choice}
        onChange={(changed) => onTempStateChange(writePillars(changed), changed.marks)}
      />
    );
  }
  return (
    <View style={styles.times}>
      {rows.length > 0 ? (
        <SelectColumn
          ref={wheel}
          accessibilityLabel={getTranslation('home:baziSelect.selectTime')}
          list={rows}
          value={selected}
          onSelect={select}
          visibleItems={7}
          itemFontSize={16}
          selectedFontSize={17}
        />
      ) : (
        <Typography variant="b1" style={styles.message}>
          {getTranslation('home:error.baziError')}
        </Typography>
      )}
    </View>
  );
}

/** None when no such moment exists. */
function findTimes(choice: PillarChoice): BirthDateTime[] {
  try {
    return findSolarTimesForFourPillars(writePillars(choice), choice.isHourUnknown);
  } catch (error) {
    // Half of all stems and branches never meet: that is no fault of the search.
    const isImpossiblePair = error instanceof Error && error.message === 'Invalid sixty cycle name';
    if (!isImpossiblePair) console.error('Error resolving solar times from four pillars:', error);
    return [];
  }
}

/** The times begin in 1700 and come every sixty years or so: hardly anybody means the first. */
const firstSuggestion = (times: readonly BirthDateTime[]): number => (times.length > 1 ? 1 : 0);

const styles = StyleSheet.create({
  times: { flex: 1, justifyContent: 'center', paddingHorizontal: 16 },
  message: { textAlign: 'center' },
});
