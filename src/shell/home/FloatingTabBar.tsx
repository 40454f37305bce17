import { usePathname, useRouter } from 'expo-router';
import type { BottomTabBarProps } from 'expo-router/js-tabs';
import Archive from 'lucide-react-native/icons/archive';
import House from 'lucide-react-native/icons/house';
import MessageCircleQuestionMark from 'lucide-react-native/icons/message-circle-question-mark';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAuth } from '@/auth/useAuth';
import { QUILMAR_AGENT_ID } from '@/chat/engine/AgentIds';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useTranslation } from '@/i18n/useTranslation';
import { useProfilesByUserStore } from '@/profiles/useProfilesByUserStore';
import NativePressable from '@/ui/controls/NativePressable';
import { SHADOW } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { outOfReach } from '@/ui/util/outOfReach';
import {
  FLOATING_TAB_BAR_HEIGHT,
  FLOATING_TAB_BAR_TOP_PADDING,
  getFloatingTabBarBottomPadding,
} from '@/ui/util/useFloatingTabBarContentInset';

const TABS = {
  index: { label: 'global:tabBar.home', Icon: House },
  profiles: { label: 'global:tabBar.profiles', Icon: Archive },
} as const;
const isTab = (name: string): name is keyof typeof TABS => name in TABS;

type FloatingTabBarProps = Pick<BottomTabBarProps, 'state' | 'navigation'>;

/** Floats over the end of the home screens: the tabs, and beside them the way into a new conversation. */
export function FloatingTabBar({ state, navigation }: FloatingTabBarProps) {
  const { isAuthenticated, isLoading } = useAuth();
  const isOnboarding = usePathname().startsWith('/onboarding');
  const { bottom } = useSafeAreaInsets();
  const isNarrow = useWindowDimensions().width <= NARROW_WIDTH;
  const { getTranslation: t } = useTranslation();
  const { BACKGROUND, BORDER, BUTTON, TEXT } = useTheme().colors;
  const router = useRouter();
  const isUnderDeleteBar = useProfilesByUserStore(({ tool }) => tool === 'delete');
  if (!isAuthenticated || isLoading || isOnboarding) return null;

  const open = (route: (typeof state.routes)[number], isFocused: boolean) => {
    const event = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
    if (!isFocused && !event.defaultPrevented) navigation.navigate(route.name, route.params);
  };
  const startConversation = () => {
    const { listData, updateAgentChatUserId } = useAgentsStore.getState();
    const mainAgent = listData.find(({ id }) => id === QUILMAR_AGENT_ID);
    updateAgentChatUserId({
      ...(mainAgent ?? { id: QUILMAR_AGENT_ID, name: 'QUILMAR AI' }),
      content: '',
      threadId: '',
      newChat: true,
    });
    router.push('/ai/reports/agentChat');
  };

  return (
    <View
      {...outOfReach(isUnderDeleteBar)}
      pointerEvents="box-none"
      style={[
        styles.bar,
        { paddingBottom: getFloatingTabBarBottomPadding(bottom), paddingHorizontal: isNarrow ? 12 : 16 },
      ]}
    >
      <View
        accessibilityRole="tablist"
        style={[
          styles.pill,
          styles.raised,
          { width: isNarrow ? 164 : 180, backgroundColor: BACKGROUND.CARD, borderColor: BORDER.LIGHT },
        ]}
      >
        {state.routes.map((route, index) => {
          if (!isTab(route.name)) return null;
          const { label, Icon } = TABS[route.name];
          const isFocused = index === state.index;
          const color = isFocused ? TEXT.QUATERNARY : TEXT.SECONDARY;
          return (
            <NativePressable
              key={route.key}
              accessibilityRole="tab"
              accessibilityLabel={t(label)}
              accessibilityState={{ selected: isFocused }}
              testID={`bottom-tab-${route.name}`}
              onPress={() => open(route, isFocused)}
              onLongPress={() => navigation.emit({ type: 'tabLongPress', target: route.key })}
              style={[styles.tab, isFocused && { backgroundColor: BACKGROUND.SECONDARY }]}
            >
              <Icon color={color} size={21} strokeWidth={isFocused ? 1.9 : 1.6} />
              <Text
                numberOfLines={1}
                maxFontSizeMultiplier={1.1}
                style={[styles.label, { color, fontWeight: isFocused ? '600' : '500' }]}
              >
                {t(label)}
              </Text>
            </NativePressable>
          );
        })}
      </View>
      <NativePressable
        accessibilityLabel={t('global:tabBar.newChat')}
        testID="bottom-tab-new-chat"
        onPress={startConversation}
        style={[styles.newChat, styles.raised, { backgroundColor: BUTTON.SOFT_PRIMARY.BACKGROUND }]}
      >
        <MessageCircleQuestionMark color={BUTTON.SOFT_PRIMARY.TEXT} size={22} strokeWidth={1.7} />
        <Text
          numberOfLines={1}
          maxFontSizeMultiplier={1.1}
          style={[styles.newChatLabel, { color: BUTTON.SOFT_PRIMARY.TEXT }]}
        >
          {t('global:tabBar.newChat')}
        </Text>
      </NativePressable>
    </View>
  );
}

/** Up to this window width the bar is a little closer. */
const NARROW_WIDTH = 360;

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingTop: FLOATING_TAB_BAR_TOP_PADDING,
  },
  raised: { boxShadow: SHADOW.RAISED },
  pill: {
    height: FLOATING_TAB_BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    padding: 3,
    borderRadius: FLOATING_TAB_BAR_HEIGHT / 2,
    borderWidth: 1,
  },
  tab: {
    flex: 1,
    minWidth: 48,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    borderRadius: 23,
  },
  label: { fontSize: 11, lineHeight: 14 },
  newChat: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
  },
  newChatLabel: { fontSize: 10, lineHeight: 13, fontWeight: '600' },
});
