import { useState } from 'react';
import { useTranslation } from '@/i18n/useTranslation';
import { TextField } from '../controls/TextField';
import ActionConfirmModal from './ActionConfirmModal';
import ToastManager from './ToastManager';

/** The dialog must have gone, or it would cover the message. */
const COMPLAINT_DELAY_MS = 200;

interface NameDialogProps {
  title: string;
  /** Stands in the empty field, and is said to whoever confirms it. */
  placeholder: string;
  name: string;
  maxLength: number;
  onClose: () => void;
  /** Gets a new name without blanks at its ends. Answers what to complain of, if anything. */
  onRename: (name: string) => Promise<string | undefined>;
}

/** Gives a thing another name. Mounted for one thing at a time. */
export function NameDialog({ title, placeholder, name, maxLength, onClose, onRename }: NameDialogProps) {
  const { getTranslation: t } = useTranslation();
  const [text, setText] = useState(name);
  const [isRenaming, setIsRenaming] = useState(false);

  const rename = async () => {
    const newName = text.trim();
    if (isRenaming) return;
    if (!newName) return ToastManager.show(placeholder);
    if (newName === name) return onClose();
    setIsRenaming(true);
    const complaint = await onRename(newName);
    if (complaint) setTimeout(() => ToastManager.show(complaint), COMPLAINT_DELAY_MS);
    onClose();
  };
  const cancel = () => {
    if (!isRenaming) onClose();
  };

  return (
    <ActionConfirmModal
      visible
      title={title}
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
        placeholder={placeholder}
        maxLength={maxLength}
        autoFocus
        onSubmit={() => void rename()}
      />
    </ActionConfirmModal>
  );
}
