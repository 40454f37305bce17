import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { AppImage } from '@/ui/media/AppImage';
import { DANGER, PAPER } from '@/ui/theme/Colors';
import { LANGUAGE_SELECTION_ICONS } from '@/ui/theme/Images';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import NativePressable from './NativePressable';
import { Switch } from './Switch';

/** Rows from edge to edge. */
export const SettingsList = (view: ViewProps) => <View {...view} style={styles.list} />;

/** Before rows that belong together. */
export function SettingsSpacer() {
  const { colors } = useTheme();
  return <View style={[styles.spacer, { backgroundColor: colors.BACKGROUND.MENU_SPACER }]} />;
}

/** Rows that belong together, on one card. */
export function SettingsCard({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View style={[styles.card, { backgroundColor: colors.BACKGROUND.CARD }]}>
      <View style={styles.rows}>{children}</View>
    </View>
  );
}

/** Each row has a line above it. That of the first one is cut off. */
function Line() {
  const { colors } = useTheme();
  return <View style={[styles.line, { backgroundColor: colors.BORDER.LIGHT }]} />;
}

interface Face {
  title: string;
  /** Before the title, 24 wide. */
  icon?: ReactNode;
}

interface SettingsRowProps extends Face {
  onPress: () => void;
  /** How the setting stands. */
  value?: string;
  /** Something new waits behind the row. */
  hasDot?: boolean;
  /** Takes the place of the chevron. */
  right?: ReactNode;
  /** What it began still runs. */
  busy?: boolean;
  /** It takes something away for good. */
  isDangerous?: boolean;
}

/** A line of a settings screen, which leads somewhere or does something. */
export function SettingsRow({
  title,
  icon,
  onPress,
  value,
  hasDot = false,
  right,
  busy = false,
  isDangerous = false,
}: SettingsRowProps) {
  return (
    <NativePressable
      accessibilityLabel={value ? `${title}, ${value}` : title}
      accessibilityState={{ busy }}
      disabled={busy}
      onPress={onPress}
      pressScale={1}
      style={styles.row}
    >
      <Line />
      {icon && <View style={styles.icon}>{icon}</View>}
      <View style={styles.name}>
        <Typography
          variant="b1"
          color={isDangerous ? DANGER : 'MENU_LABEL'}
          numberOfLines={1}
          style={styles.text}
        >
          {title}
        </Typography>
        {hasDot && <View style={styles.dot} />}
      </View>
      {value !== undefined && (
        <Typography variant="b2" color="MENU_VALUE" numberOfLines={1} style={styles.text}>
          {value}
        </Typography>
      )}
      {busy ? (
        <LoadingIndicator isLoading size={20} />
      ) : (
        (right ?? <ChevronRight size={16} color="#AEAEAE" />)
      )}
    </NativePressable>
  );
}

interface SettingsChoiceProps extends Omit<ComponentProps<typeof Typography>, 'children' | 'style'> {
  title: string;
  isSelected: boolean;
  onPress: () => void;
}

/** One of several choices. They stand in a view of the role "radiogroup", which has a name. */
export function SettingsChoice({ title, isSelected, onPress, ...text }: SettingsChoiceProps) {
  return (
    <NativePressable
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
      onPress={onPress}
      pressScale={1}
      style={styles.row}
    >
      <Line />
      <Typography variant="b1" color="MENU_LABEL" {...text} style={styles.title}>
        {title}
      </Typography>
      <ChoiceMark isSelected={isSelected} />
    </NativePressable>
  );
}

export const ChoiceMark = ({ isSelected }: { isSelected: boolean }) => (
  <AppImage
    aria-hidden
    source={LANGUAGE_SELECTION_ICONS[isSelected ? 'SELECTED' : 'UNSELECTED']}
    style={styles.mark}
  />
);

interface SettingsSwitchProps extends Face {
  /** For screen readers, where the title only tells the state. */
  name?: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
  disabled?: boolean;
}

/** A line that is on or off. */
export const SettingsSwitch = ({ title, name = title, icon, ...state }: SettingsSwitchProps) => (
  <View style={styles.row}>
    <Line />
    {icon && <View style={styles.icon}>{icon}</View>}
    <Typography aria-hidden variant="b1" color="MENU_LABEL" style={styles.title}>
      {title}
    </Typography>
    <Switch accessibilityLabel={name} {...state} />
  </View>
);

const styles = StyleSheet.create({
  // Over the free space at the screen's sides, and over what is painted on its ground.
  list: { marginHorizontal: -SPACE.L, overflow: 'hidden', backgroundColor: PAPER },
  spacer: { height: SPACE.S },
  card: { borderRadius: RADIUS.BOX, boxShadow: SHADOW.LOW },
  // The shadow has to lie outside of what is cut off.
  rows: { borderRadius: RADIUS.BOX, overflow: 'hidden' },
  line: {
    position: 'absolute',
    top: 0,
    left: SPACE.L,
    right: SPACE.L,
    height: StyleSheet.hairlineWidth,
  },
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.M,
    paddingHorizontal: SPACE.L,
    paddingVertical: SPACE.M,
    marginTop: -StyleSheet.hairlineWidth,
    // Rounds the browser's focus mark, which stands inside: the next row would cover it.
    borderRadius: RADIUS.BOX,
    outlineOffset: -2,
  },
  icon: { width: 24, alignItems: 'center' },
  title: { flex: 1 },
  name: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flexShrink: 1 },
  dot: { width: 7, height: 7, borderRadius: 3.5, backgroundColor: '#FF3B30' },
  mark: { width: 20, height: 20 },
});
