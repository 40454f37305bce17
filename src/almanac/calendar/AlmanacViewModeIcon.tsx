/*
 * Draws a calendar leaf as an outline and fills it with a character if there is one, otherwise
 * with shapes: one large square for a day, six small ones for a month. The outline and shapes are
 * SVG, the character is a text laid over them.
 */
import Svg, { Path, Rect } from 'react-native-svg';
import { StyleSheet, View } from 'react-native';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import Typography from '@/ui/theme/Typography';
import type { AlmanacMode } from './useCalendarState';

interface AlmanacViewModeIconProps {
  /** What a press leads to. */
  target: AlmanacMode;
  /** The character for it, in Chinese. */
  character?: string;
  color: string;
}

/** A leaf of a calendar that shows what one gets: a month of days, or one day. */
export function AlmanacViewModeIcon({ target, character, color }: AlmanacViewModeIconProps) {
  // The squares of the month start at 7, 10.75 and 14.5 and are 2.5 wide, so they have gaps of
  // 1.25 and span 7 to 17, centred on 12 like the single square from 8.5 to 15.5.
  return (
    <View style={styles.icon}>
      <Svg width={SIZE} height={SIZE} viewBox="0 0 24 24">
        <Path
          d="M5 5h14a1.5 1.5 0 0 1 1.5 1.5v13A1.5 1.5 0 0 1 19 21H5a1.5 1.5 0 0 1-1.5-1.5v-13A1.5 1.5 0 0 1 5 5ZM8 2.5V6M16 2.5V6"
          stroke={color}
          strokeWidth={1.6}
          strokeLinecap="round"
          fill="none"
        />
        {!character && target === 'day' && <Rect x={8.5} y={10} width={7} height={7} rx={1} fill={color} />}
        {!character &&
          target === 'month' &&
          [7, 10.75, 14.5].flatMap((x) =>
            [10, 14.5].map((y) => (
              <Rect key={`${x} ${y}`} x={x} y={y} width={2.5} height={2.5} fill={color} />
            )),
          )}
      </Svg>
      {character !== undefined && (
        <Typography aria-hidden style={[styles.character, { color }]}>
          {character}
        </Typography>
      )}
    </View>
  );
}

/**
 * Must stand before `styles`, which reads it as soon as the module loads. The drawing scales with
 * it from its 24 units; the character's position and size don't.
 */
const SIZE = 26;

const styles = StyleSheet.create({
  icon: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  character: {
    position: 'absolute',
    top: 7,
    fontFamily: SERIF_BOLD,
    fontSize: 12,
    lineHeight: 15,
  },
});
