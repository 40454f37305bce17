import i18n from '@/i18n/i18n';
import { showAlert } from './alertHost';

interface Question {
  title: string;
  message?: string;
  /** "Confirm", when absent. */
  confirmText?: string;
  /** "Cancel", when absent. */
  cancelText?: string;
  /** What is agreed to can't be taken back. */
  destructive?: boolean;
  /** The cancel button was pressed. The way back and a tap beside the question only close it. */
  onCancel?: () => void;
}

/**
 * Asks a question with two answers, from a screen or from anywhere else, and tells whether the user agreed. A question
 * that goes without an answer counts as "no".
 */
export function confirm({
  title,
  message = '',
  confirmText = i18n.t('global:buttons.confirm'),
  cancelText = i18n.t('global:buttons.cancel'),
  destructive = false,
  onCancel,
}: Question): Promise<boolean> {
  return new Promise((answer) => {
    showAlert({
      title,
      message,
      buttons: [
        {
          text: cancelText,
          style: 'cancel',
          onPress: () => {
            onCancel?.();
            answer(false);
          },
        },
        { text: confirmText, style: destructive ? 'destructive' : 'default', onPress: () => answer(true) },
      ],
      options: { cancelable: true, onDismiss: () => answer(false) },
      onReplaced: () => answer(false),
    });
  });
}
