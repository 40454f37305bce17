import { useFocusEffect, useIsFocused, useLocalSearchParams, useNavigation, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef, useState, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { getOnboardingEntry } from '@/auth/onboardingEntry';
import { useAuth } from '@/auth/useAuth';
import { useSignIn } from '@/auth/useSignIn';
import { focusHeading } from '@/platform/screenFocus';
import { usePressLock } from '@/ui/controls/usePressLock';
import { outOfReach } from '@/ui/util/outOfReach';
import { useOnboardingProfileDraftStore } from '../useOnboardingProfileDraftStore';
import { INITIAL_BIRTH_ENTRY, toProfileDraft } from './birthEntry';
import { BackSwipe } from './BackSwipe';
import { DateStep } from './DateStep';
import { GenderStep } from './GenderStep';
import { keepOnboarding, recallOnboarding } from './keptOnboarding';
import { LoginStep } from './LoginStep';
import { OnboardingBackground } from './OnboardingBackground';
import { OnboardingBackHeader } from './OnboardingBackHeader';
import { OnboardingIntro } from './OnboardingIntro';
import { getSceneReadyParts, PREWARM_SCENES, SCENES, type ReadyPart, type Scene } from './scenes';
import { OnStage } from './StepScene';
import { SummaryStep } from './SummaryStep';
import { LocationStep, NameStep } from './TextFieldSteps';
import { TimeStep } from './TimeStep';
import { useOnboardingTransition } from './useOnboardingTransition';
import { useWaysBack } from './useWaysBack';

const DOUBLE_TAP_MS = 400;

/** A guest's way to a first chart: one question after the other, then the chart, then the sign-in. */
export default function OnboardingScreen() {
  const { isAuthenticated } = useAuth();
  const router = useRouter();
  const signIn = useSignIn();
  const navigation = useNavigation();
  const params = useLocalSearchParams();
  const [entry] = useState(() => getOnboardingEntry(params));
  const [kept] = useState(recallOnboarding);
  const [birth, setBirth] = useState(kept?.birth ?? INITIAL_BIRTH_ENTRY);
  const [isWheelInUse, setIsWheelInUse] = useState(false);

  const {
    scenes: { current, previous },
    mountedScenes,
    phase,
    isTransitioning,
    busyRef,
    incomingStyle,
    outgoingStyle,
    reduceMotion,
    transitionTo,
    markReady,
    markBackgroundReady,
  } = useOnboardingTransition<Scene, ReadyPart>(
    kept?.scene ?? (entry === 'date' ? 'date' : 'intro'),
    getSceneReadyParts,
    PREWARM_SCENES,
  );

  // With reduced motion another question is there at once, and its button under the second tap.
  const taps = usePressLock();

  // The home screen showed the same introduction: coming from there, it only turns into the first step.
  const isEntering = useRef(entry === 'home' && !kept);
  useFocusEffect(
    useCallback(() => {
      if (isEntering.current) taps.press(() => transitionTo('date'), DOUBLE_TAP_MS);
      isEntering.current = false;
    }, [taps, transitionTo]),
  );

  /** Answers whether there was a change. */
  function walk(direction: 1 | -1): boolean {
    const scene = SCENES[SCENES.indexOf(current) + direction];
    if (!scene || busyRef.current) return false;
    setIsWheelInUse(false);
    const leadsHome = scene === 'intro' && entry === 'home';
    transitionTo(scene, direction, () => {
      if (leadsHome && navigation.canGoBack()) navigation.goBack();
    });
    return true;
  }
  const goOn = () => taps.press(() => void walk(1), DOUBLE_TAP_MS);
  const goBack = () => busyRef.current || walk(-1);

  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) keepOnboarding(isAuthenticated ? undefined : { scene: current, birth });
  }, [birth, current, isAuthenticated, isFocused]);
  useEffect(() => () => keepOnboarding(), []);

  const firstScene = SCENES.indexOf(entry === 'intro' ? 'intro' : 'date');
  useWaysBack({
    step: Math.max(SCENES.indexOf(current) - firstScene, 0),
    isAtIntro: current === 'intro',
    isTransitioning,
    isOver: isAuthenticated,
    onBack: goBack,
    onWalk: walk,
  });

  const screen = useRef<View>(null);
  useEffect(() => {
    if (!isTransitioning) focusHeading(screen.current);
  }, [current, isTransitioning]);

  function handleLogin() {
    useOnboardingProfileDraftStore.getState().setDraft(toProfileDraft(birth));
    signIn('/ai/reports/dashboard?from=onboarding');
  }

  function contentOf(scene: Scene): ReactElement {
    const isOnStage = scene === current && phase !== 'preparing';
    const step = { onLayout: () => markReady(scene, 'layout'), onNext: goOn };
    const question = { ...step, entry: birth, onChange: setBirth };
    const wheels = {
      scrollEnabled: !isWheelInUse,
      wheelStage: { isOnStage, reduceMotion, onUse: setIsWheelInUse },
      onWheelReady: (wheel: ReadyPart) => markReady(scene, wheel),
    };
    switch (scene) {
      case 'intro':
        return (
          <OnboardingIntro
            embedded
            onStart={goOn}
            onLogin={() => router.push('/(auth)/login')}
            onSettings={() => router.push('/me')}
            onContentReady={step.onLayout}
            onLogoReady={() => markReady(scene, 'logo')}
          />
        );
      case 'date':
        return <DateStep {...question} {...wheels} />;
      case 'time':
        return <TimeStep {...question} {...wheels} />;
      case 'gender':
        return <GenderStep {...question} />;
      case 'location':
        return <LocationStep {...question} />;
      case 'name':
        return <NameStep {...question} />;
      case 'summary':
        return <SummaryStep {...step} entry={birth} />;
      case 'login':
        return (
          <LoginStep
            {...step}
            entry={birth}
            isOnStage={isOnStage}
            reduceMotion={reduceMotion}
            onNext={() => taps.press(handleLogin, DOUBLE_TAP_MS)}
          />
        );
    }
  }

  if (isAuthenticated) return null;
  return (
    <View ref={screen} style={styles.screen}>
      <OnboardingBackground onReady={markBackgroundReady} />
      <OnboardingBackHeader
        isVisible={(phase === 'preparing' ? previous : current) !== 'intro'}
        isActive={current !== 'intro' && !isTransitioning}
        reduceMotion={reduceMotion}
        onBack={() => taps.press(goBack, DOUBLE_TAP_MS)}
      />
      <BackSwipe isEnabled={current !== 'intro'} onBack={goBack}>
        {mountedScenes.map((scene) => {
          const isReachable = scene === current && !isTransitioning;
          const isMoving = isTransitioning && (scene === current || scene === previous);
          return (
            <Animated.View
              key={scene}
              {...outOfReach(!isReachable)}
              // Android would otherwise blend every text and card for itself.
              needsOffscreenAlphaCompositing={isMoving}
              renderToHardwareTextureAndroid={isMoving}
              style={[
                styles.scene,
                { pointerEvents: isReachable ? 'auto' : 'none' },
                scene === current ? incomingStyle : scene === previous ? outgoingStyle : undefined,
              ]}
            >
              <OnStage value={isReachable}>{contentOf(scene)}</OnStage>
            </Animated.View>
          );
        })}
      </BackSwipe>
    </View>
  );
}

const styles = StyleSheet.create({
  /** A double click on a button isn't meant to mark the page. */
  screen: { flex: 1, overflow: 'hidden', userSelect: 'none' },
  /** Unseen until it has a layer. */
  scene: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, opacity: 0 },
});
