/*
 * Shows a pill with the name of one chart, which leads to its dashboard when pressed. The user's
 * complete choice goes before the chart that the conversation carries, and with neither nothing is
 * drawn. Only a choice gets the prefix with the compass, whose press clears it. The panel holds no
 * state, so a press changes it only once the parent passes new props.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Compass from 'lucide-react-native/icons/compass';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import { isFocusSet, type BaziFocus } from './BaziFocus';

interface BaziFocusPanelProps {
  /** The chart that the conversation carries by itself. It can't be cleared. */
  defaultBazi?: BaziFocus | null;
  /** The user's own choice; may be empty. */
  baziFocus?: Partial<BaziFocus> | null;
  /**
   * Without it the name still shows but can't be pressed.
   */
  onGoDashboard?: () => void;
  clearFocus: () => void;
}

/** Names the chart that the conversation is about, and leads to it. */
export function BaziFocusPanel({ defaultBazi, baziFocus, onGoDashboard, clearFocus }: BaziFocusPanelProps) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  // A choice that lacks its name record or birth date counts as none, so the default chart shows
  // in its place.
  const chosen = isFocusSet(baziFocus) ? baziFocus : null;
  const shown = chosen ?? defaultBazi;
  // Stands after the hooks, which have to run in every render whether or not there is a chart.
  if (!shown) return null;
  const color = { color: TEXT.BLUR };
  return (
    <View style={[styles.pill, { borderColor: BORDER.PRIMARY, backgroundColor: BACKGROUND.QUATERNARY }]}>
      {chosen && (
        <NativePressable hitSlop={8} onPress={clearFocus} style={[styles.part, styles.prefix]}>
          <Compass size={14} color={TEXT.BLUR} />
          <Text style={[styles.text, color]}>{`${getTranslation('global:focus')}：`}</Text>
        </NativePressable>
      )}
      <NativePressable
        disabled={!onGoDashboard}
        disabledOpacity={null}
        pressOpacity={0.7}
        onPress={onGoDashboard}
        style={[styles.part, styles.title, !chosen && styles.alone]}
      >
        <Text numberOfLines={1} style={[styles.text, styles.name, color]}>
          {getTranslation('agent:baziTitle', { content: shown.profileIdName.name })}
        </Text>
        <ChevronRight size={14} color={TEXT.BLUR} />
      </NativePressable>
    </View>
  );
}

/**
 * The title and its name may both shrink, so a long name is cut to one line and the chevron keeps
 * its place. The left padding of 12 comes from the prefix, or from `alone` when there is no
 * prefix.
 */
const styles = StyleSheet.create({
  pill: {
    alignSelf: 'center',
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderRadius: 16,
  },
  part: { flexDirection: 'row', alignItems: 'center', paddingVertical: 5 },
  prefix: { gap: 2, paddingLeft: 12 },
  title: { flexShrink: 1, paddingRight: 12 },
  alone: { paddingLeft: 12 },
  name: { flexShrink: 1 },
  text: { fontSize: 12, lineHeight: 18 },
});
