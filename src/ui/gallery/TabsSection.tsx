import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import ScrollableTabBar from '@/ui/paging/ScrollableTabBar';
import ComponentSwitcher from '@/ui/paging/TabSwitcher';
import Typography from '@/ui/theme/Typography';
import Specimen from './Specimen';

const TABS = ['lifeOverview', 'fortuneYears', 'inDepthReports', 'personalityReport'];

export default function TabsSection() {
  const { getTranslation } = useTranslation();
  const [selected, setSelected] = useState(TABS[0]);
  const [page, setPage] = useState('0');
  const label = (tab: string) => getTranslation(`dashboard:tabs.${tab}`);

  return (
    <>
      <Specimen isFullWidth title="Strip that centres the selected tab">
        <ScrollableTabBar
          items={TABS.map((tab) => ({
            key: tab,
            content: (
              <Typography variant="b2" style={{ color: tab === selected ? '#6B440D' : '#666666' }}>
                {label(tab)}
              </Typography>
            ),
          }))}
          selectedItem={selected}
          onItemSelect={setSelected}
          contentContainerStyle={styles.strip}
          tabStyle={styles.tab}
          activeTabStyle={styles.activeTab}
        />
      </Specimen>
      <Specimen isFullWidth title={`Pages: swipe them, or use the bar. Shown: ${page}`}>
        <View style={styles.switcher}>
          <ComponentSwitcher
            tabs={TABS.slice(0, 3).map((tab, index) => ({
              key: String(index),
              label: label(tab),
              header: (
                <Typography variant="h6" style={styles.pageHeader}>
                  {label(tab)}
                </Typography>
              ),
              component: (
                <View style={[styles.page, { backgroundColor: PAGE_COLORS[index] }]}>
                  <Button variant="secondary">{label(tab)}</Button>
                </View>
              ),
            }))}
            activeTabKey={page}
            onTabChange={setPage}
            showHeaders
          />
        </View>
        <Button variant="text" onPress={() => setPage('2')}>
          Show the last page from outside
        </Button>
      </Specimen>
    </>
  );
}

const PAGE_COLORS = ['#FFFBF5', '#F8F0E3', '#FFF2DF'];

const styles = StyleSheet.create({
  strip: { paddingHorizontal: 8, gap: 8 },
  tab: { paddingHorizontal: 14, paddingVertical: 8, borderRadius: 18, backgroundColor: '#F0ECE6' },
  activeTab: { backgroundColor: '#F7D7A9' },
  switcher: { height: 260 },
  pageHeader: { padding: 14 },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
