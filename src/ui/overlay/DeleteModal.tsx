import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { useTheme } from '../theme/ThemeContext';
import AppModal from './AppModal';
import { DialogActions } from './DialogActions';
import { DialogBody } from './DialogBody';
import { DialogButton } from './DialogButton';
import { DialogHeading } from './DialogHeading';

interface DeleteModalProps {
  visible: boolean;
  /** In place of the usual one. */
  title?: string;
  label: string;
  closeModal: () => void;
  /** The deletion. It hides the dialog when it has succeeded; after a failure the user can try again. */
  confirmModal: () => unknown;
  confirmDisabled?: boolean;
  confirmLoading?: boolean;
}

/** Asks before something is deleted. It goes at once when hidden, with all it held. */
export default function DeleteModal({ visible, ...props }: DeleteModalProps) {
  return visible ? <OpenDeleteModal {...props} /> : null;
}

function OpenDeleteModal({
  title,
  label,
  closeModal,
  confirmModal,
  confirmDisabled = false,
  confirmLoading = false,
}: Omit<DeleteModalProps, 'visible'>) {
  const { CONTENT } = useTheme().colors.MODAL.PRIMARY;
  const { getTranslation } = useTranslation();
  const [isDeleting, setIsDeleting] = useState(false);
  const isBusy = confirmLoading || isDeleting;

  const cancel = () => {
    if (!isBusy) closeModal();
  };
  const confirm = async () => {
    setIsDeleting(true);
    try {
      await confirmModal();
    } catch (error) {
      console.error('Delete confirmation failed:', error);
    }
    setIsDeleting(false);
  };

  return (
    <AppModal visible onRequestClose={cancel} onLeftBehind={closeModal}>
      <DialogHeading style={styles.title}>
        {title ?? getTranslation('dashboard:operation.deleteConfirm')}
      </DialogHeading>
      <DialogBody style={styles.body} contentContainerStyle={styles.bodyContent}>
        <Text style={[styles.label, { color: CONTENT }]}>{label}</Text>
      </DialogBody>
      <DialogActions>
        <DialogButton
          tone="cancel"
          label={getTranslation('global:buttons.cancel')}
          disabled={isBusy}
          disabledOpacity={0.6}
          onPress={cancel}
        />
        <DialogButton
          label={getTranslation('global:buttons.confirm')}
          disabled={confirmDisabled || isBusy}
          disabledOpacity={0.6}
          busy={isBusy}
          onPress={() => void confirm()}
        />
      </DialogActions>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 24, paddingHorizontal: 20, fontSize: 18, lineHeight: 20 },
  body: { maxHeight: 240 },
  bodyContent: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 24 },
  label: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
