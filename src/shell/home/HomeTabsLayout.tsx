import { useDrawerStatus } from 'expo-router/drawer';
import { Tabs } from 'expo-router/js-tabs';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';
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

const styles = StyleSheet.create({ fill: { flex: 1 } });
