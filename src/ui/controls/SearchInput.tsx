import Search from 'lucide-react-native/icons/search';
import { useRef, useState } from 'react';
import { Keyboard, Platform, Pressable, StyleSheet, TextInput } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ClearButton } from './ClearButton';

interface SearchInputProps {
  value: string;
  placeholder?: string;
  /** Receives every edit, and an empty text from the clear button. */
  onChangeText: (text: string) => void;
  accessibilityLabel?: string;
  onSubmitEditing?: () => void;
  maxFontSizeMultiplier?: number;
}

export default function SearchInput({
  value,
  placeholder,
  onChangeText,
  accessibilityLabel = placeholder,
  onSubmitEditing = Keyboard.dismiss,
  maxFontSizeMultiplier,
}: SearchInputProps) {
  const { colors } = useTheme();
  const field = useRef<TextInput>(null);
  const [isFocused, setIsFocused] = useState(false);
  const focusField = () => field.current?.focus();

  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={focusField}
      // Around the field a touch may mean "close the keyboard".
      onTouchStart={(event) => event.stopPropagation()}
      style={[styles.row, { backgroundColor: colors.BACKGROUND.SECONDARY }, isFocused && focusMark]}
    >
      <Search size={16} color={colors.TEXT.SECONDARY} />
      <TextInput
        ref={field}
        accessibilityLabel={accessibilityLabel}
        autoCapitalize="none"
        autoCorrect={false}
        maxFontSizeMultiplier={maxFontSizeMultiplier}
        onBlur={() => setIsFocused(false)}
        onChangeText={onChangeText}
        onFocus={() => setIsFocused(true)}
        onSubmitEditing={() => onSubmitEditing()}
        placeholder={placeholder}
        placeholderTextColor={colors.TEXT.SECONDARY}
        returnKeyType="search"
        style={[styles.field, { color: colors.TEXT.PRIMARY }]}
        value={value}
      />
      {value !== '' && (
        <ClearButton
          onPress={() => {
            onChangeText('');
            focusField();
          }}
        />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 12,
    paddingRight: 8,
    borderRadius: 8,
  },
  // The row carries the browser's focus mark.
  field: { flex: 1, minWidth: 0, paddingVertical: 0, fontSize: 14, lineHeight: 22, outlineWidth: 0 },
  focused: { outlineWidth: 1, outlineStyle: 'solid', outlineColor: '#95703A' },
});

/** On a phone the cursor and the keyboard show where the focus is. */
const focusMark = Platform.OS === 'web' && styles.focused;
