import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import NoScrollBarScrollView from '../paging/NoScrollBarScrollView';
import AppModal from './AppModal';
import { useAppDialogStyles } from './modalAppearance';
import ModalHeader from './ModalHeader';

interface MessageDialogProps {
  visible: boolean;
  /** The user closes the dialog; the caller hides it. */
  onVisibleChange: () => void;
  explainTitle?: ReactNode;
  /** Usually made of `MessageDialogBody` blocks. */
  explain?: ReactNode;
  compactHeader?: boolean;
}

/** Explains a term. A long explanation scrolls inside the dialog. */
export default function MessageDialog({
  visible,
  onVisibleChange,
  explainTitle,
  explain,
  compactHeader = false,
}: MessageDialogProps) {
  const { descriptionContent, scroll } = useAppDialogStyles();
  const close = () => onVisibleChange();
  return (
    <AppModal visible={visible} onRequestClose={close} contentStyle={descriptionContent}>
      <ModalHeader title={explainTitle} onClose={close} style={compactHeader && styles.compactHeader} />
      <NoScrollBarScrollView style={scroll}>{explain}</NoScrollBarScrollView>
    </AppModal>
  );
}

interface MessageDialogBodyProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

export function MessageDialogBody({ children, style }: MessageDialogBodyProps) {
  return <View style={[styles.body, style]}>{children}</View>;
}

const styles = StyleSheet.create({
  compactHeader: { minHeight: 44, paddingVertical: 0 },
  body: { marginTop: 16 },
});
