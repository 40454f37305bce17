/*
 * Shows any content under a titled header in a wide modal, scrolling where it is too tall. It
 * keeps no state: the owner holds the visibility and must change it when asked to close.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import AppModal from '@/ui/overlay/AppModal';
import { useAppDialogStyles } from '@/ui/overlay/modalAppearance';
import ModalHeader from '@/ui/overlay/ModalHeader';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { SPACE } from '@/ui/theme/Measures';

interface DetailDialogProps {
  visible: boolean;
  title: string;
  tone?: 'success' | 'destructive';
  /**
   * Reached by three ways: the modal's own close request, a press on the backdrop and the header.
   * It must therefore not depend on which one was used.
   */
  onClose: () => void;
  children: ReactNode;
}

/** What a narrow column had no room for. */
export function DetailDialog({ visible, title, tone, onClose, children }: DetailDialogProps) {
  // The first style goes to the modal's content and the second to the scroll view within it.
  const { descriptionContent, scroll } = useAppDialogStyles();
  return (
    <AppModal
      visible={visible}
      dialogSize="wide"
      onRequestClose={onClose}
      onBackdropPress={onClose}
      contentStyle={descriptionContent}
    >
      <ModalHeader title={title} tone={tone} onClose={onClose} />
      <NoScrollBarScrollView style={scroll} contentContainerStyle={styles.content}>
        {children}
      </NoScrollBarScrollView>
    </AppModal>
  );
}

const styles = StyleSheet.create({ content: { gap: SPACE.L, paddingTop: SPACE.S } });
