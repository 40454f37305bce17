import { useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { createTapTracker, DEFAULT_SLOP, type TouchPoint } from './tapTracker';

/**
 * Press props for a platform pressable inside scrolling content: the finger that starts a scroll
 * does not also press what it started on.
 */
export function useTapOnlyPress(onTap: () => void, slop = DEFAULT_SLOP) {
  const [tracker] = useState(() => createTapTracker(slop));
  // The press stays active a little longer than it counts as a tap.
  const margin = slop + 6;
  return {
    onPressIn: (event: GestureResponderEvent) => tracker.begin(pagePoint(event)),
    onTouchMove: (event: GestureResponderEvent) => tracker.move(pagePoint(event)),
    // Longer presses report their end before the press itself, so the verdict has to outlive the touch.
    onPressOut: () => tracker.end(),
    onPress: () => {
      if (!tracker.hasMoved()) onTap();
    },
    pressRetentionOffset: { top: margin, right: margin, bottom: margin, left: margin },
  };
}

/**
 * Touch handlers for a container around scrolling content, which report taps without taking the touch from
 * what is inside. Call `markTouchMoved` when a scroll drag begins.
 */
export function useTapOnlyTouch(onTap: () => void, slop = DEFAULT_SLOP) {
  const [tracker] = useState(() => createTapTracker(slop));
  const handlers = {
    onTouchStart: (event: GestureResponderEvent) => tracker.begin(pagePoint(event)),
    onTouchMove: (event: GestureResponderEvent) => tracker.move(pagePoint(event)),
    onTouchEnd: () => {
      const isTap = tracker.isTouching() && !tracker.hasMoved();
      tracker.end();
      if (isTap) onTap();
    },
    onTouchCancel: () => tracker.end(),
  };
  return { handlers, markTouchMoved: tracker.markMoved };
}

/** Phones put the page position on the event itself, browsers on its touches. */
function pagePoint({ nativeEvent }: GestureResponderEvent): TouchPoint {
  const { pageX, pageY } = nativeEvent.changedTouches?.[0] ?? nativeEvent;
  return { x: pageX, y: pageY };
}
