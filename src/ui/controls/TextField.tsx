import type { LucideIcon } from 'lucide-react-native';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import { useId, useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import {
  Platform,
  StyleSheet,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type ViewStyle,
} from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { DANGER, PAPER_PLACEHOLDER, PAPER_TEXT } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { ClearButton } from './ClearButton';
import { useFieldBox, useFieldHeight } from './fieldBox';
import NativePressable from './NativePressable';

interface TextFieldProps extends Omit<TextInputProps, 'onFocus' | 'onBlur' | 'style' | 'secureTextEntry'> {
  ref?: Ref<TextInput>;
  value: string;
  onChangeText: (text: string) => void;
  /** Stands above the field and names it. Without one the placeholder is its name. */
  label?: string;
  icon?: LucideIcon;
  /** What is wrong with the entry. It takes the place of the hint. */
  error?: string;
  /** Stands with the label. */
  hint?: string;
  /** Hides what is typed; "switch" comes with a switch that shows it. */
  secure?: boolean | 'switch';
  canClear?: boolean;
  /** At the right end. In a field of several lines, in the lower right corner. */
  right?: ReactNode;
  /** The user pressed Enter, or the keyboard's own button. */
  onSubmit?: () => void;
  /** Of the box. Fields of several lines get their height here. */
  style?: StyleProp<ViewStyle>;
}

/** The field of every form. */
export function TextField({
  ref,
  label,
  icon: Icon,
  error,
  hint,
  secure = false,
  canClear = false,
  right,
  onSubmit,
  style,
  ...input
}: TextFieldProps) {
  const { colors } = useTheme();
  const { boxStyle, ...focus } = useFieldBox(Boolean(error));
  const height = useFieldHeight();
  const field = useRef<TextInput>(null);
  useImperativeHandle(ref, () => field.current as TextInput);
  const [isShown, setIsShown] = useState(false);
  const { value, placeholder, multiline = false } = input;
  const note = error ?? hint;
  const noteId = useId();
  const noteText = note !== undefined && (
    <Typography
      nativeID={noteId}
      // Heard as soon as it is there.
      role={error ? 'alert' : undefined}
      variant="b3"
      color={error ? DANGER : PAPER_TEXT}
      style={error ? styles.error : styles.hint}
    >
      {note}
    </Typography>
  );

  return (
    <View>
      {label !== undefined && (
        <Typography aria-hidden variant="b2" color={PAPER_TEXT} style={styles.label}>
          {label}
        </Typography>
      )}
      {!error && noteText}
      <View style={[styles.row, boxStyle, multiline ? { minHeight: 3 * height } : { height }, style]}>
        {Icon && <Icon size={18} color={colors.TEXT.QUINARY} style={styles.icon} />}
        <TextInput
          ref={field}
          accessibilityLabel={label ?? placeholder}
          accessibilityHint={note}
          {...forBrowsers({ 'aria-invalid': Boolean(error), 'aria-describedby': note && noteId })}
          autoCapitalize="none"
          autoCorrect={false}
          onSubmitEditing={onSubmit}
          placeholderTextColor={PAPER_PLACEHOLDER}
          returnKeyType={onSubmit ? 'go' : undefined}
          secureTextEntry={Boolean(secure) && !isShown}
          style={[
            styles.input,
            !Icon && styles.inputAlone,
            multiline && styles.lines,
            { color: colors.TEXT.PRIMARY },
          ]}
          {...focus}
          {...input}
        />
        {canClear && value !== '' && (
          <View style={styles.clear}>
            <ClearButton
              onPress={() => {
                input.onChangeText('');
                field.current?.focus();
              }}
            />
          </View>
        )}
        {secure === 'switch' && <ShowSwitch isShown={isShown} onChange={setIsShown} />}
        {right && multiline ? <View style={styles.corner}>{right}</View> : right}
      </View>
      {error ? noteText : null}
    </View>
  );
}

/** Phones have the hint for it. */
const forBrowsers = (props: object) => (Platform.OS === 'web' ? props : undefined);

interface ShowSwitchProps {
  isShown: boolean;
  onChange: (isShown: boolean) => void;
}

function ShowSwitch({ isShown, onChange }: ShowSwitchProps) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  const Icon = isShown ? Eye : EyeOff;
  return (
    <NativePressable
      accessibilityLabel={getTranslation('me:login.showPassword')}
      accessibilityRole="switch"
      accessibilityState={{ checked: isShown }}
      hitSlop={10}
      onPress={() => onChange(!isShown)}
      style={styles.eye}
    >
      <Icon size={18} color={colors.TEXT.QUINARY} />
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  label: { marginBottom: SPACE.S, marginLeft: SPACE.XS },
  row: { flexDirection: 'row', alignItems: 'center' },
  icon: { marginLeft: SPACE.L, marginRight: 10 },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingVertical: 0,
    paddingRight: SPACE.M,
    fontSize: 16,
    // The box carries the browser's focus mark.
    outlineWidth: 0,
  },
  inputAlone: { paddingLeft: SPACE.L },
  lines: { paddingVertical: SPACE.M, textAlignVertical: 'top' },
  clear: { marginRight: SPACE.S },
  eye: { height: 44, paddingHorizontal: 14, justifyContent: 'center' },
  corner: { position: 'absolute', right: SPACE.M, bottom: SPACE.S },
  hint: { marginBottom: SPACE.S, marginHorizontal: SPACE.XS },
  error: { marginTop: 6, marginHorizontal: SPACE.XS },
});
