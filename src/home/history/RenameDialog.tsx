/*
 * Asks for a new title of one conversation and hands it to the history to store. Confirming and
 * submitting the field both run the same function, which either stops early or waits for the
 * history, then reports the result in a toast and closes. While it waits, isRenaming blocks a
 * second run and the cancelling.
 */
import { useState } from 'react';
import { logFailure } from '@/core/logs/logFailure';
import { recordOf } from '@/core/util/json';
import { useTranslation } from '@/i18n/useTranslation';
import { TextField } from '@/ui/controls/TextField';
import ActionConfirmModal from '@/ui/overlay/ActionConfirmModal';
import ToastManager from '@/ui/overlay/ToastManager';
import type { ChatHistory } from './ChatHistory';
import type { ChatHistoryRow } from './chatHistoryRows';

const LONGEST_TITLE = 60;
/** The dialog must have gone, or it would cover the message. */
const COMPLAINT_DELAY_MS = 200;

interface RenameDialogProps {
  history: ChatHistory;
  row: ChatHistoryRow;
  onClose: () => void;
}

/** Mounted for one conversation at a time. */
export function RenameDialog({ history, row, onClose }: RenameDialogProps) {
  const { getTranslation: t } = useTranslation();
  // The title is read once, at mounting. Another row needs a new mount, or the field would keep
  // the earlier text.
  const [text, setText] = useState(row.threadTitle);
  const [isRenaming, setIsRenaming] = useState(false);

  const rename = async () => {
    const title = text.trim();
    // The field can still submit while the confirm button shows its loading state, so the check
    // has to be here too.
    if (isRenaming) return;
    // A title of spaces alone is trimmed to nothing; the dialog then stays open for another try.
    if (!title) return ToastManager.show(t('agent:enterThreadTitle'));
    // An unchanged title closes the dialog without a request or a toast.
    if (title === row.threadTitle) return onClose();
    setIsRenaming(true);
    try {
      await history.rename(row, title);
      ToastManager.show(t('agent:renameThreadSuccess'));
    } catch (error) {
      logFailure('Failed to rename a conversation:', error);
      const { code, data } = recordOf(error);
      // The code may sit on the error itself or in its data, as a number or as text: 409 and "409"
      // both count, and a missing one becomes NaN, which equals nothing.
      const isBusy = [code, recordOf(data).code].some((one) => Number(one) === 409);
      const complaint = t(isBusy ? 'agent:threadBusy' : 'agent:renameThreadFailed');
      setTimeout(() => ToastManager.show(complaint), COMPLAINT_DELAY_MS);
    }
    // Reached after success and failure alike. The complaint is already translated by then, so its
    // timer needs nothing from the closed dialog.
    onClose();
  };
  const cancel = () => {
    if (!isRenaming) onClose();
  };

  return (
    <ActionConfirmModal
      visible
      title={t('agent:renameThreadTitle')}
      cancelText={t('global:buttons.cancel')}
      confirmText={t('global:buttons.confirm')}
      cancelDisabled={isRenaming}
      confirmLoading={isRenaming}
      onCancel={cancel}
      onConfirm={rename}
    >
      <TextField
        value={text}
        onChangeText={setText}
        placeholder={t('agent:enterThreadTitle')}
        maxLength={LONGEST_TITLE}
        autoFocus
        onSubmit={() => void rename()}
      />
    </ActionConfirmModal>
  );
}
