/*
 * Asks for a friend's code in a dialog and passes it on, trimmed, to the caller. The entry lives
 * here, while the caller owns whether the dialog is visible.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { TextField } from '@/ui/controls/TextField';
import ActionConfirmModal from '@/ui/overlay/ActionConfirmModal';
import { SPACE } from '@/ui/theme/Measures';
import Typography from '@/ui/theme/Typography';

interface InviteCodeModalProps {
  visible: boolean;
  onClose: () => void;
  /** Gets the code without blanks at its ends. Whoever handles it closes the dialog. */
  onConfirm: (code: string) => void;
}

/**
 * Counts what is typed, blanks at the ends included, since trimming comes later.
 */
const LONGEST_CODE = 20;

/** Takes a friend's code. However it closes, the next opening starts empty. */
export function InviteCodeModal({ visible, onClose, onConfirm }: InviteCodeModalProps) {
  const { getTranslation: t } = useTranslation();
  const [entry, setEntry] = useState('');
  const [wasVisible, setWasVisible] = useState(visible);
  // Setting state while rendering makes React render again before anything old is shown.
  // Remembering the new value first ends this after one extra pass.
  if (visible !== wasVisible) {
    setWasVisible(visible);
    setEntry('');
  }
  const code = entry.trim();
  const confirm = () => {
    // The button is disabled without a code, but the keyboard's submit comes here as well.
    if (!code) return;
    // The dialog may stay open while the code is being checked. With the field empty, a second
    // press has nothing to send.
    setEntry('');
    onConfirm(code);
  };
  return (
    <ActionConfirmModal
      visible={visible}
      title={t('gift:inputInviteCode')}
      cancelText={t('global:buttons.cancel')}
      confirmText={t('global:buttons.confirm')}
      confirmDisabled={!code}
      onCancel={onClose}
      onConfirm={confirm}
      bodyStyle={styles.body}
    >
      <Typography variant="b2" color="SECONDARY" style={styles.text}>
        {t('gift:inputInviteCodeDescription')}
      </Typography>
      <TextField
        value={entry}
        onChangeText={setEntry}
        onSubmit={confirm}
        placeholder={t('gift:inviteCodePlaceholder')}
        autoCapitalize="characters"
        maxLength={LONGEST_CODE}
      />
    </ActionConfirmModal>
  );
}

const styles = StyleSheet.create({ body: { gap: SPACE.L }, text: { textAlign: 'center' } });
