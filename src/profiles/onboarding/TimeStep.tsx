import Check from 'lucide-react-native/icons/check';
import { StyleSheet, Text, View } from 'react-native';
import { hourOptions, minuteOptions } from '@/bazi/DateUtils';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_REGULAR } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useWheels } from '../pickers/useWheels';
import { chooseHour, chooseMinute, UNKNOWN_TIME, type TimeChoice } from './birthEntry';
import { QuestionScene, type EntryStepProps } from './StepScene';
import { StepWheel, WheelBoard, type WheelStage } from './StepWheels';

interface TimeStepProps extends EntryStepProps {
  wheelStage: WheelStage;
  onWheelReady: (wheel: 'hour' | 'minute') => void;
}

export function TimeStep({ entry, onChange, wheelStage, onWheelReady, onNext, ...scene }: TimeStepProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const { join, finish } = useWheels();
  const { hour, minute, hasNoTime } = entry;
  const unknown = getTranslation('onboarding:unknownTimeOption');
  const hours = timeRows(hourOptions, getTranslation('onboarding:unit.hour'), unknown);
  const minutes = timeRows(minuteOptions, getTranslation('onboarding:unit.minute'), unknown);

  return (
    <QuestionScene
      {...scene}
      title={getTranslation('onboarding:timeTitle')}
      onNext={() => {
        finish();
        onNext();
      }}
    >
      <WheelBoard>
        <StepWheel
          ref={join}
          accessibilityLabel={getTranslation('home:baziSelect.hour')}
          stage={wheelStage}
          delay={90}
          list={hours}
          value={hasNoTime ? UNKNOWN_TIME : hour}
          onReady={() => onWheelReady('hour')}
          onSelect={(choice) => onChange((latest) => chooseHour(latest, choice))}
        />
        <View style={styles.colon}>
          <View style={[styles.dot, { backgroundColor: colors.TEXT.QUATERNARY }]} />
          <View style={[styles.dot, { backgroundColor: colors.TEXT.QUATERNARY }]} />
        </View>
        <StepWheel
          ref={join}
          // English writes minutes without a unit.
          accessibilityLabel={getTranslation('onboarding:unit.minute').trim() || 'Minute'}
          stage={wheelStage}
          delay={125}
          list={minutes}
          value={hasNoTime ? UNKNOWN_TIME : minute}
          onReady={() => onWheelReady('minute')}
          onSelect={(choice) => onChange((latest) => chooseMinute(latest, choice))}
        />
      </WheelBoard>
      <NativePressable
        accessibilityRole="checkbox"
        accessibilityState={{ checked: hasNoTime }}
        onPress={() => onChange((latest) => ({ ...latest, hasNoTime: !latest.hasNoTime }))}
        style={styles.unknown}
      >
        <View
          style={[
            styles.circle,
            { borderColor: PAPER_TEXT },
            hasNoTime && { borderColor: colors.TEXT.QUATERNARY, backgroundColor: colors.TEXT.QUATERNARY },
          ]}
        >
          {hasNoTime && <Check size={13} color={colors.TEXT.LIGHT} />}
        </View>
        <Text style={[styles.unknownLabel, { color: colors.TEXT.QUATERNARY }]}>
          {getTranslation('onboarding:unknownTime')}
        </Text>
      </NativePressable>
    </QuestionScene>
  );
}

const timeRows = (
  texts: readonly string[],
  unit: string,
  unknown: string,
): { value: TimeChoice; label: string }[] => [
  { value: UNKNOWN_TIME, label: unknown },
  ...texts.map((text, value) => ({ value, label: `${text}${unit}` })),
];

const styles = StyleSheet.create({
  colon: { width: 8, alignItems: 'center', justifyContent: 'center', gap: 6 },
  dot: { width: 4, height: 4, borderRadius: 2 },
  unknown: {
    flexDirection: 'row',
    alignSelf: 'center',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    marginTop: 12,
    paddingHorizontal: 12,
  },
  circle: {
    width: 20,
    height: 20,
    borderWidth: 1.5,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  unknownLabel: { flexShrink: 1, fontFamily: SERIF_REGULAR, fontSize: 15, lineHeight: 22 },
});
