import { useContext, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '../controls/NativePressable';
import { useTheme } from '../theme/ThemeContext';
import { DialogTitle } from './dialogTitle';
import { MODAL_METRICS } from './modalGeometry';
import { SheetHandle } from './SheetHandle';

interface ModalHeaderProps {
  /** A sheet has no close control: it is dragged away, or left by a tap beside it. */
  variant?: 'dialog' | 'sheet';
  title?: ReactNode;
  onClose?: () => void;
  closeDisabled?: boolean;
  tone?: 'default' | 'success' | 'destructive';
  style?: StyleProp<ViewStyle>;
}

export default function ModalHeader({
  variant = 'dialog',
  title,
  onClose,
  closeDisabled = false,
  tone = 'default',
  style,
}: ModalHeaderProps) {
  const titleId = useContext(DialogTitle);
  const isSheet = variant === 'sheet';
  if (isSheet && (title == null || title === '')) return null;

  const row = (
    <View style={[styles.row, style]}>
      {!isSheet && <View style={styles.side} />}
      {/* Whatever stands here names the window to screen readers. */}
      <View nativeID={title == null ? undefined : titleId} style={styles.middle}>
        <Title tone={tone}>{title}</Title>
      </View>
      {!isSheet &&
        (onClose ? (
          <CloseControl onPress={onClose} disabled={closeDisabled} />
        ) : (
          <View style={styles.side} />
        ))}
    </View>
  );
  return isSheet ? <SheetHandle>{row}</SheetHandle> : row;
}

function Title({ children, tone }: { children: ReactNode; tone: NonNullable<ModalHeaderProps['tone']> }) {
  const { STATUS, TEXT } = useTheme().colors;
  if (typeof children !== 'string' && typeof children !== 'number') return children;

  const color = { default: TEXT.PRIMARY, success: STATUS.SUCCESS, destructive: STATUS.ERROR }[tone];
  return (
    <Text accessibilityRole="header" style={[styles.title, { color }]}>
      {children}
    </Text>
  );
}

function CloseControl({ onPress, disabled }: { onPress: () => void; disabled: boolean }) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  return (
    <NativePressable
      accessibilityLabel={getTranslation('global:buttons.cancel')}
      disabled={disabled}
      disabledOpacity={0.45}
      pressOpacity={0.45}
      onPress={onPress}
      style={[styles.side, styles.close]}
    >
      <Svg width={20} height={20} viewBox="0 0 20 20">
        <Path
          d="M4.5 4.5l11 11m0-11l-11 11"
          stroke={colors.TEXT.SECONDARY}
          strokeWidth={1.6}
          strokeLinecap="round"
        />
      </Svg>
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 0,
    minHeight: 64,
    paddingVertical: 8,
  },
  side: { width: MODAL_METRICS.closeSize, minHeight: MODAL_METRICS.closeSize },
  close: { alignItems: 'center', justifyContent: 'center' },
  middle: { flex: 1, alignItems: 'center' },
  title: {
    fontSize: MODAL_METRICS.titleSize,
    lineHeight: MODAL_METRICS.titleLineHeight,
    fontWeight: '600',
    textAlign: 'center',
  },
});
