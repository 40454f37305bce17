import { useContext, useEffect, useEffectEvent } from 'react';
import { StyleSheet, Text } from 'react-native';
import { routerCore } from '@/platform/routerCore';
import { useTheme } from '../theme/ThemeContext';
import type { AlertRequest } from './alertHost';
import { DialogActions } from './DialogActions';
import { DialogBody } from './DialogBody';
import { DialogButton } from './DialogButton';
import { DialogHeading } from './DialogHeading';
import { DialogTitle } from './dialogTitle';
import { ModalFrame } from './ModalFrame';

interface AlertDialogProps {
  request: AlertRequest;
  visible: boolean;
  /** `dismissed`: not by one of the buttons. */
  onClose: (dismissed: boolean) => void;
  onGone: () => void;
}

export function AlertDialog({ request, visible, onClose, onGone }: AlertDialogProps) {
  const { title, message, buttons, options } = request;
  const dismiss = () => {
    if (options.cancelable) onClose(true);
  };
  // It lies over all screens, and is left behind by none of them.
  const leave = useEffectEvent(dismiss);
  useEffect(() => (visible ? routerCore.onChange(() => leave()) : undefined), [visible]);

  return (
    <ModalFrame visible={visible} onRequestClose={dismiss} onBackdropPress={dismiss} onDismiss={onGone}>
      {(title !== '' || message !== '') && (
        <AlertTexts title={title} message={message} isProminent={options.prominentContent} />
      )}
      {buttons.length > 0 && (
        <DialogActions stacked={buttons.length > 2}>
          {buttons.map((button, index) => (
            <DialogButton
              key={index}
              label={button.text}
              tone={button.style === 'cancel' || button.style === 'destructive' ? button.style : 'confirm'}
              mayWrap={options.prominentContent}
              style={options.prominentContent && styles.roomyButton}
              // What the press begins is no longer the button's: its next alert may ask while that still runs.
              onPress={() => {
                onClose(false);
                button.onPress?.();
              }}
            />
          ))}
        </DialogActions>
      )}
    </ModalFrame>
  );
}

interface AlertTextsProps {
  title: string;
  message: string;
  isProminent?: boolean;
}

function AlertTexts({ title, message, isProminent }: AlertTextsProps) {
  const { colors } = useTheme();
  const { CONTENT } = colors.MODAL.PRIMARY;
  const titleId = useContext(DialogTitle);

  return (
    <DialogBody contentContainerStyle={isProminent ? styles.prominentTexts : styles.texts}>
      {title !== '' && (
        <DialogHeading
          style={[isProminent ? styles.prominentTitle : styles.title, message === '' && styles.titleAlone]}
        >
          {title}
        </DialogHeading>
      )}
      {message !== '' && (
        <Text
          nativeID={title === '' ? titleId : undefined}
          style={[
            styles.message,
            { color: CONTENT },
            isProminent && { lineHeight: 22, color: colors.TEXT.SECONDARY },
          ]}
        >
          {message}
        </Text>
      )}
    </DialogBody>
  );
}

const styles = StyleSheet.create({
  texts: { paddingHorizontal: 20, paddingVertical: 24, gap: 8 },
  prominentTexts: { paddingHorizontal: 24, paddingVertical: 28, gap: 12 },
  title: { fontSize: 17, lineHeight: 22 },
  prominentTitle: { fontSize: 18, lineHeight: 26 },
  titleAlone: { marginBottom: 20 },
  message: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  roomyButton: { paddingVertical: 12 },
});
