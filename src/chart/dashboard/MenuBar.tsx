/*
 * Draws the row of main tabs for a profile's page. The page owns the selection: it comes in as
 * selectedMenu, and a choice goes out through onChangeMenu without being remembered here. The
 * fixed list of tabs is turned into items on each render, so colours and labels follow the
 * selection, theme and language.
 */
import BookKey from 'lucide-react-native/icons/book-key';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import ClipboardMinus from 'lucide-react-native/icons/clipboard-minus';
import TrendingUp from 'lucide-react-native/icons/trending-up';
import UserMinus from 'lucide-react-native/icons/user-minus';
import { StyleSheet, Text, View } from 'react-native';
import { TabsNameEnum } from '@/bazi/Bazi';
import { useTranslation } from '@/i18n/useTranslation';
import ScrollableTabBar from '@/ui/paging/ScrollableTabBar';
import { useTheme } from '@/ui/theme/ThemeContext';

/**
 * The order here is the order on screen. Each key also completes a translation key under
 * dashboard:tabs, so a new tab needs a label there, too.
 */
const TABS = [
  { key: TabsNameEnum.BasicInfo, Icon: UserMinus },
  { key: TabsNameEnum.FortuneYears, Icon: TrendingUp },
  { key: TabsNameEnum.Year2026Reports, Icon: CalendarDays, isHot: true },
  { key: TabsNameEnum.PersonalityReport, Icon: ClipboardMinus },
  { key: TabsNameEnum.InDepthReports, Icon: BookKey },
];
const HOT = '#ec4899';

interface MenuBarProps {
  selectedMenu: TabsNameEnum;
  /** Also for the tab that is selected already. */
  onChangeMenu: (tab: TabsNameEnum) => void;
}

/** The tabs of a profile's page. */
export function MenuBar({ selectedMenu, onChangeMenu }: MenuBarProps) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, TEXT } = useTheme().colors;
  return (
    <View style={{ backgroundColor: BACKGROUND.QUATERNARY }}>
      <ScrollableTabBar
        selectedItem={selectedMenu}
        onItemSelect={onChangeMenu}
        contentContainerStyle={styles.strip}
        tabStyle={styles.tab}
        items={TABS.map(({ key, Icon, isHot = false }) => {
          const isSelected = key === selectedMenu;
          // Being selected outranks being hot: the Year2026Reports tab is pink only until it is
          // chosen, then it takes TEXT.BLUR like any other selected tab. The lighter font weight
          // of a hot tab is dropped by the same rule.
          const color = isSelected ? TEXT.BLUR : isHot ? HOT : TEXT.PRIMARY;
          return {
            key,
            content: (
              <View style={styles.label}>
                <Icon aria-hidden size={18} color={color} />
                <Text style={[styles.title, { color }, isHot && !isSelected && styles.hot]}>
                  {getTranslation(`dashboard:tabs.${key}`)}
                </Text>
              </View>
            ),
          };
        })}
      />
    </View>
  );
}

/**
 * A tab is 42 high: a line of 20, which is taller than the icon of 18, and 11 of padding above and
 * below.
 */
const styles = StyleSheet.create({
  strip: { gap: 8, paddingHorizontal: 12 },
  // Room for the finger, and for the browser's focus mark.
  tab: { paddingVertical: 11, paddingHorizontal: 8 },
  label: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '500' },
  hot: { fontWeight: '400' },
});
