import type { ComboBox } from './comboBox';

export const comboBox: ComboBox = {
  fieldProps: ({ isOpen, listId, activeId }) => ({
    role: 'combobox',
    // A browser would lay its own suggestions over ours.
    autoComplete: 'off',
    'aria-expanded': isOpen,
    ...(isOpen && { 'aria-controls': listId, 'aria-activedescendant': activeId }),
    ...{ 'aria-autocomplete': 'list' },
  }),
  listProps: (id) => ({ id, role: 'listbox' }),
  optionProps: (id, isActive) => ({
    id,
    role: 'option',
    'aria-selected': isActive,
    tabIndex: -1,
    // The focus stays in the field, and with it a word that is being composed.
    ...{ onMouseDown: (event: Event) => event.preventDefault() },
  }),
  keyOf({ nativeEvent }) {
    const isComposing =
      nativeEvent instanceof KeyboardEvent && (nativeEvent.isComposing || nativeEvent.keyCode === 229);
    return isComposing ? null : nativeEvent.key;
  },
  reveal: (id) => document.getElementById(id)?.scrollIntoView({ block: 'nearest' }),
  leaveList(field) {
    if (document.activeElement?.matches(':focus-visible:not(input)')) field?.focus();
    else field?.blur();
  },
  focusMark: { outlineWidth: 1, outlineStyle: 'solid', outlineColor: '#95703A', outlineOffset: -1 },
};
