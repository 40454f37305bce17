import { createContext } from 'react';
import { useWindowDimensions } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import { cancelAnimation, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { swipeCloses, swipeOffset, type SwipeDirection } from './drawerGeometry';
import type { DrawerMotion, PanelManner } from './useDrawerMotion';

interface SwipeTarget {
  manner: PanelManner;
  motion: DrawerMotion;
  panelHeight: SharedValue<number>;
  isEnabled: boolean;
}

/** From how far on a movement is a swipe, and in which direction. */
const START = 8;
/** How much of its height a sheet may be pulled down and still come back. */
const SHEET_SHARE = 0.28;

/** The ways to swipe a bottom panel away: by what lies at its top, by its content, from a strip along either side. */
export function useDrawerSwipes({ manner, motion, panelHeight, isEnabled }: SwipeTarget) {
  const { width, height } = useWindowDimensions();
  const { pulled, swipeAway, swipeBack } = motion;
  const grabbedAt = useSharedValue(0);
  /** How far the content is scrolled: it can be swiped only at its top. */
  const scrolled = useSharedValue(0);
  const share = manner === 'sheet' ? SHEET_SHARE : undefined;

  const swipe = (direction: SwipeDirection) =>
    Gesture.Pan()
      .enabled(isEnabled)
      .onStart(() => {
        cancelAnimation(pulled);
        grabbedAt.set(pulled.get());
      })
      .onUpdate((event) => {
        const window = { width, height };
        pulled.set(swipeOffset({ direction, ...event }, panelHeight.get(), window, grabbedAt.get()));
      })
      .onEnd((event, wasReleased) => {
        if (wasReleased && swipeCloses({ direction, ...event }, pulled.get(), panelHeight.get(), share)) {
          scheduleOnRN(swipeAway);
        } else {
          swipeBack();
        }
      });

  return {
    scrolled,
    // A new one each time: a gesture belongs to one view.
    byHandle: () => swipe('down').activeOffsetY(START).failOffsetX([-12, 12]),
    byContent: () =>
      swipe('down')
        .activeOffsetY(START)
        .failOffsetY(-1)
        .failOffsetX([-START, START])
        .onTouchesDown((_, touch) => {
          'worklet';
          if (scrolled.get() > 0) touch.fail();
        }),
    byStrip: () => swipe('sideways').activeOffsetX([-START, START]).failOffsetY([-START, START]),
  };
}

export type DrawerSwipes = ReturnType<typeof useDrawerSwipes>;

/** For what stands in a panel. None where it can't be swiped. */
export const PanelSwipes = createContext<DrawerSwipes | null>(null);
