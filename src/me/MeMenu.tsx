/*
 * Draws the list of settings rows, each of which pushes a route under /me. Language, account
 * settings and the about page are there for guests too; the other rows need isSignedIn. The rows
 * for profiles and memory also report the click before they navigate. What the agents remember
 * comes in as a prop, while the language and the hint of an update come from hooks.
 */
import { useRouter } from 'expo-router';
import Brain from 'lucide-react-native/icons/brain';
import Settings from 'lucide-react-native/icons/settings';
import SmilePlus from 'lucide-react-native/icons/smile-plus';
import UserCog from 'lucide-react-native/icons/user-cog';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import type { UserMemory } from '@/chat/engine/api/userMemory';
import { getAppVersionDisplay } from '@/core/config/VersionUtils';
import { LanguageMap } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import { SettingsList, SettingsRow, SettingsSpacer } from '@/ui/controls/SettingsRow';
import { AppImage } from '@/ui/media/AppImage';
import { ME_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useAppUpdateAvailability } from '@/updates/useVersionCheck';

interface MeMenuProps {
  /**
   * Comes from the caller and not from the session, because MeScreen keeps it true while a
   * sign-out is running.
   */
  isSignedIn: boolean;
  /** `null` while it isn't known what the agents remember. */
  memory: UserMemory | null;
}

/** The ways on from the me screen. */
export function MeMenu({ isSignedIn, memory }: MeMenuProps) {
  const { getTranslation: t, language } = useTranslation();
  const { trackEvent } = useEventTracking();
  const { hasUpdate } = useAppUpdateAvailability();
  const router = useRouter();
  const { MENU } = useTheme().colors.ICON;
  const page = PAGE_NAME.ME_SETTINGS;
  // Shared by the lucide icons. ICON is declared further down, which works because the component
  // first runs after the whole module has been evaluated.
  const drawn = { size: ICON, color: MENU };

  // The memory row has no value while memory is null, so nobody reads a count before it is known.
  // A language without an entry in LanguageMap likewise leaves its row without a value.
  return (
    <SettingsList>
      {isSignedIn && (
        <>
          <SettingsSpacer />
          <SettingsRow
            icon={<Picture source={ME_ICONS.ARCHIVE} />}
            title={t('me:menu.profilesHistory')}
            onPress={() => {
              // Reported with the page people are leaving, not the one that opens.
              trackEvent(TRACKING_EVENTS.ME_CLICK_PROFILE_LIST, { page });
              router.push('/me/settings/profilesHistory');
            }}
          />
          <SettingsSpacer />
          <SettingsRow
            icon={<SmilePlus {...drawn} />}
            title={t('me:menu.inviteFriends')}
            onPress={() => router.push('/me/invite')}
          />
        </>
      )}
      <SettingsSpacer />
      {isSignedIn && (
        <SettingsRow
          icon={<Brain {...drawn} />}
          title={t('me:menu.memory')}
          value={memory ? memoryStatus(memory, t) : undefined}
          onPress={() => {
            trackEvent(TRACKING_EVENTS.ME_CLICK_MEMORY, { page });
            router.push('/me/settings/memory');
          }}
        />
      )}
      <SettingsRow
        icon={<Picture source={ME_ICONS.LANGUAGE_SELECTION} />}
        title={t('me:menu.languageSelection')}
        value={LanguageMap[language]?.label}
        onPress={() => router.push('/me/settings/changeLanguage')}
      />
      {isSignedIn && (
        <SettingsRow
          icon={<Settings {...drawn} />}
          title={t('me:menu.generalSettings')}
          onPress={() => router.push('/me/settings/general')}
        />
      )}
      <SettingsRow
        icon={<UserCog {...drawn} />}
        title={t('me:menu.accountSettings')}
        onPress={() => router.push('/me/settings/other')}
      />
      {isSignedIn && (
        <SettingsRow
          icon={<Picture source={ME_ICONS.MESSAGE_SQUARE_TEXT} />}
          title={t('me:menu.feedback')}
          onPress={() => router.push('/me/settings/feedback')}
        />
      )}
      <SettingsRow
        icon={<Picture source={ME_ICONS.ABOUT_US} />}
        title={t('me:menu.aboutUs')}
        value={getAppVersionDisplay(t('me:menu.versionPrefix'))}
        hasDot={hasUpdate}
        onPress={() => router.push('/me/settings/aboutUs')}
      />
    </SettingsList>
  );
}

/**
 * Disabled goes before the count: with three memories and disabled set, the text is the one for
 * disabled. Otherwise the length is passed on, so an empty list counts as enabled with 0.
 */
const memoryStatus = (
  { disabled, memory }: UserMemory,
  t: ReturnType<typeof useTranslation>['getTranslation'],
) =>
  disabled
    ? t('me:memory.status.disabled')
    : t('me:memory.menuStatus.enabledWithCount', { count: memory.length });

/**
 * Hidden from screen readers because the title of the row already says what it is. With "contain"
 * a picture that isn't square is shown whole instead of being cropped.
 */
const Picture = ({ source }: Pick<ComponentProps<typeof AppImage>, 'source'>) => (
  <AppImage aria-hidden source={source} contentFit="contain" style={styles.picture} />
);

/**
 * One size for the lucide icons and the pictures, so that the titles beside them line up.
 */
const ICON = 22;

const styles = StyleSheet.create({ picture: { width: ICON, height: ICON } });
