/*
 * Places the attach button, the field and one action button in a row. The last is either stop or
 * send, and both pass their presses through one shared lock. For somebody not signed in, a layer
 * over the whole row turns a press into a request to log in.
 */
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import Plus from 'lucide-react-native/icons/plus';
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { usePressLock } from '@/ui/controls/usePressLock';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { AgentChatBottomProps } from './composerProps';
import { keepsFocus } from './fieldManner';

/**
 * The row keeps no state of the message: what is open, disabled or being submitted is decided by
 * the composer.
 */
interface InputRowProps extends Pick<
  AgentChatBottomProps,
  | 'attachButtonRef'
  | 'isEditingMessage'
  | 'editingMessageSubmitting'
  | 'showStopButton'
  | 'stopButtonEnabled'
  | 'isAuthenticated'
  | 'onStop'
  | 'onRequestLogin'
> {
  /** The field. */
  children: ReactNode;
  isMenuOpen: boolean;
  isAttachDisabled: boolean;
  isSendDisabled: boolean;
  onAttach: () => void;
  onSend: () => void;
}

/** The field between its two buttons, which stay at its last line. */
export function InputRow({ children, attachButtonRef, isAttachDisabled, ...props }: InputRowProps) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  // Both are wrapped in the lock below. They are passed on after the spread props, so the wrapped
  // versions replace the plain ones that the spread also carries.
  const { isEditingMessage, onSend, onStop } = props;
  // The stop takes the place of the other: a double tap must not send a question and stop its reply.
  const presses = usePressLock();
  // The attach button sits in a plain view because the ref needs a native view behind it;
  // `collapsable={false}` keeps Android from optimising that view away. The login layer has to
  // come last: drawn on top, it catches presses meant for the field or the buttons.
  return (
    <View style={styles.row}>
      <View ref={attachButtonRef} collapsable={false}>
        <NativePressable
          accessibilityLabel={getTranslation('chat:composer.attach')}
          accessibilityState={{ expanded: props.isMenuOpen }}
          disabled={isAttachDisabled}
          disabledOpacity={isEditingMessage ? null : 0.45}
          hitSlop={4}
          onPress={props.onAttach}
          style={[styles.button, { backgroundColor: colors.BACKGROUND.OCTONARY }]}
        >
          <Plus size={20} color={colors.TEXT.QUATERNARY} />
        </NativePressable>
      </View>
      {children}
      {props.showStopButton ? (
        <StopButton {...props} onStop={() => presses.press(onStop)} />
      ) : (
        <SendButton {...props} onSend={() => presses.press(onSend, 0)} />
      )}
      {!props.isAuthenticated && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={getTranslation('agent:agentchat.loginTip')}
          onPress={props.onRequestLogin}
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  );
}

/**
 * Stays in place but disabled while stopping isn't possible, so the send button doesn't come back
 * as long as the screen asks for a stop button.
 */
function StopButton({ stopButtonEnabled, onStop }: Pick<InputRowProps, 'stopButtonEnabled' | 'onStop'>) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  return (
    <NativePressable
      accessibilityLabel={getTranslation('chat:composer.stop')}
      disabled={!stopButtonEnabled}
      hitSlop={4}
      onPress={onStop}
      style={[styles.button, { backgroundColor: colors.TEXT.QUATERNARY }]}
    >
      <View style={styles.square} />
    </NativePressable>
  );
}

type SendButtonProps = Pick<InputRowProps, 'editingMessageSubmitting' | 'isSendDisabled' | 'onSend'>;

/**
 * On the web, `keepsFocus` stops the mouse press from taking focus from the field, so one can send
 * and go on typing. While an edit is submitted the arrow gives way to a spinner, and the same
 * state also turns sending off.
 */
function SendButton({ editingMessageSubmitting, isSendDisabled, onSend }: SendButtonProps) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  return (
    <NativePressable
      {...keepsFocus}
      accessibilityLabel={getTranslation('agent:tool.sendEdit')}
      accessibilityState={{ busy: editingMessageSubmitting }}
      disabled={isSendDisabled}
      hitSlop={4}
      onPress={onSend}
      style={[styles.button, { backgroundColor: colors.TEXT.QUATERNARY }]}
    >
      {editingMessageSubmitting ? (
        <ActivityIndicator size="small" color="#FFFFFF" />
      ) : (
        <ArrowUp size={20} color="#FFFFFF" strokeWidth={2.5} />
      )}
    </NativePressable>
  );
}

/**
 * A button takes 36 + 2 + 2 = 40, as much as a field of one line (24 + 10 + 6). With more lines
 * the row's `flex-end` keeps the buttons at the bottom.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 6 },
  button: {
    width: 36,
    height: 36,
    // In the middle of a single line.
    marginVertical: 2,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
  square: { width: 12, height: 12, borderRadius: 3, backgroundColor: '#FFFFFF' },
});
