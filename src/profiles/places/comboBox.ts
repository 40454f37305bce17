import type {
  NativeSyntheticEvent,
  PressableProps,
  TextInputKeyPressEventData,
  TextInputProps,
  ViewStyle,
} from 'react-native';

/**
 * Tells browsers that a text field and the list under it are one control, which keys can work. Phones know no such
 * thing: there the suggestions are buttons after the field.
 */
export interface ComboBox {
  /** `activeId` is the option that Enter would choose. */
  fieldProps(state: { isOpen: boolean; listId: string; activeId?: string }): Partial<TextInputProps>;
  listProps(listId: string): object;
  optionProps(id: string, isActive: boolean): Partial<PressableProps>;
  /** The key that was pressed, unless an input method takes it. */
  keyOf(event: KeyPressEvent): string | null;
  reveal(optionId: string): void;
  /** The list has been put away: the keyboard on the screen goes too, while real keys go on from the field. */
  leaveList(field: Pick<HTMLElement, 'focus' | 'blur'> | null): void;
  /** Around the field that has the focus, where no keyboard on the screen shows it. */
  focusMark?: ViewStyle;
}

export type KeyPressEvent = NativeSyntheticEvent<TextInputKeyPressEventData>;

export const comboBox: ComboBox = {
  fieldProps: () => ({}),
  listProps: () => ({}),
  optionProps: () => ({ accessibilityRole: 'button' }),
  keyOf: () => null,
  reveal: () => {},
  leaveList: (field) => field?.blur(),
};
