import type { ReactNode } from 'react';
import {
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import AppModal, { APP_MODAL, type AppModalProps } from './AppModal';
import { DialogActions } from './DialogActions';
import { DialogBody } from './DialogBody';
import { DialogButton } from './DialogButton';
import { DialogHeading } from './DialogHeading';

interface ActionConfirmModalProps extends Pick<
  AppModalProps,
  'visible' | 'statusBarTranslucent' | 'dialogSize'
> {
  title?: string;
  children?: ReactNode;
  /** Either action may return a pending operation: its button stays locked until that has settled. */
  onCancel?: () => unknown;
  onConfirm?: () => unknown;
  cancelText: string;
  confirmText: string;
  cancelDisabled?: boolean;
  confirmDisabled?: boolean;
  confirmLoading?: boolean;
  /** The way back, `onCancel` when absent. */
  onRequestClose?: () => unknown;
  contentStyle?: StyleProp<ViewStyle>;
  bodyScrollStyle?: StyleProp<ViewStyle>;
  bodyScrollContentStyle?: StyleProp<ViewStyle>;
  bodyStyle?: StyleProp<ViewStyle>;
  actionsStyle?: StyleProp<ViewStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  cancelTextStyle?: StyleProp<TextStyle>;
  confirmTextStyle?: StyleProp<TextStyle>;
}

/** Up to this window width the buttons stand under each other and scroll with the text. */
const NARROW_WIDTH = 340;

/** Cancel or confirm, with any body. The caller hides it. */
export default function ActionConfirmModal({
  visible,
  statusBarTranslucent = false,
  dialogSize,
  title,
  children,
  onCancel,
  onConfirm,
  cancelText,
  confirmText,
  cancelDisabled = false,
  confirmDisabled = false,
  confirmLoading = false,
  onRequestClose = onCancel,
  ...styleOverrides
}: ActionConfirmModalProps) {
  const { width } = useWindowDimensions();
  const isNarrow = width <= NARROW_WIDTH;
  const { contentStyle, bodyScrollStyle, bodyScrollContentStyle, bodyStyle, titleStyle } = styleOverrides;
  const buttonStyle = [styles.button, styleOverrides.buttonStyle];

  const texts = (
    <>
      {title ? <DialogHeading style={[styles.title, titleStyle]}>{title}</DialogHeading> : null}
      {children ? <View style={[styles.body, bodyStyle]}>{children}</View> : null}
    </>
  );
  const actions = (
    <DialogActions stacked={isNarrow} style={[styles.actions, styleOverrides.actionsStyle]}>
      <DialogButton
        tone="cancel"
        label={cancelText}
        mayWrap
        disabled={cancelDisabled}
        disabledOpacity={0.45}
        onPress={() => onCancel?.()}
        style={buttonStyle}
        textStyle={styleOverrides.cancelTextStyle}
      />
      <DialogButton
        label={confirmText}
        mayWrap
        disabled={confirmDisabled || confirmLoading}
        busy={confirmLoading}
        onPress={() => onConfirm?.()}
        style={buttonStyle}
        textStyle={styleOverrides.confirmTextStyle}
      />
    </DialogActions>
  );

  return (
    <AppModal
      visible={visible}
      statusBarTranslucent={statusBarTranslucent}
      dialogSize={dialogSize}
      onRequestClose={() => void onRequestClose?.()}
      contentStyle={contentStyle}
    >
      {(isNarrow || title || children) && (
        <DialogBody
          keyboardShouldPersistTaps="handled"
          style={bodyScrollStyle}
          contentContainerStyle={bodyScrollContentStyle}
        >
          {texts}
          {isNarrow && actions}
        </DialogBody>
      )}
      {!isNarrow && actions}
    </AppModal>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 24, paddingHorizontal: 16, fontSize: 16, lineHeight: 20 },
  body: { paddingVertical: 24, paddingHorizontal: 16 },
  actions: {
    borderBottomLeftRadius: APP_MODAL.dialogBorderRadius,
    borderBottomRightRadius: APP_MODAL.dialogBorderRadius,
    overflow: 'hidden',
  },
  button: { minHeight: 52, paddingVertical: 8 },
});
