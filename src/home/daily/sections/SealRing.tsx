/*
 * Draws a round seal edge in a single colour: a faint disc, two open strokes of unequal width, two
 * broken circles and four short ticks. All shapes are set in a box of 64 units that scales to
 * `size`, stroke widths included. The ring takes no room in its parent's layout and lies behind
 * siblings rendered after it.
 */
import { StyleSheet } from 'react-native';
import Svg, { Circle, G, Path } from 'react-native-svg';

/** A seal's edge, as a dry brush leaves it. Decoration alone. */
export const SealRing = ({ color, size }: { color: string; size: number }) => (
  <Svg aria-hidden viewBox="0 0 64 64" width={size} height={size} style={styles.ring}>
    <Circle cx={32} cy={32} r={23.5} fill={color} fillOpacity={0.045} />
    <G fill="none" stroke={color} strokeLinecap="round">
      <Path d="M 33 3.4 C 49 3.8 60.4 16 60.6 31.6 C 60.8 47.4 49.4 60 33.6 60.6" strokeWidth={1.8} />
      <Path d="M 29 60.4 C 14.6 59 3.6 47 3.4 32 C 3.2 17.4 13.4 5.6 27.6 3.6" strokeWidth={1.3} />
      <Circle
        cx={32}
        cy={32}
        r={26.5}
        strokeWidth={0.9}
        strokeOpacity={0.6}
        strokeDasharray="34 5 12 4 52 6"
        transform="rotate(-18 32 32)"
      />
      <Circle
        cx={32}
        cy={32}
        r={21.5}
        strokeWidth={0.6}
        strokeOpacity={0.4}
        strokeDasharray="18 7 40 5"
        transform="rotate(28 32 32)"
      />
      <Path d="M 32 6.6 V 9 M 57.4 32 H 55 M 32 57.4 V 55 M 6.6 32 H 9" strokeWidth={1} strokeOpacity={0.7} />
    </G>
  </Svg>
);

/**
 * Absolute placing keeps the ring from pushing the name aside, and the parent's padding does not
 * shift it.
 */
const styles = StyleSheet.create({ ring: { position: 'absolute', top: 0, left: 0 } });
