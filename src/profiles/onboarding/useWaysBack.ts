import { useIsFocused, useNavigation, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { postSignInDestination } from '@/auth/postSignInDestination';
import { backButton } from '@/platform/backButton';
import { createStepHistory } from '@/platform/stepHistory';

interface SceneWalk {
  /** How many steps the user has gone on from where the screen was entered. */
  step: number;
  isAtIntro: boolean;
  isTransitioning: boolean;
  /** The user is signed in, and nothing is shown. */
  isOver: boolean;
  /** Answers whether the press is used up. */
  onBack: () => boolean;
  /** The same for the buttons of a browser, which ask whether there was a change. */
  onWalk: (direction: 1 | -1) => boolean;
}

/** Leads everything that goes back to the scene before: the hardware button, Escape, and the buttons of a browser. */
export function useWaysBack({ step, isAtIntro, isTransitioning, isOver, onBack, onWalk }: SceneWalk) {
  const isFocused = useIsFocused();
  const isListening = isFocused && !isOver;
  const navigation = useNavigation();
  const [history] = useState(() => createStepHistory(step));
  const back = useEffectEvent(onBack);
  const walk = useEffectEvent(onWalk);

  useEffect(() => {
    if (!isListening) return undefined;
    const forgetButton = backButton.listen(() => back());
    const forgetHistory = history.listen((direction) => walk(direction));
    return () => {
      forgetButton();
      forgetHistory();
    };
  }, [history, isListening]);

  useEffect(() => {
    if (isListening && !isTransitioning) history.restAt(step);
  }, [history, isListening, isTransitioning, step]);

  // Nobody may be left in front of an empty screen. A sign-in can succeed after its screen was closed: then it leads on
  // from here. Later the browser's back button leads here once more: then it goes on to what was before.
  const router = useRouter();
  const isWaiting = useRef(false);
  useEffect(() => {
    const hasWaited = isWaiting.current;
    isWaiting.current = isListening;
    if (!isFocused || !isOver) return;
    history.rewind(() => {
      if (!hasWaited && navigation.canGoBack()) navigation.goBack();
      else router.replace(postSignInDestination());
    });
  }, [history, isFocused, isListening, isOver, navigation, router]);

  // The system's own swipe would leave the onboarding with all that was entered.
  useEffect(() => {
    // A screen that is only being prepared takes no options.
    if (isFocused) navigation.setOptions({ gestureEnabled: isAtIntro && !isTransitioning });
  }, [isAtIntro, isFocused, isTransitioning, navigation]);
}
