import CircleAlert from 'lucide-react-native/icons/circle-alert';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { Asset } from '../types';

interface AssetStatusIconProps extends Pick<Asset, 'status'> {
  size?: number;
}

/** Turns while an asset is being made; else it says that something is wrong. The words stand beside it. */
export function AssetStatusIcon({ status, size = 24 }: AssetStatusIconProps) {
  const { BUTTON, STATUS } = useTheme().colors;
  return (
    <View aria-hidden style={[styles.box, { width: size, height: size }]}>
      {status === 'PROCESSING' ? (
        <ActivityIndicator size={size >= 32 ? 'large' : 'small'} color={BUTTON.PRIMARY.BACKGROUND} />
      ) : (
        <CircleAlert size={size} strokeWidth={1.8} color={STATUS.ERROR} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ box: { flexShrink: 0, alignItems: 'center', justifyContent: 'center' } });
