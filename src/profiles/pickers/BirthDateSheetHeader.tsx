import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { DialogName } from '@/ui/overlay/DialogName';
import { OncePressable } from '@/ui/overlay/OncePressable';
import { SheetHandle } from '@/ui/overlay/SheetHandle';
import { isTabStop, moveAlongTabs } from '@/ui/paging/tabStrip';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { BirthDateType } from '../types';
import { tabTitle } from './birthDateTexts';
import { lettersIn, fontSizeFor } from './labelRoom';

const TABS: readonly BirthDateType[] = ['solar', 'lunar', 'sizhu'];

interface BirthDateSheetHeaderProps {
  tab: BirthDateType;
  onChangeTab: (tab: BirthDateType) => void;
  /** Where there is a step to go back to. */
  onBack?: () => void;
  onConfirm: () => void;
}

export function BirthDateSheetHeader({ tab, onChangeTab, onBack, onConfirm }: BirthDateSheetHeaderProps) {
  const { getTranslation } = useTranslation();
  const { TAB, TEXT } = useTheme().colors;
  const selected = TABS.indexOf(tab);
  const titles = TABS.map((type) => tabTitle(type, getTranslation));
  const actions = [
    ...(onBack
      ? [{ label: getTranslation('home:baziSelect.back'), color: TEXT.SECONDARY, onPress: onBack }]
      : []),
    { label: getTranslation('home:baziSelect.button'), color: TEXT.QUATERNARY, onPress: onConfirm },
  ];

  // All in one size, which a narrow screen makes smaller.
  const { width } = useWindowDimensions();
  const letters = lettersIn([...titles, ...actions.map(({ label }) => label)].join(''));
  const room = width - 2 * PADDING - (TABS.length - 1) * TAB_GAP - actions.length * 2 * ACTION_PADDING;
  const size = { fontSize: fontSizeFor(letters, room, LETTER, 16) };

  return (
    <SheetHandle>
      <View style={styles.header}>
        <DialogName>{getTranslation('home:birthTime')}</DialogName>
        <View
          role="tablist"
          onKeyDown={(event) => moveAlongTabs(event, (index) => onChangeTab(TABS[index] ?? tab))}
          style={styles.tabs}
        >
          {TABS.map((type, index) => (
            <NativePressable
              key={type}
              accessibilityRole="tab"
              accessibilityState={{ selected: type === tab }}
              focusable={isTabStop(index, selected)}
              hitSlop={6}
              onPress={() => onChangeTab(type)}
              style={[styles.tab, type === tab && { borderBottomColor: TAB.ACTIVE_INDICATOR }]}
            >
              <Text
                numberOfLines={1}
                style={[styles.title, size, { color: type === tab ? TAB.ACTIVE_TEXT : TAB.INACTIVE_TEXT }]}
              >
                {titles[index]}
              </Text>
            </NativePressable>
          ))}
        </View>
        {actions.map(({ label, color, onPress }, index) => (
          // The first of two confirmations finds the times of a chart: a double tap would take one that nobody has seen.
          <OncePressable key={label} onPress={onPress} style={styles.action}>
            <Text
              numberOfLines={1}
              style={[styles.title, size, index === actions.length - 1 && styles.confirm, { color }]}
            >
              {label}
            </Text>
          </OncePressable>
        ))}
      </View>
    </SheetHandle>
  );
}

const PADDING = 16;
const TAB_GAP = 14;
const ACTION_PADDING = 6;
/** Width of a letter, as a share of its size. */
const LETTER = 0.56;

const styles = StyleSheet.create({
  header: { height: 64, flexDirection: 'row', alignItems: 'center', paddingHorizontal: PADDING },
  tabs: { flex: 1, flexDirection: 'row', gap: TAB_GAP },
  tab: { paddingTop: 8, paddingBottom: 6, borderBottomWidth: 2, borderBottomColor: 'transparent' },
  title: { lineHeight: 24 },
  action: { minHeight: 44, justifyContent: 'center', paddingHorizontal: ACTION_PADDING },
  confirm: { fontWeight: '600' },
});
