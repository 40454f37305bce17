import { Pressable, StyleSheet, type ViewStyle } from 'react-native';
import type { Anchor } from '@/ui/overlay/popoverPlace';
import { passWheel } from './passWheel';

interface OutsideTapCatcherProps {
  /** What lies here can still be touched. Without it, nothing can. */
  except?: Anchor;
  onPress: () => void;
}

/** Unseen layers over the screen that take every tap. */
export function OutsideTapCatcher({ except, onPress }: OutsideTapCatcherProps) {
  return (except ? layersAround(except) : [StyleSheet.absoluteFill]).map((place, index) => (
    <Pressable
      key={index}
      // Those who can't see the screen leave the list by its button or the way back.
      aria-hidden
      accessible={false}
      tabIndex={-1}
      {...(except && passWheel)}
      onPress={onPress}
      style={[styles.layer, place]}
    />
  ));
}

function layersAround({ x, y, width, height }: Anchor): ViewStyle[] {
  return [
    { top: 0, left: 0, right: 0, height: Math.max(0, y) },
    { top: y + height, left: 0, right: 0, bottom: 0 },
    { top: y, height, left: 0, width: Math.max(0, x) },
    { top: y, height, left: x + width, right: 0 },
  ];
}

const styles = StyleSheet.create({ layer: { position: 'absolute', cursor: 'auto' } });
