// The fields of the forms about a person, in the kit's box.
import type { ComponentProps } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import LocationAutocompleteInput from '@/profiles/places/LocationAutocompleteInput';
import StableSingleLineTextInput, {
  type StableSingleLineTextInputProps,
} from '@/profiles/places/StableSingleLineTextInput';
import { useFieldBox, useFieldHeight } from '@/ui/controls/fieldBox';
import { PAPER_PLACEHOLDER } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';

/**
 * The handler for focus is taken out of the caller's props so that one focus can both light the
 * box and still reach the caller.
 */
export function NameField({ onFocus, ...input }: StableSingleLineTextInputProps) {
  const { TEXT } = useTheme().colors;
  // The box style goes to the surrounding view; what remains are the handlers through which the
  // input reports its focus to that box.
  const { boxStyle, ...focus } = useFieldBox();
  const height = useFieldHeight();
  return (
    <View style={[boxStyle, styles.box]}>
      <StableSingleLineTextInput
        {...input}
        onBlur={focus.onBlur}
        onFocus={(event) => {
          // The box is told first, then the caller, who may have passed no handler.
          focus.onFocus();
          onFocus?.(event);
        }}
        placeholderTextColor={PAPER_PLACEHOLDER}
        style={[styles.text, { height: height - 2, color: TEXT.PRIMARY }]}
      />
    </View>
  );
}

/**
 * The box's handlers are spread after the caller's props, so they win where both name the same
 * one.
 */
export function PlaceField(input: ComponentProps<typeof LocationAutocompleteInput>) {
  const { boxStyle, ...focus } = useFieldBox();
  const height = useFieldHeight();
  return (
    <LocationAutocompleteInput
      {...input}
      {...focus}
      showBlurDisplayLayer={false}
      placeholderTextColor={PAPER_PLACEHOLDER}
      containerStyle={[boxStyle, styles.box]}
      inputStyle={[styles.text, { height: height - 2 }]}
    />
  );
}

/** Around what is chosen elsewhere. */
export function FieldFrame({ style, ...view }: ViewProps) {
  // A frame holds no input of its own, so the focus handlers are left aside.
  const { boxStyle } = useFieldBox();
  // As a minimum the field height still lets taller content stretch the frame; the caller's style
  // comes last and can override it.
  const minHeight = useFieldHeight();
  return <View {...view} style={[boxStyle, styles.box, styles.frame, { minHeight }, style]} />;
}

const styles = StyleSheet.create({
  box: { paddingHorizontal: SPACE.L },
  // The box shows where the focus is.
  text: { fontSize: 16, outlineWidth: 0 },
  frame: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
});
