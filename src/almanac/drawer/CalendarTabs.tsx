/*
 * Draws the two calendar tabs of the date drawer and reports which one the user moves to. It holds
 * no state of its own: the chosen tab comes in as a prop, and a press or a key on the strip goes
 * out through onChange, so the highlight moves only once the parent passes the new tab back.
 */
import { StyleSheet, View } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import { isTabStop, moveAlongTabs } from '@/ui/paging/tabStrip';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { CalendarTab } from './dateDraft';

/**
 * The order here is the order on screen and also what the index from moveAlongTabs refers to, so
 * keyboard and layout can't drift apart. An index without a tab falls back to the selected one.
 */
const TABS: readonly CalendarTab[] = ['solar', 'lunar'];

interface CalendarTabsProps {
  tab: CalendarTab;
  titles: Record<CalendarTab, string>;
  onChange: (tab: CalendarTab) => void;
}

export function CalendarTabs({ tab: selected, titles, onChange }: CalendarTabsProps) {
  const { TAB, TEXT } = useTheme().colors;
  return (
    <View
      role="tablist"
      onKeyDown={(event) => moveAlongTabs(event, (index) => onChange(TABS[index] ?? selected))}
      style={styles.tabs}
    >
      {TABS.map((tab, index) => {
        const isSelected = tab === selected;
        return (
          <NativePressable
            key={tab}
            accessibilityRole="tab"
            accessibilityState={{ selected: isSelected }}
            focusable={isTabStop(index, TABS.indexOf(selected))}
            onPress={() => onChange(tab)}
            style={[styles.tab, isSelected && { borderBottomColor: TAB.ACTIVE_INDICATOR }]}
          >
            <Typography variant="b1" color={isSelected ? TEXT.QUATERNARY : TAB.INACTIVE_TEXT}>
              {titles[tab]}
            </Typography>
          </NativePressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', justifyContent: 'center', gap: SPACE.XXL },
  tab: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: SPACE.S,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
});
