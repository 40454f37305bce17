/*
 * Shows the actions of a message in a floating modal, placed by menuPlace from the finger, the
 * window and the menu's own measured size. Whether it is open is up to the owner: a press on the
 * backdrop or on an entry merely calls onClose. The size is the one thing kept here, and it comes
 * from the layout of the box.
 */
import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import AppModal from '@/ui/overlay/AppModal';
import { useTheme } from '@/ui/theme/ThemeContext';
import { menuPlace, type MenuAnchor } from './menuPlace';
import { MessageActionIcon, type MessageAction } from './MessageAction';

interface MessageLongPressMenuProps {
  visible: boolean;
  /** Where the finger is. */
  anchor: MenuAnchor | null;
  actions: readonly MessageAction[];
  onClose: () => void;
}

/** What can be done with a message, beside the finger that holds it. */
export function MessageLongPressMenu({ visible, anchor, actions, onClose }: MessageLongPressMenuProps) {
  const { BACKGROUND, BORDER } = useTheme().colors;
  const window = useWindowDimensions();
  // The real size is known after the first layout, so the menu is placed twice. With the finger at
  // x 200 in a 390 wide window, a width of 1 gives left 199.5; once the box reports 100, left
  // becomes 150.
  const [size, setSize] = useState({ width: 1, height: 1 });
  return (
    <AppModal
      visible={visible}
      variant="floating"
      animationType="fade"
      backdropColor="rgba(0,0,0,0.2)"
      onBackdropPress={onClose}
      contentStyle={[styles.place, menuPlace(anchor, size, window)]}
    >
      <View
        role="menu"
        onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
        style={[styles.box, { backgroundColor: BACKGROUND.SECONDEROOT, borderColor: BORDER.TERTIARY }]}
      >
        {actions.map((action) => (
          <NativePressable
            key={action.key}
            accessibilityLabel={action.accessibilityLabel}
            pressOpacity={0.7}
            onPress={() => {
              // The action starts before the menu is told to close, and nothing waits for it: work
              // that goes on asynchronously outlives the menu.
              action.onPress();
              onClose();
            }}
            style={styles.entry}
          >
            <MessageActionIcon action={action} slot={20} strokeWidth={1} />
            <Text style={styles.name}>{action.accessibilityLabel}</Text>
          </NativePressable>
        ))}
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute' },
  box: {
    borderRadius: 12,
    borderWidth: 1,
    overflow: 'hidden',
    paddingVertical: 12,
    paddingHorizontal: 10,
    gap: 14,
  },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 24 },
  name: { fontSize: 14, lineHeight: 20, color: '#333333' },
});
