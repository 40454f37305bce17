import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { keyboard } from '@/platform/keyboard';
import { followReducedMotion } from '@/ui/util/followReducedMotion';
import { SceneEngine, type Stage } from './SceneEngine';

/** How far a scene comes from, and goes to. */
const TRAVEL = 12;
/** How a scene fades out, and how the next one comes in. */
export const SCENE_OUT = { duration: 180, easing: Easing.inOut(Easing.quad) };
const IN_MS = 440;
const IN_PAUSE_MS = 160;

/** The incoming scene holds still until the outgoing one is nearly gone. */
function enterEasing(fraction: number): number {
  'worklet';
  const moved = (fraction * IN_MS - IN_PAUSE_MS) / (IN_MS - IN_PAUSE_MS);
  return Easing.inOut(Easing.quad)(Math.max(0, moved));
}
export const SCENE_IN = { duration: IN_MS, easing: enterEasing };

/**
 * Moves between scenes that fill the same place. `getReadyParts` tells what a scene has to report before it may come
 * in; the prewarm scenes are built ahead, in that order. All three are taken once.
 */
export function useOnboardingTransition<Scene extends string, Part extends string>(
  initialScene: Scene,
  getReadyParts: (scene: Scene) => readonly Part[],
  prewarmScenes: readonly Scene[] = [],
) {
  // The two layers take turns: what came in with one change goes out with the next.
  const even = useSceneLayer(1);
  const odd = useSceneLayer(0);
  const layersOf = (change: number) =>
    change % 2 === 0 ? { incoming: even, outgoing: odd } : { incoming: odd, outgoing: even };
  const [reduceMotion, setReduceMotion] = useState(false);

  const [engine] = useState(() => {
    const stage: Stage = {
      hideKeyboard: () => keyboard.hide(),
      prepare(change, direction) {
        const { incoming } = layersOf(change);
        incoming.opacity.set(0);
        incoming.translateY.set(TRAVEL * direction);
      },
      play(change, direction, onEnd) {
        const { incoming, outgoing } = layersOf(change);
        outgoing.opacity.set(withTiming(0, SCENE_OUT));
        outgoing.translateY.set(withTiming(-TRAVEL * direction, SCENE_OUT));
        incoming.translateY.set(withTiming(0, SCENE_IN));
        incoming.opacity.set(withTiming(1, SCENE_IN, () => scheduleOnRN(onEnd)));
      },
      settle(change) {
        const { incoming, outgoing } = layersOf(change);
        incoming.opacity.set(1);
        incoming.translateY.set(0);
        outgoing.opacity.set(0);
      },
    };
    return new SceneEngine<Scene, Part>(initialScene, getReadyParts, prewarmScenes, stage);
  });
  const { scenes, mountedScenes, phase, change } = useSyncExternalStore(engine.subscribe, () => engine.state);

  useEffect(() => {
    engine.mount();
    const stopFollowing = followReducedMotion((isReduced) => {
      setReduceMotion(isReduced);
      engine.setReduceMotion(isReduced);
    });
    return () => {
      stopFollowing();
      engine.unmount();
    };
  }, [engine]);

  useLayoutEffect(() => {
    if (phase === 'preparing') engine.markCommitted();
  }, [engine, phase, change]);

  const { incoming, outgoing } = layersOf(change);
  return {
    scenes,
    mountedScenes,
    phase,
    isTransitioning: phase !== 'idle',
    busyRef: engine.busyRef,
    incomingStyle: incoming.style,
    outgoingStyle: scenes.previous === undefined ? undefined : outgoing.style,
    reduceMotion,
    transitionTo: engine.transitionTo.bind(engine),
    markReady: engine.markReady.bind(engine),
    markBackgroundReady: engine.markBackgroundReady.bind(engine),
  };
}

function useSceneLayer(initialOpacity: number) {
  const opacity = useSharedValue(initialOpacity);
  const translateY = useSharedValue(0);
  const style = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: translateY.get() }],
  }));
  return { opacity, translateY, style };
}
