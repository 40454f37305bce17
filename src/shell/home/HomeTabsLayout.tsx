import { Tabs } from 'expo-router/js-tabs';
import { useTheme } from '@/ui/theme/ThemeContext';
import { FloatingTabBar } from './FloatingTabBar';

/** The two screens that the home group is made of. */
export function HomeTabsLayout() {
  const { BACKGROUND } = useTheme().colors;
  return (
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
  );
}
