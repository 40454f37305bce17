import { useIsFocused } from 'expo-router';
import { useDrawerStatus } from 'expo-router/drawer';
import { Tabs } from 'expo-router/js-tabs';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';
import { MainLandmark } from '@/ui/util/MainLandmark';
import { outOfReach } from '@/ui/util/outOfReach';
import { FloatingTabBar } from './FloatingTabBar';

/** The two screens that the home group is made of. Under the open drawer they can't be reached. */
export function HomeTabsLayout() {
  const { BACKGROUND } = useTheme().colors;
  const isUnderDrawer = useDrawerStatus() === 'open';
  return (
    <View {...outOfReach(isUnderDrawer)} style={styles.fill}>
      <Tabs
        initialRouteName="index"
        tabBar={({ state, navigation }) => <FloatingTabBar state={state} navigation={navigation} />}
        screenLayout={({ children }) => <TabScreen>{children}</TabScreen>}
        screenOptions={{
          headerShown: false,
          tabBarHideOnKeyboard: true,
          sceneStyle: { backgroundColor: BACKGROUND.PRIMARY },
        }}
      >
        <Tabs.Screen name="index" />
        <Tabs.Screen name="profiles" />
      </Tabs>
    </View>
  );
}

/** Both stay drawn, one over the other. */
function TabScreen({ children }: { children: ReactNode }) {
  const isInFront = useIsFocused();
  return (
    <View {...outOfReach(!isInFront)} style={styles.fill}>
      <MainLandmark>{children}</MainLandmark>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
