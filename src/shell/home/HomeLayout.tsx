import { useFocusEffect } from 'expo-router';
import { Drawer, useDrawerStatus, type DrawerContentComponentProps } from 'expo-router/drawer';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useAuth } from '@/auth/useAuth';
import { useBootstrapStore } from '@/auth/useBootstrapStore';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { bootstrapHomeAgents } from '@/home/homeAgents';
import { bootstrapHomeShortcuts } from '@/home/homeBootstrap';
import { useTranslation } from '@/i18n/useTranslation';
import { holdFocus } from '@/platform/focusScope';
import { Gradually } from '@/ui/paging/Gradually';
import { useTheme } from '@/ui/theme/ThemeContext';
import { outOfReach } from '@/ui/util/outOfReach';
import { HomeDrawerContent } from './HomeDrawer';
import { bootstrapThreads } from './threadBootstrap';
import { useCatchUp } from './useCatchUp';

const SWIPE_EDGE = 72;
const DRAWER_SHARE = 0.8;
/** A double tap on what opens the drawer must not press what comes to lie there. */
const DEAF_MS = 400;

/** The tabs with the drawer behind them, which only signed-in users have. Empty until the splash screen has gone. */
export function TabLayout() {
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  const { isAuthenticated, isLoading } = useAuth();
  const { getTranslation } = useTranslation();
  const isStarted = useBootstrapStore(({ preprocessingComplete }) => preprocessingComplete);
  const attempt = useCatchUp(isStarted && isAuthenticated);
  useHomeLists(isStarted, attempt);
  useThreadList(isStarted, attempt);
  if (!isStarted) return null;

  return (
    <Drawer
      initialRouteName="(tabs)"
      drawerContent={(props) =>
        !isLoading && (isAuthenticated ? <DrawerContent {...props} /> : <NoDrawer {...props} />)
      }
      screenOptions={{
        headerShown: false,
        drawerPosition: 'left',
        drawerType: 'front',
        overlayColor: 'rgba(0, 0, 0, 0.5)',
        overlayAccessibilityLabel: getTranslation('global:buttons.back'),
        swipeEnabled: isAuthenticated,
        swipeEdgeWidth: isAuthenticated ? SWIPE_EDGE : 0,
        drawerStyle: {
          width: isAuthenticated ? Math.round(width * DRAWER_SHARE) : 0,
          backgroundColor: colors.BACKGROUND.ROOT,
        },
        sceneStyle: { backgroundColor: colors.BACKGROUND.ROOT },
      }}
    >
      <Drawer.Screen name="(tabs)" options={{ title: 'Home' }} />
    </Drawer>
  );
}

/** It stays drawn while it is closed, so that it opens at once; but nobody should come across it there. */
function DrawerContent({ navigation }: DrawerContentComponentProps) {
  const isOpen = useDrawerStatus() === 'open';
  const content = useRef<View>(null);
  // The screen beneath can't be reached then, but a tap on it closes the drawer.
  useEffect(() => (isOpen ? holdFocus(content.current, { leavesRest: true }) : undefined), [isOpen]);
  const [isListening, setIsListening] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsListening(isOpen), isOpen ? DEAF_MS : 0);
    return () => clearTimeout(timer);
  }, [isOpen]);
  const wasLeft = useRef(false);
  // The back button of a browser brings the drawer back as it was before it closed for the next screen.
  useFocusEffect(
    useCallback(() => {
      if (wasLeft.current) navigation.closeDrawer();
      wasLeft.current = false;
    }, [navigation]),
  );
  const leave = () => {
    wasLeft.current = true;
    navigation.closeDrawer();
  };
  return (
    <View
      ref={content}
      tabIndex={-1}
      {...outOfReach(!isOpen)}
      style={[styles.fill, { pointerEvents: isListening ? 'auto' : 'none' }]}
    >
      <Gradually first={0}>
        <HomeDrawerContent isOpen={isOpen} onDismiss={leave} />
      </Gradually>
    </View>
  );
}

/** The back button of a browser can open the drawer of somebody who has signed out since. */
function NoDrawer({ navigation }: DrawerContentComponentProps) {
  const isOpen = useDrawerStatus() === 'open';
  useEffect(() => {
    if (isOpen) navigation.closeDrawer();
  }, [isOpen, navigation]);
  return null;
}

/** Agents and shortcuts come in the language of the app: each change of it empties the lists and loads them anew. */
function useHomeLists(isStarted: boolean, attempt: number): void {
  const { language } = useTranslation();
  const current = useRef(language);
  const loaded = useRef(language);
  useEffect(() => {
    current.current = language;
    if (!isStarted) return;
    const load = {
      language,
      resetBeforeCacheRead: language !== loaded.current,
      shouldApply: () => language === current.current,
    };
    loaded.current = language;
    void bootstrapHomeAgents(load);
    void bootstrapHomeShortcuts(load);
  }, [isStarted, language, attempt]);
}

function useThreadList(preprocessingComplete: boolean, attempt: number): void {
  const { isAuthenticated, isLoading: isAuthLoading, userInfo } = useAuth();
  const userId = userInfo?.id;
  const hasAgents = useAgentsStore(({ listData }) => listData.length > 0);
  const isListLoading = useAgentsStore((state) => state.isListLoading);
  useEffect(
    () =>
      bootstrapThreads({
        preprocessingComplete,
        isAuthenticated,
        isAuthLoading,
        userId,
        hasAgents,
        isListLoading,
      }),
    [preprocessingComplete, isAuthenticated, isAuthLoading, userId, hasAgents, isListLoading, attempt],
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
