import { createContext, use, useEffect, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n/useTranslation';
import { announce } from '@/platform/announce';
import { useKeyboardHeight } from '@/platform/keyboard';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import type { BirthEntry } from './birthEntry';
import { HEADER_HEIGHT } from './OnboardingBackHeader';
import { OnboardingPrimaryButton } from './OnboardingPrimaryButton';

/** On a larger window a step keeps together in its middle. */
const GREATEST_HEIGHT = 900;

/** Whether the step around can be reached. Others are drawn ahead. */
export const OnStage = createContext(false);

/** What every step gets from the screen. */
export interface StepProps {
  /** The step has been laid out. */
  onLayout: () => void;
  onNext: () => void;
}

/** Of a step that asks something: the answers so far, and how they change. */
export interface EntryStepProps extends StepProps {
  entry: BirthEntry;
  onChange: (change: (latest: BirthEntry) => BirthEntry) => void;
  scrollEnabled?: boolean;
}

interface StepSceneProps {
  title?: string;
  children: ReactNode;
  /** At the bottom: the way on. */
  footer: ReactNode;
  /** While a wheel turns, the page around it stays still. */
  scrollEnabled?: boolean;
  /** There is something to write: the way on comes up with the keyboard. */
  hasField?: boolean;
  onLayout: () => void;
}

export function StepScene({ title, children, footer, scrollEnabled, hasField, onLayout }: StepSceneProps) {
  const { top, bottom } = useSafeAreaInsets();
  const { height: windowHeight } = useWindowDimensions();
  const spare = Math.max(windowHeight - GREATEST_HEIGHT, 0) / 2;
  return (
    <ScrollView
      bounces={false}
      overScrollMode="never"
      showsVerticalScrollIndicator={false}
      scrollEnabled={scrollEnabled}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      onContentSizeChange={(_width, height) => {
        if (height > 0) onLayout();
      }}
      style={{ marginTop: top + HEADER_HEIGHT }}
      contentContainerStyle={[
        styles.content,
        { paddingTop: 8 + spare, paddingBottom: Math.max(bottom, 12) + 8 + spare },
      ]}
    >
      {title !== undefined && <StepTitle>{title}</StepTitle>}
      <View style={styles.body}>{children}</View>
      {footer}
      {hasField && <KeyboardRoom />}
    </ScrollView>
  );
}

function KeyboardRoom() {
  const { bottom } = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight();
  const style = useAnimatedStyle(() => ({ height: Math.max(keyboardHeight.get() - bottom, 0) }));
  return <Animated.View style={style} />;
}

/** One line, however long the question: what is below it keeps its place from step to step. */
export function StepTitle({ children }: { children: string }) {
  const { colors } = useTheme();
  const isOnStage = use(OnStage);
  useEffect(() => {
    if (isOnStage) announce(children);
  }, [isOnStage, children]);
  return (
    <ShrinkingText
      role="heading"
      maxFontSizeMultiplier={1.2}
      minimumFontScale={0.6}
      style={[styles.title, { color: colors.TEXT.QUATERNARY }]}
    >
      {children}
    </ShrinkingText>
  );
}

type QuestionSceneProps = Omit<StepSceneProps, 'footer'> & Pick<StepProps, 'onNext'>;

/** A step that asks something: the question at the top, the answer below it, and "Next". */
export function QuestionScene({ onNext, ...scene }: QuestionSceneProps) {
  const { getTranslation } = useTranslation();
  return (
    <StepScene
      {...scene}
      footer={<StepFooter label={getTranslation('onboarding:next')} onPress={onNext} hasHaptic />}
    />
  );
}

interface StepFooterProps {
  label: string;
  onPress: () => void;
  hasHaptic?: boolean;
}

export function StepFooter({ label, ...button }: StepFooterProps) {
  const { getTranslation } = useTranslation();
  return (
    <>
      <OnboardingPrimaryButton {...button}>{label}</OnboardingPrimaryButton>
      <Text style={[styles.privacy, { color: PAPER_TEXT }]}>{getTranslation('onboarding:privacy')}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 440,
    alignSelf: 'center',
    paddingHorizontal: 24,
  },
  title: { fontFamily: SERIF_BOLD, fontSize: 28, lineHeight: 40, marginBottom: 24, textAlign: 'center' },
  body: { flexGrow: 1 },
  privacy: {
    marginTop: 12,
    fontFamily: SERIF_REGULAR,
    fontSize: 12,
    lineHeight: 18,
    textAlign: 'center',
  },
});
