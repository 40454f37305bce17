import { useEffect, useEffectEvent, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';
import { getWuXingFromDiZhi, getWuXingFromTiangan, type WuXingName } from '@/bazi/Bazi';
import { useTranslation } from '@/i18n/useTranslation';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import type { LoginChartData } from './loginChart';
import { buildLoginChartLines } from './loginChartLines';
import { StepTitle } from './StepScene';

/** Softer than the element colours of the charts proper. */
const ELEMENT_COLORS: Readonly<Record<WuXingName, string>> = {
  木: '#6B765F',
  火: '#B8583A',
  土: '#AA7A31',
  金: '#B88638',
  水: '#31506A',
};

const PILLARS = ['year', 'month', 'day', 'time'] as const;

/** How one thing after the other rises into its place, in milliseconds and points. */
interface Procession {
  wait: number;
  stagger: number;
  duration: number;
  rise: number;
}
const PILLAR_MOTION: Procession = { wait: 140, stagger: 75, duration: 280, rise: 12 };
const LINE_MOTION: Procession = { wait: 360, stagger: 90, duration: 260, rise: 8 };
const lengthOf = ({ wait, stagger, duration }: Procession, count: number) =>
  wait + stagger * Math.max(count - 1, 0) + duration;

interface AnimatedLoginChartProps {
  data: LoginChartData;
  /** The chart appears anew whenever it becomes active. */
  active: boolean;
  reduceMotion: boolean;
  /** The pillars stand. */
  onDone: () => void;
}

export function AnimatedLoginChart({ data, active, reduceMotion, onDone }: AnimatedLoginChartProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const lines = buildLoginChartLines(data, getTranslation);

  const pillarClock = useSharedValue(0);
  const lineClock = useSharedValue(0);
  const lineCount = lines.length;
  const tellDone = useEffectEvent(() => onDone());
  useEffect(() => {
    if (!active) return undefined;
    const done = () => tellDone();
    const pillarsEnd = lengthOf(PILLAR_MOTION, PILLARS.length);
    const linesEnd = lengthOf(LINE_MOTION, lineCount);
    if (reduceMotion) {
      pillarClock.set(pillarsEnd);
      lineClock.set(linesEnd);
      done();
      return undefined;
    }
    pillarClock.set(0);
    lineClock.set(0);
    pillarClock.set(
      withTiming(pillarsEnd, { duration: pillarsEnd, easing: Easing.linear }, (isFinished) => {
        if (isFinished) scheduleOnRN(done);
      }),
    );
    lineClock.set(withTiming(linesEnd, { duration: linesEnd, easing: Easing.linear }));
    return () => {
      cancelAnimation(pillarClock);
      cancelAnimation(lineClock);
    };
  }, [active, data, lineClock, lineCount, pillarClock, reduceMotion]);

  return (
    <>
      <StepTitle>{getTranslation('onboarding:loginChartTitle')}</StepTitle>
      <View style={styles.space} />
      <View style={styles.pillars}>
        {PILLARS.map((pillar, index) => (
          <Rising key={pillar} clock={pillarClock} motion={PILLAR_MOTION} index={index} style={styles.pillar}>
            <ShrinkingText minimumFontScale={0.8} style={[styles.label, { color: PAPER_TEXT }]}>
              {getTranslation(`onboarding:pillars.${pillar}`)}
            </ShrinkingText>
            <PillarCharacters text={data.pillars[pillar]} />
          </Rising>
        ))}
      </View>
      <View style={styles.space} />
      {lines.map((line, index) => (
        <Rising key={index} clock={lineClock} motion={LINE_MOTION} index={index}>
          <Text style={[styles.line, { color: colors.TEXT.QUATERNARY }]}>{line}</Text>
        </Rising>
      ))}
    </>
  );
}

interface RisingProps {
  /** Milliseconds since the procession began. */
  clock: SharedValue<number>;
  motion: Procession;
  /** Place in the procession. */
  index: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

function Rising({ clock, motion, index, style, children }: RisingProps) {
  const { wait, stagger, duration, rise } = motion;
  const start = wait + stagger * index;
  const risingStyle = useAnimatedStyle(() => {
    const left = 1 - Math.min(Math.max((clock.get() - start) / duration, 0), 1);
    const eased = 1 - left ** 3;
    return { opacity: eased, transform: [{ translateY: rise * (1 - eased) }] };
  });
  return <Animated.View style={[style, risingStyle]}>{children}</Animated.View>;
}

/** Stem above branch, each in the colour of its element; two asterisks for a pillar that isn't known. */
function PillarCharacters({ text }: { text: string }) {
  const { colors } = useTheme();
  const [stem, branch] = text;
  if (!stem || !branch) {
    return (
      <>
        <Asterisk color={PAPER_TEXT} />
        <Asterisk color={PAPER_TEXT} />
      </>
    );
  }
  const colorOf = (element?: WuXingName) => (element ? ELEMENT_COLORS[element] : colors.TEXT.QUATERNARY);
  return (
    <>
      <Text style={[styles.character, { color: colorOf(getWuXingFromTiangan(stem)) }]}>{stem}</Text>
      <Text style={[styles.character, { color: colorOf(getWuXingFromDiZhi(branch)) }]}>{branch}</Text>
    </>
  );
}

const Asterisk = ({ color }: { color: string }) => (
  <View style={styles.asterisk}>
    <Svg width={22} height={22} viewBox="-11 -11 22 22">
      <Path
        d="M0 -9V9M-7.8 -4.5L7.8 4.5M-7.8 4.5L7.8 -4.5"
        stroke={color}
        strokeWidth={2.4}
        strokeLinecap="round"
      />
    </Svg>
  </View>
);

const CHARACTER_HEIGHT = 52;

const styles = StyleSheet.create({
  /** Room that a small screen doesn't have. */
  space: { flexGrow: 1, maxHeight: 20 },
  pillars: { flexDirection: 'row', marginBottom: 20 },
  pillar: { flex: 1, alignItems: 'center' },
  label: {
    width: '100%',
    marginBottom: 10,
    fontFamily: SERIF_REGULAR,
    fontSize: 12,
    lineHeight: 20,
    textAlign: 'center',
  },
  character: { fontFamily: SERIF_BOLD, fontSize: 40, lineHeight: CHARACTER_HEIGHT },
  asterisk: { height: CHARACTER_HEIGHT, justifyContent: 'center' },
  line: { marginBottom: 8, fontFamily: SERIF_REGULAR, fontSize: 15, lineHeight: 23 },
});
