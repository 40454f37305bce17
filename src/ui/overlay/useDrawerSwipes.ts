import { useWindowDimensions } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import { cancelAnimation, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { swipeCloses, swipeOffset, type SwipeDirection } from './drawerGeometry';

interface SwipeTarget {
  isEnabled: boolean;
  pulled: SharedValue<number>;
  maxHeight: SharedValue<number>;
  /** How far the content is scrolled: it can be swiped only at its top. */
  scrolled: SharedValue<number>;
  swipeAway: () => void;
  swipeBack: () => void;
}

/** From how far on a movement is a swipe, and in which direction. */
const START = 8;

/** The three ways to swipe a bottom panel away: by its header, by its content, from a strip along either side. */
export function useDrawerSwipes({
  isEnabled,
  pulled,
  maxHeight,
  scrolled,
  swipeAway,
  swipeBack,
}: SwipeTarget) {
  const { width, height } = useWindowDimensions();

  const swipe = (direction: SwipeDirection) =>
    Gesture.Pan()
      .enabled(isEnabled)
      .onStart(() => cancelAnimation(pulled))
      .onUpdate((event) => {
        pulled.set(swipeOffset({ direction, ...event }, maxHeight.get(), { width, height }));
      })
      .onEnd((event, wasReleased) => {
        if (wasReleased && swipeCloses({ direction, ...event }, pulled.get(), maxHeight.get())) {
          scheduleOnRN(swipeAway);
        } else {
          swipeBack();
        }
      });

  return {
    header: swipe('down').activeOffsetY([-START, START]).failOffsetX([-START, START]),
    content: swipe('down')
      .activeOffsetY(START)
      .failOffsetY(-1)
      .failOffsetX([-START, START])
      .onTouchesDown((_, touch) => {
        'worklet';
        if (scrolled.get() > 0) touch.fail();
      }),
    leftStrip: swipe('sideways').activeOffsetX([-START, START]).failOffsetY([-START, START]),
    rightStrip: swipe('sideways').activeOffsetX([-START, START]).failOffsetY([-START, START]),
  };
}
