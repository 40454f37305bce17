import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getLunarPickerLocale } from '@/bazi/DateUtils';
import { useTranslation } from '@/i18n/useTranslation';
import { keyboard } from '@/platform/keyboard';
import AppModal from '@/ui/overlay/AppModal';
import { useAppSheetAppearance } from '@/ui/overlay/modalAppearance';
import type { BirthDateType, BirthDetails, GanZhiTime } from '../types';
import { BirthDateSheetHeader } from './BirthDateSheetHeader';
import type { ChosenTime, DateKind } from './dateChoice';
import FourPillarsSelector, {
  type FourPillarsSelectorHandle,
  type PillarsAndTime,
  type PillarStep,
} from './FourPillarsSelector';
import LunarDatePicker, { type LunarDatePickerHandle } from './LunarDatePicker';
import type { PillarMarks } from './pillarChoice';
import SolarDatePicker, { type SolarDatePickerHandle } from './SolarDatePicker';

export interface BirthDateSheetHandle {
  open(at?: { atFirstStep?: boolean }): void;
  /** Pillars came from elsewhere: the sheet opens on them, whatever was entered or looked at in it before. */
  turnToPillars(): void;
}

interface BirthDateSheetProps {
  ref: Ref<BirthDateSheetHandle>;
  details: BirthDetails;
  currentDateType: BirthDateType;
  onUpdateDateType: (type: BirthDateType) => void;
  onSelectDate: (kind: DateKind, time: ChosenTime) => void;
  onSelectPillars: (choice: PillarsAndTime) => void;
}

interface PillarDraft {
  pillars: GanZhiTime;
  marks: PillarMarks;
}

/** Three ways to enter a birth date, each on a tab. Nothing leaves the sheet before it is confirmed. */
export function BirthDateSheet({
  ref,
  details,
  currentDateType,
  onUpdateDateType,
  onSelectDate,
  onSelectPillars,
}: BirthDateSheetProps) {
  const { getTranslation } = useTranslation();
  const insets = useSafeAreaInsets();
  const { bounds } = useAppSheetAppearance();
  const lunarPickerLocale = getLunarPickerLocale(getTranslation);

  const [isVisible, setIsVisible] = useState(false);
  const [tab, setTab] = useState(currentDateType);
  const [followedType, setFollowedType] = useState(currentDateType);
  if (followedType !== currentDateType) {
    setFollowedType(currentDateType);
    setTab(currentDateType);
  }
  const [step, setStep] = useState<PillarStep>('selectBazi');
  const [draft, setDraft] = useState<PillarDraft | null>(null);
  // What was entered goes with the next opening: until then the sheet is still fading out.
  const [isDone, setIsDone] = useState(false);

  useImperativeHandle(ref, () => ({
    open({ atFirstStep = false } = {}) {
      keyboard.hide();
      if (isDone) setDraft(null);
      if (isDone || atFirstStep) setStep('selectBazi');
      setIsDone(false);
      setIsVisible(true);
    },
    turnToPillars() {
      setDraft(null);
      setTab('sizhu');
    },
  }));
  const close = () => {
    setIsVisible(false);
    setIsDone(true);
  };

  const solar = useRef<SolarDatePickerHandle>(null);
  const lunar = useRef<LunarDatePickerHandle>(null);
  const sizhu = useRef<FourPillarsSelectorHandle>(null);
  const confirm = () => {
    if (tab === 'solar') solar.current?.confirmSolarTime();
    if (tab === 'lunar') lunar.current?.confirmLunarTime();
    if (tab === 'sizhu') sizhu.current?.confirmBaziTime(step);
    onUpdateDateType(tab);
  };

  const wheels = {
    defaultDate: DEFAULT_DATE,
    allowUnknownTime: true,
    unknownTimeLabel: getTranslation('onboarding:unknownTimeOption'),
    onClose: close,
  };
  return (
    <AppModal
      visible={isVisible}
      variant="sheet"
      sheetAppearance="custom"
      animationType="fade"
      hardwareAccelerated
      // The way back only hides the sheet: characters that were entered are still there next time.
      onRequestClose={() => setIsVisible(false)}
      onBackdropPress={close}
      contentStyle={[bounds, styles.sheet, { height: SHEET_HEIGHT + insets.bottom }]}
    >
      <BirthDateSheetHeader
        tab={tab}
        onChangeTab={(next) => {
          if (next === 'sizhu') setStep('selectBazi');
          setTab(next);
        }}
        onBack={tab === 'sizhu' && step === 'confirmSolar' ? () => setStep('selectBazi') : undefined}
        onConfirm={confirm}
      />
      <View style={styles.body}>
        {tab === 'solar' && (
          <SolarDatePicker
            {...wheels}
            ref={solar}
            value={details.solar}
            onSelect={(time) => onSelectDate('solar', time)}
          />
        )}
        {tab === 'lunar' && (
          <LunarDatePicker
            {...wheels}
            ref={lunar}
            value={details.lunar}
            onSelect={(time) => onSelectDate('lunar', time)}
            lunarPickerLocale={lunarPickerLocale}
          />
        )}
        {tab === 'sizhu' && (
          <FourPillarsSelector
            ref={sizhu}
            step={step}
            onChangeStep={setStep}
            details={details}
            initialGanZhi={draft?.pillars ?? null}
            initialSelectedState={draft?.marks ?? null}
            onTempStateChange={(pillars, marks) => setDraft({ pillars, marks })}
            onSelect={onSelectPillars}
            onClose={close}
          />
        )}
      </View>
    </AppModal>
  );
}

const SHEET_HEIGHT = 372;
const DEFAULT_DATE = new Date(1998, 6, 31, 14, 10);

const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  body: { height: 308 },
});
