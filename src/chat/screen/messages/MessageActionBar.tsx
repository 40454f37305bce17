/*
 * Draws the actions of a message as a row of round buttons, in the order of the list it is given.
 * It keeps no state: what can be done, and whether it can be pressed or seen, comes in through the
 * props, and a press goes straight to the action's own callback.
 */
import { StyleSheet, View } from 'react-native';
import { PlainButton } from '@/ui/controls/PlainButton';
import { MessageActionIcon, type MessageAction } from './MessageAction';

interface MessageActionBarProps {
  actions: readonly MessageAction[];
  isOwn: boolean;
  /**
   * Blocks and dims the whole row. A busy action by itself gets a spinner and aria-busy here, but
   * is not disabled.
   */
  disabled: boolean;
  /** It keeps its room. */
  isHidden?: boolean;
}

/** What can be done with the message above. It keeps its room while that is nothing. */
export function MessageActionBar({ actions, isOwn, disabled, isHidden = false }: MessageActionBarProps) {
  return (
    <View
      aria-hidden={isHidden || undefined}
      importantForAccessibility={isHidden ? 'no-hide-descendants' : 'auto'}
      style={[styles.bar, isOwn && styles.own, isHidden && styles.hidden]}
    >
      {actions.map((action) => (
        <PlainButton
          key={action.key}
          accessibilityLabel={action.accessibilityLabel}
          aria-busy={action.isBusy}
          disabled={disabled}
          onPress={action.onPress}
          pressOpacity={0.65}
          style={[styles.button, disabled && styles.disabled]}
        >
          <MessageActionIcon action={action} slot={24} strokeWidth={1.8} />
        </PlainButton>
      ))}
    </View>
  );
}

/**
 * The minHeight equals the height of a button, so an empty list takes as much room as a full one.
 * A hidden bar also gives up pointer events, because transparent buttons would still take touches.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 4, minHeight: 44, marginBottom: 10 },
  own: { justifyContent: 'flex-end' },
  hidden: { opacity: 0, pointerEvents: 'none' },
  button: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.45 },
});
