/*
 * Turns the shortcuts of the home screen into a stack of picture cards that can be pressed. The
 * records and the agents come from two stores, and `bannersOf` filters and translates them on each
 * render, so cards come and go with the language, the agents and the home profile. A press passes
 * one lock shared by the cards, then `open` counts it, checks the app version, leaves what the
 * link asks for in a store and navigates last.
 */
import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useTranslation } from '@/i18n/useTranslation';
import type { MainProfile } from '@/profiles/types';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { usePressLock } from '@/ui/controls/usePressLock';
import { AppImageBackground, buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/AppImage';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useMinimumAppVersionGuard } from '../useMinimumAppVersionGuard';
import { bannersOf, chatLink, isDashboardLink, type Banner } from './banners';
import { OutlinedTitle } from './OutlinedTitle';
import { useShortcutsStore } from './useShortcutsStore';

/** Banners that lead into the app: to the chart of the home profile, to a prepared question, to any other screen. */
export function FeatureShowcaseCarousel({ profile }: { profile?: MainProfile }) {
  const { language } = useTranslation();
  const { BACKGROUND } = useTheme().colors;
  const router = useRouter();
  const { trackEvent } = useEventTracking();
  const lock = usePressLock();
  const { canOpenForMinimumAppVersion, minimumAppVersionDialog } = useMinimumAppVersionGuard();
  const shortcuts = useShortcutsStore((state) => state.shortcuts);
  const agents = useAgentsStore((state) => state.listData);
  const banners = bannersOf(shortcuts, { language, agents, profileId: profile?.id });
  // Stands below all hooks: React needs the same hooks on each render, also when the first banners
  // arrive later.
  if (banners.length === 0) return null;

  // The press is counted before the checks, so a banner that is held back by its version or has no
  // link counts too.
  const open = ({ link, minAppVersion }: Banner) => {
    trackEvent(TRACKING_EVENTS.HOME_CLICK_BANNER, { page: PAGE_NAME.INDEX });
    if (!canOpenForMinimumAppVersion(minAppVersion) || !link) return;
    // A banner for the chart exists only with a profile id, so the second test mainly satisfies
    // the types.
    if (isDashboardLink(link) && profile?.id) {
      useProfilesDashboard
        .getState()
        .updateProfileUserId({ nickname: profile.nickname ?? '', id: profile.id });
    }
    const chat = chatLink(link);
    if (chat) {
      // The link has only the id, but the store gets the whole agent. With `?agent=yue&q=hi` the
      // content is `hi` and the skill an empty string.
      const agent = agents.find(({ id }) => id === chat.agentId);
      if (!agent) return;
      useAgentsStore.getState().updateAgentChatUserId({
        ...agent,
        content: chat.question,
        skillId: chat.skillId,
        source: 'shortcut',
        newChat: true,
      });
    }
    // Comes last, so that the stores are filled before the next screen can read them.
    router.push(link);
  };
  return (
    <View style={styles.stack}>
      {banners.map((banner) => (
        <Pressable
          key={banner.key}
          accessibilityRole="button"
          accessibilityLabel={banner.title || undefined}
          onPress={() => lock.press(() => open(banner))}
        >
          <AppImageBackground
            source={banner.image}
            cacheKey={cacheKeyOf(banner)}
            contentFit="cover"
            style={[styles.card, { backgroundColor: BACKGROUND.BANNER }]}
          >
            {banner.title !== '' && <OutlinedTitle>{banner.title}</OutlinedTitle>}
          </AppImageBackground>
        </Pressable>
      ))}
      {minimumAppVersionDialog}
    </View>
  );
}

/**
 * The link names the picture before the title does, and the key comes last because it holds the
 * place in the list, which may shift. The part made from the address keeps two pictures under one
 * link apart. A bundled picture is a number and gets no key.
 */
const cacheKeyOf = ({ key, title, link, image }: Banner) =>
  typeof image === 'string'
    ? buildAppImageCacheKey(
        'public',
        'home-shortcut-banner',
        link || title || key,
        getStableImageCacheKeyPart(image.trim()),
      )
    : undefined;

const styles = StyleSheet.create({
  stack: { gap: SPACE.L },
  card: {
    height: 100,
    borderRadius: RADIUS.CONTROL,
    overflow: 'hidden',
    justifyContent: 'center',
    alignItems: 'flex-start',
    paddingHorizontal: SPACE.L,
  },
});
