/*
 * Renders the controls that narrow and order the asset list: a scrolling row of type chips, a name
 * search, two buttons that open option sheets, and the number of matches. Filter values are read
 * from `content.state`, and changes go back through `content`, which reloads the list when the
 * resulting query differs. The bar keeps no filter state of its own. Sort and status are merely
 * shown here: the screen renders their sheets, and shows one when `openSheet` has set `sheet`.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import SearchInput from '@/ui/controls/SearchInput';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { MyContent } from './MyContent';
import { SORTS, statusLabel, type AssetTypeOption } from './queries';

interface AssetFilterBarProps {
  content: MyContent;
  types: readonly AssetTypeOption[];
  /** Of all assets that match, once that is known. */
  total: number | undefined;
  /**
   * The screen hands the same callback to the grid, so a drag of the chips and a drag of the list
   * are reported alike.
   */
  onDrag: () => void;
}

/** What is listed, of whom, and in which order. */
export function AssetFilterBar({ content, types, total, onDrag }: AssetFilterBarProps) {
  const { getTranslation: t } = useTranslation();
  // `searchText` is the raw text of the field and changes with each edit; the name that is really
  // queried follows up to 500 ms later.
  const { type, searchText, sort, status } = useStore(content.state);
  // An extra choice with an empty value, put before the server's types. It is the checked chip
  // while `type` is empty, and it is there even when no types have arrived.
  const all = { value: '', label: t('assets:assets.allTypes') };
  return (
    <View style={styles.bar}>
      <NoScrollBarScrollView
        horizontal
        role="radiogroup"
        aria-label={t('assets:assets.content')}
        keyboardShouldPersistTaps="handled"
        onScrollBeginDrag={onDrag}
        style={styles.chipRow}
        contentContainerStyle={styles.chips}
      >
        {[all, ...types].map(({ value, label }) => (
          <Chip
            key={value}
            label={label}
            isSelected={value === type}
            onPress={() => {
              Keyboard.dismiss();
              // `filter` is an ordinary method that needs its `this`, hence the arrow function.
              // `search` is an arrow property of the class and can be handed over bare.
              content.filter({ type: value });
            }}
          />
        ))}
      </NoScrollBarScrollView>
      <SearchInput
        value={searchText}
        placeholder={t('assets:assets.profileNamePlaceholder')}
        accessibilityLabel={t('assets:assets.profileName')}
        onChangeText={content.search}
        onSubmitEditing={() => {
          Keyboard.dismiss();
          // Doesn't wait for the delay: the pending timer is cancelled and the trimmed text is
          // applied at once, so " cat " becomes "cat" in the field as well as in the query.
          content.searchNow();
        }}
      />
      <View style={styles.row}>
        <Choice
          title={t('assets:assets.filterSort')}
          value={t(SORTS[sort].label)}
          onPress={() => content.openSheet('sort')}
        />
        <Choice
          title={t('assets:assets.filterStatus')}
          value={t(statusLabel(status))}
          onPress={() => content.openSheet('status')}
        />
        <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={[styles.text, styles.total]}>
          {total !== undefined && t('home:assetCount', { count: total })}
        </Text>
      </View>
    </View>
  );
}

function Chip({ label, isSelected, onPress }: { label: string; isSelected: boolean; onPress: () => void }) {
  const { BACKGROUND, BUTTON } = useTheme().colors;
  // Both branches must offer `BACKGROUND` and `TEXT`, as the styles below read the two without
  // knowing which branch was taken.
  const look = isSelected ? BUTTON.SOFT_PRIMARY : { BACKGROUND: BACKGROUND.SECONDARY, TEXT: PAPER_TEXT };
  return (
    <NativePressable
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
      hitSlop={6}
      onPress={onPress}
      style={[styles.chip, { backgroundColor: look.BACKGROUND }]}
    >
      <Text maxFontSizeMultiplier={1.3} style={[styles.text, { color: look.TEXT }]}>
        {label}
      </Text>
    </NativePressable>
  );
}

/** Shows what is chosen, and opens the sheet with the other choices. */
function Choice({ title, value, onPress }: { title: string; value: string; onPress: () => void }) {
  return (
    <NativePressable
      accessibilityLabel={`${title}: ${value}`}
      hitSlop={4}
      onPress={() => {
        // The keyboard is told to go before the sheet is asked for, so that the two don't compete
        // for the bottom of the screen.
        Keyboard.dismiss();
        onPress();
      }}
      style={styles.choice}
    >
      <ShrinkingText minimumFontScale={0.75} maxFontSizeMultiplier={1.3} style={[styles.text, styles.value]}>
        {value}
      </ShrinkingText>
      <ChevronDown size={14} color={PAPER_TEXT} />
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  bar: { gap: SPACE.M, paddingHorizontal: SPACE.L, paddingTop: SPACE.S },
  // Chips leave the screen at its edges, not at the bar's.
  chipRow: { flexGrow: 0, marginHorizontal: -SPACE.L },
  chips: { gap: SPACE.S, paddingHorizontal: SPACE.L },
  chip: { minHeight: 36, justifyContent: 'center', paddingHorizontal: SPACE.L, borderRadius: RADIUS.PILL },
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.M },
  choice: { flexShrink: 1, minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 2 },
  text: { fontSize: 13, lineHeight: 20, color: PAPER_TEXT },
  value: { flexShrink: 1 },
  total: { flexShrink: 0, marginLeft: 'auto' },
});
