import { useEffect, useRef, useState, type RefObject } from 'react';
import type { View } from 'react-native';
import { keyboard } from '@/platform/keyboard';
import type { Anchor } from '@/ui/overlay/popoverPlace';

export interface WindowSpot extends Anchor {
  keyboardHeight: number;
}

/**
 * Where a view stands, while something over the screen must know it; `null` until it has been found. `track` is for
 * those who know that it moves.
 */
export function useWindowSpot(view: RefObject<View | null>, isNeeded: boolean) {
  const [spot, setSpot] = useState<WindowSpot | null>(null);
  const follower = useRef<Follower>(null);
  useEffect(() => {
    if (!isNeeded || !view.current) return;
    const current = follow(view.current, setSpot);
    follower.current = current;
    return () => {
      current.stop();
      follower.current = null;
      setSpot(null);
    };
  }, [view, isNeeded]);
  return { spot: isNeeded ? spot : null, track: (ms: number) => follower.current?.track(ms) };
}

/** A sheet or screen may still be sliding in. */
const ENTRANCE_MS = 360;
/** For systems that don't tell how long their keyboard moves. */
const KEYBOARD_MS = 260;
/** A scroll view that moves the view tells nobody. */
const LOOK_AGAIN_MS = 200;

interface Follower {
  /** Looks at every frame for so long. */
  track(ms: number): void;
  stop(): void;
}

/** Tells where the view stands now, and whenever it has moved by a point. */
function follow(view: View, onMove: (spot: WindowSpot) => void): Follower {
  let last: WindowSpot | undefined;
  let frame = 0;
  let trackedUntil = 0;
  let isStopped = false;

  const measure = () =>
    view.measureInWindow((x, y, width, height) => {
      if (isStopped || !(width > 0 && height > 0)) return;
      const spot = { x, y, width, height, keyboardHeight: keyboard.height() };
      if (last && isSameSpot(last, spot)) return;
      last = spot;
      onMove(spot);
    });
  const track = (ms: number) => {
    trackedUntil = Math.max(trackedUntil, Date.now() + ms);
    if (frame !== 0) return;
    const step = () => {
      measure();
      frame = Date.now() < trackedUntil ? requestAnimationFrame(step) : 0;
    };
    frame = requestAnimationFrame(step);
  };
  const onKeyboard = (duration = 0) => track((duration || KEYBOARD_MS) + 120);

  measure();
  track(ENTRANCE_MS);
  const timer = setInterval(measure, LOOK_AGAIN_MS);
  const stopListening = keyboard.listen({
    onShown: (_height, duration) => onKeyboard(duration),
    onHidden: onKeyboard,
  });
  return {
    track,
    stop() {
      isStopped = true;
      cancelAnimationFrame(frame);
      clearInterval(timer);
      stopListening();
    },
  };
}

const isSameSpot = (a: WindowSpot, b: WindowSpot) =>
  (['x', 'y', 'width', 'height', 'keyboardHeight'] as const).every((side) => Math.abs(a[side] - b[side]) < 1);
