/*
 * Draws the top row of the asset detail view: a back control on the left and up to two icon
 * buttons on the right, one for saving and one for sharing. A button appears only when the caller
 * passes its action object, and both go through one local helper, so they treat busy, disabled and
 * faded alike. The row keeps no state of its own.
 */
import Download from 'lucide-react-native/icons/download';
import Share from 'lucide-react-native/icons/share';
import type { ReactElement } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { Lookup } from '@/i18n/textLookup';
import GoBack from '@/ui/controls/GoBack';
import NativePressable from '@/ui/controls/NativePressable';
import type { ThemeColors } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';

interface HeaderAction {
  isBusy: boolean;
  isDisabled: boolean;
  /**
   * Without it a disabled button keeps its full opacity although it takes no presses; with it the
   * button drops to 0.4.
   */
  isFaded?: boolean;
  onPress: () => void;
}

interface AssetDetailHeaderProps {
  colors: ThemeColors;
  getTranslation: Lookup;
  onBack: () => void;
  download?: HeaderAction;
  share?: HeaderAction;
}

export function AssetDetailHeader({
  colors,
  getTranslation: t,
  onBack,
  download,
  share,
}: AssetDetailHeaderProps) {
  const color = colors.TEXT.PRIMARY;
  // Being busy blocks presses by itself, so a caller need not also set `isDisabled` while work
  // runs. The spinner replaces the icon inside a fixed box of 32 points, so the row does not
  // shift. `hitSlop` adds 8 points on each side, which makes the touch area 48 wide.
  const button = (
    label: string,
    icon: ReactElement,
    { isBusy, isDisabled, isFaded, onPress }: HeaderAction,
  ) => (
    <NativePressable
      accessibilityLabel={label}
      accessibilityState={{ busy: isBusy }}
      disabled={isDisabled || isBusy}
      disabledOpacity={isFaded ? 0.4 : 1}
      hitSlop={8}
      onPress={onPress}
      style={styles.button}
    >
      {isBusy ? <ActivityIndicator size="small" color={color} /> : icon}
    </NativePressable>
  );
  return (
    <View style={styles.row}>
      <GoBack backHandle={onBack} />
      <View style={styles.actions}>
        {download && button(t('dashboard:tool.save'), <Download size={22} color={color} />, download)}
        {share && button(t('agent:share'), <Share size={22} color={color} />, share)}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: SPACE.M,
  },
  actions: { flexDirection: 'row', gap: SPACE.L },
  button: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
});
