import { memo, useContext, useEffect, useRef, useState, type ReactNode } from 'react';
import { Platform, ScrollView, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { keyboard } from '@/platform/keyboard';
import type { KeyPress } from '../controls/keyboard';
import NativePressable from '../controls/NativePressable';
import { useTheme } from '../theme/ThemeContext';
import { DialogTitle } from './dialogTitle';
import Popover from './Popover';
import type { Anchor } from './popoverPlace';

export interface DropdownItem {
  label: string;
  /** Not empty: the empty text stands for no choice. */
  value: string;
  icon?: ReactNode;
  disabled?: boolean;
}

interface DropdownProps {
  /** What the trigger shows. */
  label: ReactNode;
  items: readonly DropdownItem[];
  /** Called once the menu has gone, so that the choice may open a dialog. "" when nothing was chosen. */
  onValueChange: (value: string) => void;
  style?: StyleProp<ViewStyle>;
  maxHeight?: number;
  dismissKeyboardOnOpen?: boolean;
  /** Names a trigger that shows only an icon. */
  accessibilityLabel?: string;
}

/** A control that opens a menu beside it. */
function Dropdown({
  label,
  items,
  onValueChange,
  style,
  maxHeight,
  dismissKeyboardOnOpen = true,
  accessibilityLabel,
}: DropdownProps) {
  const trigger = useRef<View>(null);
  const pendingMeasure = useRef<ReturnType<typeof setTimeout>>(undefined);
  const chosen = useRef('');
  const [anchor, setAnchor] = useState<Anchor | null>(null);
  const [isOpen, setIsOpen] = useState(false);

  useEffect(() => () => clearTimeout(pendingMeasure.current), []);

  const measure = () =>
    trigger.current?.measureInWindow((x, y, width, height) => {
      const isPlaced = [x, y, width, height].every(Number.isFinite) && width > 0 && height > 0;
      if (!isPlaced || !trigger.current) return;
      setAnchor({ x, y, width, height });
      setIsOpen(true);
    });
  const open = () => {
    // The last menu is still on its way out, and its choice not yet told.
    if (anchor) return;
    clearTimeout(pendingMeasure.current);
    if (dismissKeyboardOnOpen && keyboard.height() > 0) {
      keyboard.hide();
      // The trigger may move when the keyboard goes.
      pendingMeasure.current = setTimeout(measure, KEYBOARD_GOES_MS);
    } else {
      measure();
    }
  };
  const close = (value = '') => {
    // A second tap, while the menu fades, takes nothing back.
    if (!isOpen) return;
    clearTimeout(pendingMeasure.current);
    chosen.current = value;
    setIsOpen(false);
  };
  const report = () => {
    const value = chosen.current;
    chosen.current = '';
    setAnchor(null);
    onValueChange(value);
  };

  return (
    <View style={[styles.box, style]}>
      <NativePressable
        ref={trigger}
        accessibilityLabel={accessibilityLabel}
        accessibilityState={{ expanded: isOpen }}
        hitSlop={{ top: BOX_PADDING, bottom: BOX_PADDING }}
        onPress={open}
        style={styles.trigger}
      >
        {label}
      </NativePressable>
      {anchor && (
        <Popover visible={isOpen} anchor={anchor} onRequestClose={() => close()} onClosed={report}>
          <Menu name={accessibilityLabel} items={items} maxHeight={maxHeight} onChoose={close} />
        </Popover>
      )}
    </View>
  );
}

export default memo(Dropdown);

const KEYBOARD_GOES_MS = 80;
/** Above and below the trigger, which takes the presses there too. */
const BOX_PADDING = 8;

interface MenuProps {
  name?: string;
  items: readonly DropdownItem[];
  maxHeight?: number;
  onChoose: (value: string) => void;
}

function Menu({ name, items, maxHeight, onChoose }: MenuProps) {
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors.DROPDOWN;
  const firstRow = useRef<View>(null);
  useEffect(() => {
    // Where there are keys, the arrows go on from here.
    if (Platform.OS === 'web') firstRow.current?.focus();
  }, []);

  return (
    <View
      role="menu"
      accessibilityLabel={name}
      nativeID={useContext(DialogTitle)}
      onKeyDown={moveByArrows}
      style={[styles.menu, { backgroundColor: BACKGROUND }]}
    >
      <ScrollView bounces={false} style={{ maxHeight }}>
        {items.map(({ label, value, icon, disabled }, index) => (
          <NativePressable
            key={`${value}:${index}`}
            ref={index === 0 ? firstRow : undefined}
            accessibilityRole="menuitem"
            disabled={disabled}
            disabledOpacity={0.5}
            pressScale={1}
            onPress={() => onChoose(value)}
            style={[styles.row, index > 0 && [styles.divider, { borderTopColor: BORDER }]]}
          >
            {icon != null && <View aria-hidden>{icon}</View>}
            <Text numberOfLines={1} style={[styles.label, { color: TEXT }]}>
              {label}
            </Text>
          </NativePressable>
        ))}
      </ScrollView>
    </View>
  );
}

function moveByArrows(event: KeyPress) {
  if (event.key !== 'ArrowDown' && event.key !== 'ArrowUp') return;
  event.preventDefault();
  const rows = Array.from(event.currentTarget.querySelectorAll<HTMLElement>('[role=menuitem][tabindex="0"]'));
  const current = rows.findIndex((row) => row === document.activeElement);
  const next = event.key === 'ArrowDown' ? current + 1 : Math.max(current, 0) - 1;
  rows.at(next % rows.length)?.focus();
}

const styles = StyleSheet.create({
  box: { paddingVertical: BOX_PADDING },
  trigger: { width: '100%' },
  menu: {
    flexShrink: 1,
    borderRadius: 8,
    boxShadow: '0 5px 10px rgba(0, 0, 0, 0.1), 0 0 0 1px rgba(0, 0, 0, 0.04)',
    elevation: 10,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 10,
    paddingHorizontal: 12,
  },
  divider: { borderTopWidth: 1 },
  label: { flexShrink: 1, fontSize: 16, lineHeight: 22 },
});
