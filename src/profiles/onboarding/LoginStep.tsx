import { useEffect, useMemo, useState } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/useTranslation';
import { outOfReach } from '@/ui/util/outOfReach';
import { AnimatedLoginChart } from './AnimatedLoginChart';
import type { BirthEntry } from './birthEntry';
import { getLoginChart } from './loginChart';
import { StepFooter, StepScene, type StepProps } from './StepScene';

const FOOTER_FADE_MS = 200;

interface LoginStepProps extends StepProps {
  entry: BirthEntry;
  isOnStage: boolean;
  reduceMotion: boolean;
}

/** The chart of the data just entered. The way to the sign-in appears once it stands. */
export function LoginStep({ entry, isOnStage, reduceMotion, onNext, ...scene }: LoginStepProps) {
  const { getTranslation } = useTranslation();
  // With another record the pillars would rise anew.
  const chart = useMemo(() => getLoginChart(entry), [entry]);
  const [isDone, setIsDone] = useState(false);
  const opacity = useSharedValue(0);
  useEffect(() => {
    if (isDone) opacity.set(reduceMotion ? 1 : withTiming(1, { duration: FOOTER_FADE_MS }));
  }, [isDone, opacity, reduceMotion]);
  const footerStyle = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  return (
    <StepScene
      {...scene}
      footer={
        <Animated.View
          {...outOfReach(!isDone)}
          style={[{ pointerEvents: isDone ? 'auto' : 'none' }, footerStyle]}
        >
          <StepFooter label={getTranslation('onboarding:continueLogin')} onPress={onNext} />
        </Animated.View>
      }
    >
      <AnimatedLoginChart
        data={chart}
        active={isOnStage}
        reduceMotion={reduceMotion}
        onDone={() => setIsDone(true)}
      />
    </StepScene>
  );
}
