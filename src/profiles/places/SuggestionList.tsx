import { useEffect, useEffectEvent } from 'react';
import { Pressable, ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { announce } from '@/platform/announce';
import { SHADOW } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { comboBox } from './comboBox';
import { FOOTER_HEIGHT } from './floatingPlace';
import type { PlaceSuggestion } from './GooglePlacesAutocompleteService';

export interface SuggestionListStyles {
  /** The box around the list. */
  dropdownStyle?: StyleProp<ViewStyle>;
  suggestionRowStyle?: StyleProp<ViewStyle>;
  suggestionRowPressedStyle?: StyleProp<ViewStyle>;
  /** The last row, with the way out and the name of the places service. */
  attributionRowStyle?: StyleProp<ViewStyle>;
}

interface SuggestionListProps extends SuggestionListStyles {
  id: string;
  suggestions: readonly PlaceSuggestion[];
  /** The one that the keys have reached. */
  active?: PlaceSuggestion;
  maxRowsHeight?: number;
  /** Of the field, where it isn't the app's usual one. */
  fontFamily?: string;
  onChoose: (suggestion: PlaceSuggestion) => void;
  onCancel: () => void;
}

const ROW_HEIGHT = 48;

export const optionId = (listId: string, { placeId }: PlaceSuggestion) => `${listId}-${placeId}`;

export function SuggestionList({
  id,
  suggestions,
  active,
  maxRowsHeight = 240,
  onChoose,
  onCancel,
  dropdownStyle,
  attributionRowStyle,
  ...rowStyles
}: SuggestionListProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const say = useEffectEvent(() => announce(suggestions.map(({ fullText }) => fullText).join('. ')));
  // Only when it appears, not with every letter that changes it.
  useEffect(() => say(), []);
  const rows = suggestions.map((suggestion) => (
    <SuggestionRow
      key={suggestion.placeId}
      id={optionId(id, suggestion)}
      suggestion={suggestion}
      isActive={suggestion === active}
      onPress={() => onChoose(suggestion)}
      {...rowStyles}
    />
  ));

  return (
    <View style={[styles.box, { backgroundColor: colors.BACKGROUND.PRIMARY }, dropdownStyle]}>
      {suggestions.length * ROW_HEIGHT > maxRowsHeight ? (
        <ScrollView
          {...comboBox.listProps(id)}
          nestedScrollEnabled
          keyboardShouldPersistTaps="always"
          style={{ maxHeight: maxRowsHeight }}
        >
          {rows}
        </ScrollView>
      ) : (
        <View {...comboBox.listProps(id)}>{rows}</View>
      )}
      <View style={[styles.footer, { borderTopColor: colors.BORDER.LIGHT }, attributionRowStyle]}>
        <Pressable accessibilityRole="button" hitSlop={8} onPress={onCancel}>
          <Typography variant="b3" maxFontSizeMultiplier={1.1} color="QUINARY">
            {getTranslation('global:buttons.cancel')}
          </Typography>
        </Pressable>
        <Typography variant="b3" maxFontSizeMultiplier={1.1} color="TERTIARY">
          {getTranslation('home:birthPlace.googleAttribution')}
        </Typography>
      </View>
    </View>
  );
}

interface SuggestionRowProps extends Pick<
  SuggestionListProps,
  'fontFamily' | 'suggestionRowStyle' | 'suggestionRowPressedStyle'
> {
  id: string;
  suggestion: PlaceSuggestion;
  isActive: boolean;
  onPress: () => void;
}

function SuggestionRow({
  id,
  suggestion: { primaryText, secondaryText, fullText },
  isActive,
  onPress,
  fontFamily,
  suggestionRowStyle,
  suggestionRowPressedStyle,
}: SuggestionRowProps) {
  const { colors } = useTheme();
  const lineProps = { numberOfLines: 1, maxFontSizeMultiplier: 1.1, style: fontFamily && { fontFamily } };
  return (
    <Pressable
      {...comboBox.optionProps(id, isActive)}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        suggestionRowStyle,
        (pressed || isActive) && [{ backgroundColor: colors.BACKGROUND.QUINARY }, suggestionRowPressedStyle],
      ]}
    >
      <Typography {...lineProps} variant="b1" color="PRIMARY">
        {primaryText || fullText}
      </Typography>
      {secondaryText !== '' && (
        <Typography {...lineProps} variant="b3" color="SECONDARY">
          {secondaryText}
        </Typography>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: {
    borderRadius: 8,
    overflow: 'hidden',
    paddingTop: 4,
    boxShadow: SHADOW.RAISED,
  },
  row: { minHeight: ROW_HEIGHT, justifyContent: 'center', paddingHorizontal: 12, paddingVertical: 4 },
  footer: {
    minHeight: FOOTER_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 12,
    borderTopWidth: 1,
  },
});
