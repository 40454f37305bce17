import Feather from '@expo/vector-icons/Feather';
import { StyleSheet } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

interface SettingsRowProps {
  label: string;
  onPress: () => void;
  /** What it began still runs. */
  busy?: boolean;
}

/** A line of a settings screen, which leads somewhere or does something. */
export function SettingsRow({ label, onPress, busy = false }: SettingsRowProps) {
  const { colors } = useTheme();
  return (
    <NativePressable
      accessibilityLabel={label}
      accessibilityState={{ busy }}
      disabled={busy}
      onPress={onPress}
      pressScale={1}
      style={[
        styles.row,
        { backgroundColor: colors.BACKGROUND.PRIMARY, borderBottomColor: colors.BORDER.LIGHT },
      ]}
    >
      <Typography variant="b1" style={[styles.label, { color: colors.TEXT.MENU_LABEL }]}>
        {label}
      </Typography>
      {busy ? (
        <LoadingIndicator isLoading size={20} />
      ) : (
        <Feather aria-hidden name="chevron-right" size={20} color={colors.TEXT.TERTIARY} />
      )}
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  label: { flex: 1 },
});
