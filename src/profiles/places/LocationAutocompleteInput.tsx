import { useId, useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import {
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { languageCodeMap } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import { keyboard } from '@/platform/keyboard';
import { Overlay } from '@/ui/overlay/OverlayHost';
import { useBackPress } from '@/ui/overlay/useBackPress';
import { useTheme } from '@/ui/theme/ThemeContext';
import { comboBox, type KeyPressEvent } from './comboBox';
import { floatingPlace } from './floatingPlace';
import { isGooglePlacesAutocompleteAvailable, type PlaceSuggestion } from './GooglePlacesAutocompleteService';
import { OutsideTapCatcher } from './OutsideTapCatcher';
import StableSingleLineTextInput, {
  type StableSingleLineTextInputHandle,
  type StableSingleLineTextInputProps,
} from './StableSingleLineTextInput';
import { optionId, SuggestionList, type SuggestionListStyles } from './SuggestionList';
import { suggestionText } from './suggestionText';
import { usePlaceSuggestions } from './usePlaceSuggestions';
import { useWindowSpot } from './useWindowSpot';

export interface LocationAutocompleteInputHandle {
  dismissSuggestions(): void;
  /** For a parent that hears of taps itself: hides the keyboard first, and the suggestions with the next tap. */
  handleOutsidePress(): void;
  /** The field may have moved. */
  updatePosition(): void;
}

interface LocationAutocompleteInputProps
  extends Omit<StableSingleLineTextInputProps, 'ref' | 'style' | 'containerStyle'>, SuggestionListStyles {
  ref?: Ref<LocationAutocompleteInputHandle>;
  /** The shortest text that is searched. */
  minQueryLength?: number;
  debounceMs?: number;
  fetchLimit?: number;
  /** Prefers places of this region. */
  regionCode?: string;
  /** Suggestions push down what follows the field, or float over the screen. */
  dropdownMode?: 'auto' | 'floating';
  /** Who hears of taps beside the field: layers over the screen, or the parent, who passes them on. */
  outsidePressBehavior?: 'overlay' | 'parent';
  leftElement?: ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
  inputStyle?: StableSingleLineTextInputProps['style'];
}

/** A text field for the place of birth, with cities to choose from. The place is the text and nothing else. */
export default function LocationAutocompleteInput({
  ref,
  value,
  onChangeText,
  minQueryLength = 2,
  debounceMs = 250,
  fetchLimit = 5,
  regionCode,
  dropdownMode = 'auto',
  outsidePressBehavior = 'overlay',
  leftElement,
  containerStyle,
  inputStyle,
  dropdownStyle,
  suggestionRowStyle,
  suggestionRowPressedStyle,
  attributionRowStyle,
  onFocus,
  onBlur,
  onKeyPress,
  ...inputProps
}: LocationAutocompleteInputProps) {
  const { language } = useTranslation();
  const { colors } = useTheme();
  const window = useWindowDimensions();
  const root = useRef<View>(null);
  const input = useRef<StableSingleLineTextInputHandle>(null);
  const listId = useId();

  const [isActive, setIsActive] = useState(false);
  const [isFocused, setIsFocused] = useState(false);
  const suggestions = usePlaceSuggestions({
    text: value,
    limit: fetchLimit,
    regionCode,
    languageCode: languageCodeMap[language],
    minQueryLength,
    debounceMs,
    isActive: isActive && inputProps.editable !== false,
  });
  const isOpen = suggestions.length > 0;
  const isFloating = dropdownMode !== 'auto';
  const catchesTaps = outsidePressBehavior === 'overlay';
  const { spot, track } = useWindowSpot(root, isOpen && (isFloating || catchesTaps));

  const [reached, setReached] = useState<PlaceSuggestion>();
  const active = suggestions.find((suggestion) => suggestion === reached);

  const dismiss = () => setIsActive(false);
  const write = (text: string) => {
    input.current?.setText(text);
    onChangeText(text);
  };
  const choose = (suggestion: PlaceSuggestion) => {
    const text = suggestionText(suggestion, language);
    dismiss();
    write(text);
    return text;
  };
  /** A text that was chosen while the field still had the focus, until that has gone. */
  const chosen = useRef<{ text: string; isLost?: boolean }>(null);
  const chooseAndLeave = (suggestion: PlaceSuggestion) => {
    const text = choose(suggestion);
    if (isFocused) chosen.current = { text };
    input.current?.blur();
  };
  const handleOutsidePress = () => {
    if (isFocused || keyboard.height() > 0) {
      input.current?.blur();
      // It may belong to another field.
      keyboard.hide();
    } else dismiss();
  };
  useBackPress(isOpen, dismiss);
  useImperativeHandle(ref, () => ({
    dismissSuggestions: dismiss,
    handleOutsidePress,
    updatePosition: () => track(80),
  }));

  const pressKey = (event: KeyPressEvent) => {
    onKeyPress?.(event);
    const key = isOpen && comboBox.keyOf(event);
    if (key === 'ArrowDown' || key === 'ArrowUp') {
      event.preventDefault();
      const index = active ? suggestions.indexOf(active) : -1;
      const next = key === 'ArrowDown' ? index + 1 : Math.max(index, 0) - 1;
      const suggestion = suggestions.at(next % suggestions.length);
      setReached(suggestion);
      if (suggestion) comboBox.reveal(optionId(listId, suggestion));
    } else if (key === 'Enter' && active) {
      event.preventDefault();
      choose(active);
    }
  };

  const list = (maxRowsHeight?: number) => (
    <SuggestionList
      id={listId}
      suggestions={suggestions}
      active={active}
      maxRowsHeight={maxRowsHeight}
      fontFamily={StyleSheet.flatten(inputStyle)?.fontFamily}
      onChoose={chooseAndLeave}
      onCancel={() => {
        comboBox.leaveList(input.current);
        // Last: a field that gets the focus offers its suggestions again.
        dismiss();
      }}
      {...{ dropdownStyle, suggestionRowStyle, suggestionRowPressedStyle, attributionRowStyle }}
    />
  );
  const place = isFloating && spot && floatingPlace(spot, window);

  return (
    <View ref={root}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        onPress={() => input.current?.focus()}
        style={[
          styles.field,
          { backgroundColor: colors.BACKGROUND.SECONDARY },
          containerStyle,
          isFocused && comboBox.focusMark,
        ]}
      >
        {leftElement}
        <StableSingleLineTextInput
          autoCorrect={false}
          disableFullscreenUI
          placeholderTextColor={colors.TEXT.SECONDARY}
          {...inputProps}
          {...(isGooglePlacesAutocompleteAvailable() &&
            comboBox.fieldProps({ isOpen, listId, activeId: active && optionId(listId, active) }))}
          ref={input}
          value={value}
          onChangeText={(text) => {
            if (chosen.current) chosen.current.isLost = true;
            else setIsActive(true);
            onChangeText(text);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            // A word that was being composed ends with the focus, and takes the place of the chosen text.
            if (chosen.current?.isLost) write(chosen.current.text);
            chosen.current = null;
            onBlur?.(event);
          }}
          onFocus={(event) => {
            chosen.current = null;
            setIsFocused(true);
            setIsActive(true);
            onFocus?.(event);
          }}
          onKeyPress={pressKey}
          containerStyle={styles.input}
          style={[styles.text, { color: colors.TEXT.PRIMARY }, inputStyle]}
        />
      </Pressable>
      {isOpen && !isFloating && <View style={styles.embedded}>{list()}</View>}
      {spot && (
        <Overlay nearest>
          {catchesTaps && (
            <OutsideTapCatcher except={isFloating ? undefined : spot} onPress={handleOutsidePress} />
          )}
          {place && (
            <View
              pointerEvents="box-none"
              style={[
                styles.floating,
                { left: place.left, top: place.top, width: place.width, height: place.height },
                place.side === 'above' && styles.atBottom,
              ]}
            >
              {list(place.maxRowsHeight)}
            </View>
          )}
        </Overlay>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 8,
  },
  input: { flex: 1, minWidth: 0 },
  text: { minHeight: 24, fontSize: 16, outlineWidth: 0 },
  embedded: { marginTop: 6 },
  floating: { position: 'absolute' },
  atBottom: { justifyContent: 'flex-end' },
});
