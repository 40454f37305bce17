import { ActivityIndicator, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { useTheme } from '../theme/ThemeContext';
import LoadingIndicator from './LoadingIndicator';

interface ContainedLoaderProps {
  isLoading: boolean;
  overlayColor?: string;
  size?: 'large' | 'small' | number;
  style?: StyleProp<ViewStyle>;
  /** The app's own ring in place of the platform's. */
  useCustomIndicator?: boolean;
}

/** Covers the view that contains it while that view loads. */
export default function ContainedLoader({
  isLoading,
  overlayColor = 'transparent',
  size = 'large',
  style,
  useCustomIndicator = false,
}: ContainedLoaderProps) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  if (!isLoading) return null;
  return (
    <View style={[StyleSheet.absoluteFill, styles.overlay, { backgroundColor: overlayColor }, style]}>
      {useCustomIndicator ? (
        <LoadingIndicator isLoading size={typeof size === 'number' ? size : size === 'large' ? 40 : 24} />
      ) : (
        <ActivityIndicator
          aria-label={getTranslation('global:loading')}
          color={colors.ICON.PRIMARY}
          size={typeof size === 'number' ? 'large' : size}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { alignItems: 'center', justifyContent: 'center', zIndex: 1 },
});
