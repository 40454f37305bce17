/*
 * Lays a modal overlay with a dimmed backdrop over the app and centres a card with a turning ring
 * and the label in it. The same label names the dialog, the progress bar and the live region, so
 * screen readers and the visible text agree. It holds no timer or state of its own: it shows for
 * as long as its parent renders it.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';
import { DialogName } from '@/ui/overlay/DialogName';
import { Overlay } from '@/ui/overlay/OverlayHost';
import { useLiveText } from '@/ui/util/LiveText';

/** Covers the whole app while the picture is being made. */
export function BasicInfoShareLoading({ label }: { label: string }) {
  // These props are spread before the card's own, so the progressbar role and the label set there
  // win.
  const region = useLiveText(label);
  return (
    <Overlay modal>
      <View style={styles.backdrop}>
        <DialogName>{label}</DialogName>
        <View {...region} accessible role="progressbar" aria-busy aria-label={label} style={styles.card}>
          <Spinner />
          <Text style={styles.label}>{label}</Text>
        </View>
      </View>
    </Overlay>
  );
}

function Spinner() {
  // With reduced motion the style becomes false, which React Native ignores, and the ring stands
  // still.
  const isStill = useReducedMotion();
  return (
    <Animated.View style={!isStill && turning}>
      <Svg width={44} height={44} viewBox="0 0 44 44">
        <Circle {...ring} opacity={0.18} />
        <Circle {...ring} strokeLinecap="round" strokeDasharray="44 120" transform="rotate(-90 22 22)" />
      </Svg>
    </Animated.View>
  );
}

/**
 * The outline is 2π × 19, about 119 units long. A dash of 44 with a gap of 120 therefore draws a
 * single arc of roughly 133°; a shorter gap could let a second dash begin.
 */
const ring = { cx: 22, cy: 22, r: 19, fill: 'none', stroke: '#D69B42', strokeWidth: 2.5 };

/**
 * The end angle looks the same as the start and the speed is constant, so the rounds join without
 * a visible jump.
 */
const turning = {
  animationName: { from: { transform: [{ rotate: '0deg' }] }, to: { transform: [{ rotate: '360deg' }] } },
  animationDuration: 1200,
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
} as const;

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(30, 24, 16, 0.38)',
  },
  card: {
    width: 252,
    maxWidth: '100%',
    minHeight: 156,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    padding: 20,
    borderWidth: 1,
    borderRadius: 20,
    borderColor: '#EACB9B',
    backgroundColor: '#FFFCF6',
  },
  label: { fontSize: 15, lineHeight: 22, fontWeight: '500', textAlign: 'center', color: '#79501D' },
});
