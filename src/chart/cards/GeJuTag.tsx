/*
 * Draws a small pill whose colours follow its level. The level picks a look from a table, the look
 * colours the label and the border, and 传说 swaps the flat ground for a gold gradient with a glow.
 * The same content then goes into a plain view or a pressable one, depending on whether the tag
 * has a tap of its own.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';

interface GeJuTagProps {
  /** How rare a talent is, or what a factor does to the pattern. */
  level: string;
  /**
   * Also read out as the name of the button when the tag can be tapped.
   */
  text: string;
  className?: StyleProp<ViewStyle>;
  onPress?: () => void;
  /** A part of something larger that can be tapped. */
  disableCursor?: boolean;
}

/**
 * 传说 has no fill, since its ground comes from the gradient.
 */
const LOOKS: Readonly<Record<string, { fill?: string; border: string; text: string }>> = {
  传说: { border: '#FCD34D', text: '#92400E' },
  珍品: { fill: '#F5F3FF', border: '#DDD6FE', text: '#5B21B6' },
  奇品: { fill: '#F0FDF4', border: '#BBF7D0', text: '#166534' },
  流通: { fill: '#F0F9FF', border: '#BAE6FD', text: '#0C4A6E' },
  破格: { fill: '#F8FAFC', border: '#E2E8F0', text: '#475569' },
};

export function GeJuTag({ level, text, className, onPress, disableCursor = false }: GeJuTagProps) {
  // A level outside the table gives undefined. The style lists below skip it, so the pill keeps
  // its shape and loses only the level's colours.
  const look = LOOKS[level];
  const isLegend = level === '传说';
  const label = (
    <Text style={[styles.label, look && { color: look.text }, disableCursor && styles.quiet]}>{text}</Text>
  );
  const pill = [styles.pill, look && { borderColor: look.border, backgroundColor: look.fill }];
  const content = isLegend ? (
    <LinearGradient colors={['#FDE68A', '#FBBF24']} start={LEFT} end={RIGHT} style={pill}>
      {label}
    </LinearGradient>
  ) : (
    <View style={pill}>{label}</View>
  );
  // The caller's style comes last and so wins over the wrapper and the glow.
  const wrapper = [styles.wrapper, isLegend && styles.glow, className];
  // Without a deed of its own, a tap belongs to what lies behind.
  return disableCursor || !onPress ? (
    <View style={wrapper}>{content}</View>
  ) : (
    <NativePressable accessibilityLabel={text} onPress={onPress} pressOpacity={0.7} style={wrapper}>
      {content}
    </NativePressable>
  );
}

/**
 * Gradient points are fractions of the box, so x from 0 to 1 with y fixed runs straight across at
 * whatever width the text needs.
 */
const LEFT = { x: 0, y: 0 };
const RIGHT = { x: 1, y: 0 };

const styles = StyleSheet.create({
  wrapper: { maxWidth: '100%', borderRadius: 6 },
  glow: {
    shadowColor: '#F59E0B',
    shadowOpacity: 0.5,
    shadowRadius: 10,
    shadowOffset: { width: 0, height: 0 },
    elevation: 5,
  },
  pill: {
    borderRadius: 6,
    borderWidth: 1.5,
    paddingHorizontal: 10,
    paddingVertical: 4,
    alignItems: 'center',
  },
  label: { fontSize: 12, lineHeight: 16, fontWeight: '500', textAlign: 'center' },
  quiet: { opacity: 0.7 },
});
