/*
 * Shows that a message was not sent, and offers to send it again. The whole note is one button,
 * which leaves the sending, and the decision when it is disabled, to its owner.
 */
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { DANGER } from '@/ui/theme/Colors';
import Typography from '@/ui/theme/Typography';
import { useTheme } from '@/ui/theme/ThemeContext';

interface UnsentNoteProps {
  disabled: boolean;
  onSendAgain: () => void;
}

/** Under a question that never arrived. */
export function UnsentNote({ disabled, onSendAgain }: UnsentNoteProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  // Each text is used twice: shown in its own colour, and joined with the other into the label
  // that a screen reader speaks.
  const [state, wayOut] = [getTranslation('agent:agentchat.notSent'), getTranslation('global:info.retry')];
  return (
    <NativePressable
      accessibilityLabel={`${state} ${wayOut}`}
      disabled={disabled}
      onPress={onSendAgain}
      style={styles.note}
    >
      <Typography variant="b3" color={DANGER}>
        {state}
      </Typography>
      <RotateCw size={14} color={colors.TEXT.PRIMARY} />
      <Typography variant="b3" color={colors.TEXT.PRIMARY}>
        {wayOut}
      </Typography>
    </NativePressable>
  );
}

/**
 * The height of 44 makes a small line of text easy to hit, and the negative margin draws the note
 * up by 18 towards what stands above it.
 */
const styles = StyleSheet.create({
  note: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-end',
    gap: 6,
    minHeight: 44,
    marginTop: -18,
  },
});
