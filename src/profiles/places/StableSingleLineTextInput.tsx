import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import {
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { fieldTextProps, showsTextFromStart, type FieldText } from './fieldText';

export interface StableSingleLineTextInputHandle {
  focus(): void;
  blur(): void;
  setText(text: string): void;
}

export interface StableSingleLineTextInputProps extends Omit<
  TextInputProps,
  'value' | 'defaultValue' | 'onChangeText' | 'multiline'
> {
  ref?: Ref<StableSingleLineTextInputHandle>;
  value: string;
  onChangeText: (text: string) => void;
  containerStyle?: StyleProp<ViewStyle>;
  /** While the field hasn't the focus, a long text stands there from its start and can be scrolled. */
  showBlurDisplayLayer?: boolean;
}

/** A text field for names and places. Writing in it never waits for the form around it. */
export default function StableSingleLineTextInput({
  ref,
  value,
  onChangeText,
  style,
  containerStyle,
  onFocus,
  onBlur,
  placeholder,
  placeholderTextColor,
  accessibilityLabel = placeholder,
  maxFontSizeMultiplier,
  showBlurDisplayLayer = true,
  ...rest
}: StableSingleLineTextInputProps) {
  const field = useRef<TextInput>(null);
  const [isFocused, setIsFocused] = useState(false);
  const [shown, setShown] = useState<FieldText>({ text: value, told: value, isToldLast: false });
  const setText = (text: string) => setShown({ text, told: text, isToldLast: true });
  const focus = () => field.current?.focus();
  useImperativeHandle(ref, () => ({ focus, blur: () => field.current?.blur(), setText }));

  const [lastValue, setLastValue] = useState(value);
  if (value !== lastValue) {
    setLastValue(value);
    if (value !== shown.text) setText(value);
  }

  const drawsText = showBlurDisplayLayer && !showsTextFromStart;
  const isEmpty = shown.text === '';
  const isCovered = drawsText && !isFocused && !isEmpty;
  const size = heightOf(style);

  return (
    <View style={[size, containerStyle]}>
      <TextInput
        {...rest}
        {...fieldTextProps(shown)}
        ref={field}
        accessibilityLabel={accessibilityLabel}
        maxFontSizeMultiplier={maxFontSizeMultiplier}
        onBlur={(event) => {
          setIsFocused(false);
          setShown((last) => ({ ...last, told: last.text }));
          onBlur?.(event);
        }}
        onChangeText={(text) => {
          setShown(({ told }) => ({ text, told, isToldLast: false }));
          onChangeText(text);
        }}
        onFocus={(event) => {
          setIsFocused(true);
          onFocus?.(event);
        }}
        // Where another one is drawn below, browsers still know by this what to fill in.
        placeholder={drawsText ? undefined : placeholder}
        placeholderTextColor={showBlurDisplayLayer ? 'transparent' : placeholderTextColor}
        style={[styles.field, style, size, isCovered && styles.covered]}
      />
      {isCovered && (
        <View aria-hidden style={StyleSheet.absoluteFill}>
          <ScrollView
            horizontal
            bounces={false}
            overScrollMode="never"
            showsHorizontalScrollIndicator={false}
            keyboardShouldPersistTaps="always"
            contentContainerStyle={styles.grow}
          >
            <Pressable onPress={focus} style={[styles.grow, styles.line]}>
              <Text
                numberOfLines={1}
                maxFontSizeMultiplier={maxFontSizeMultiplier}
                style={textStyleOf(style)}
              >
                {shown.text}
              </Text>
            </Pressable>
          </ScrollView>
        </View>
      )}
      {showBlurDisplayLayer && isEmpty && placeholder && (
        <View aria-hidden pointerEvents="none" style={[StyleSheet.absoluteFill, styles.line]}>
          <ShrinkingText
            maxFontSizeMultiplier={maxFontSizeMultiplier}
            style={[textStyleOf(style), placeholderTextColor && { color: placeholderTextColor }]}
          >
            {placeholder}
          </ShrinkingText>
        </View>
      )}
    </View>
  );
}

/** The field and what surrounds it are as high as the style says, or else at least says. */
function heightOf(style: StyleProp<TextStyle>): ViewStyle {
  const { height, minHeight } = StyleSheet.flatten(style) ?? {};
  const fixed = height ?? minHeight;
  return fixed === undefined ? {} : { height: fixed, minHeight: fixed };
}

const TEXT_STYLES = [
  'color',
  'fontFamily',
  'fontSize',
  'fontStyle',
  'fontWeight',
  'includeFontPadding',
  'letterSpacing',
  'lineHeight',
  'padding',
  'paddingHorizontal',
  'paddingLeft',
  'paddingRight',
  'paddingStart',
  'paddingEnd',
  'textAlign',
  'textDecorationLine',
  'textTransform',
  'writingDirection',
] as const satisfies (keyof TextStyle)[];

/** What makes a text over the field lie exactly on the field's own. */
function textStyleOf(style: StyleProp<TextStyle>): TextStyle {
  const all: TextStyle = StyleSheet.flatten([styles.field, style]);
  return Object.fromEntries(TEXT_STYLES.map((name) => [name, all[name]]));
}

const styles = StyleSheet.create({
  // Android would add its own.
  field: { paddingVertical: 0, paddingHorizontal: 0 },
  // Nobody sees it, but at nothing at all screen readers would pass over the field.
  covered: { opacity: 0.02 },
  grow: { flexGrow: 1 },
  line: { justifyContent: 'center' },
});
