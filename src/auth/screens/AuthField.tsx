import Feather from '@expo/vector-icons/Feather';
import { useState, type ReactNode } from 'react';
import { StyleSheet, TextInput, View, type TextInputProps } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useFieldHeight } from '../formSize';

interface AuthFieldProps extends Omit<TextInputProps, 'onFocus' | 'onBlur'> {
  icon: 'mail' | 'shield' | 'lock';
  /** Also the field's name. */
  placeholder: string;
  /** At the right end. */
  children?: ReactNode;
}

/** A field of the sign-in forms. */
export function AuthField({ icon, placeholder, children, ...input }: AuthFieldProps) {
  const { colors } = useTheme();
  const { boxStyle, ...focus } = useFieldBox();
  return (
    <View style={[styles.row, boxStyle, { height: useFieldHeight() }]}>
      <Feather aria-hidden name={icon} size={18} color={colors.TEXT.QUINARY} style={styles.icon} />
      <TextInput
        accessibilityLabel={placeholder}
        autoCapitalize="none"
        autoCorrect={false}
        placeholder={placeholder}
        placeholderTextColor={colors.TEXT.PLACEHOLDER}
        style={[styles.input, { color: colors.TEXT.PRIMARY }]}
        {...focus}
        {...input}
      />
      {children}
    </View>
  );
}

/** The box around a field, which shows where the user is typing. */
export function useFieldBox() {
  const { colors } = useTheme();
  const [isFocused, setIsFocused] = useState(false);
  const borderColor = isFocused ? colors.BORDER.SELECT_CARD : colors.BORDER.PRIMARY;
  return {
    boxStyle: [styles.box, { borderColor }],
    onFocus: () => setIsFocused(true),
    onBlur: () => setIsFocused(false),
  };
}

interface PasswordFieldProps {
  placeholder: string;
  value: string;
  onChangeText: (text: string) => void;
  /** One that is being chosen: password managers offer one. */
  isNew?: boolean;
  /** With a switch that shows what is typed. */
  canShow?: boolean;
}

export function PasswordField({ isNew = false, canShow = false, ...field }: PasswordFieldProps) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  const [isShown, setIsShown] = useState(false);
  return (
    <AuthField
      {...field}
      icon="lock"
      autoComplete={isNew ? 'new-password' : 'current-password'}
      secureTextEntry={!isShown}
    >
      {canShow && (
        <NativePressable
          accessibilityLabel={getTranslation('me:login.showPassword')}
          accessibilityRole="switch"
          accessibilityState={{ checked: isShown }}
          hitSlop={10}
          onPress={() => setIsShown(!isShown)}
          style={styles.eye}
        >
          <Feather aria-hidden name={isShown ? 'eye' : 'eye-off'} size={18} color={colors.TEXT.QUINARY} />
        </NativePressable>
      )}
    </AuthField>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 1, borderRadius: 16, backgroundColor: 'rgba(255, 255, 255, 0.8)' },
  row: { flexDirection: 'row', alignItems: 'center' },
  icon: { marginLeft: 16, marginRight: 10 },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingVertical: 0,
    paddingRight: 12,
    fontSize: 16,
    outlineWidth: 0,
  },
  eye: { height: 44, paddingHorizontal: 14, justifyContent: 'center' },
});
