import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useAuth } from '@/auth/useAuth';
import { DigitalAsset } from '@/creations/drawer/DigitalAsset';
import { watchDefaultHomeProfile, type DefaultProfileResolution } from '@/home/homeProfile';
import { useTranslation } from '@/i18n/useTranslation';
import EmptyProfileCard from '@/profiles/cards/EmptyProfileCard';
import ProfileCard from '@/profiles/cards/ProfileCard';
import { useHomeProfile } from '@/profiles/HomeProfileContext';
import { formatBirthTime } from '@/profiles/list/profileTexts';
import SwitchProfileModal from '@/profiles/list/SwitchProfileModal';
import type { Profile } from '@/profiles/types';
import Button from '@/ui/controls/Button';
import { ListState } from '@/ui/loading/ListState';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { COLUMN_WIDTH } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { getZodiacIconSource } from '@/ui/theme/zodiacIcon';
import { RecentConversations } from './RecentConversations';
import { UserCenter } from './UserCenter';

interface HomeDrawerContentProps {
  isOpen: boolean;
  /** Closes the drawer. Whatever leads elsewhere does that first. */
  onDismiss: () => void;
}

/** What a signed-in user finds behind the home screens: the own profile, what was made and said last, the account. */
export function HomeDrawerContent({ isOpen, onDismiss }: HomeDrawerContentProps) {
  const { userInfo } = useAuth();
  const { getTranslation: t } = useTranslation();
  const { BORDER } = useTheme().colors;
  const { top, bottom } = useSafeAreaInsets();
  const router = useRouter();

  return (
    <View style={[styles.drawer, { paddingTop: top }]}>
      <OwnProfile onNavigate={onDismiss} />
      <NoScrollBarScrollView style={styles.middle} contentContainerStyle={styles.sections}>
        <DigitalAsset isOpen={isOpen} onNavigate={onDismiss} />
        <RecentConversations onNavigate={onDismiss} />
      </NoScrollBarScrollView>
      <View style={[styles.account, { borderColor: BORDER.TERTIARY, paddingBottom: Math.max(16, bottom) }]}>
        {userInfo ? (
          <UserCenter onNavigate={onDismiss} />
        ) : (
          <Button
            size="large"
            allowTextWrap
            onPress={() => {
              onDismiss();
              router.push('/me');
            }}
          >
            {t('home:goToMe')}
          </Button>
        )}
      </View>
    </View>
  );
}

function OwnProfile({ onNavigate }: { onNavigate: () => void }) {
  const { profile, setProfile } = useHomeProfile();
  const { getTranslation: t } = useTranslation();
  const { trackEvent } = useEventTracking();
  const { BORDER } = useTheme().colors;
  const router = useRouter();
  const [isSwitching, setIsSwitching] = useState(false);
  const [resolution, setResolution] = useState<DefaultProfileResolution>();
  useEffect(() => watchDefaultHomeProfile(setResolution), []);
  // A profile may have none.
  const gender = profile && ['女', '男'][profile.gender];

  return (
    <View style={[styles.profile, { borderColor: BORDER.TERTIARY }]}>
      {profile ? (
        <ProfileCard
          grouped
          profile={profile}
          zodiacSource={getZodiacIconSource(profile.zodiac)}
          genderText={gender && t(`home:reports.gender.${gender}`)}
          birthDateTime={birthText(profile)}
          onNavigate={onNavigate}
          onSwitchPress={() => {
            setIsSwitching(true);
            trackEvent(TRACKING_EVENTS.HOME_CLICK_SWITCH_PROFILES, { page: PAGE_NAME.INDEX });
          }}
        />
      ) : resolution === 'empty' ? (
        <EmptyProfileCard
          title={t('home:reports.addFirstProfileTitle')}
          onPress={() => {
            trackEvent(TRACKING_EVENTS.HOME_CLICK_ADD_PROFILE, { page: PAGE_NAME.INDEX });
            onNavigate();
            router.push('/ai/home');
          }}
        />
      ) : (
        <ListState isSmall state={resolution === 'error' ? 'failed' : 'loading'} />
      )}
      <SwitchProfileModal
        visible={isSwitching}
        onClose={() => setIsSwitching(false)}
        onProfileSelected={setProfile}
      />
    </View>
  );
}

const birthText = ({ solarTime }: Profile) =>
  solarTime?.year && solarTime.month && solarTime.day ? formatBirthTime(solarTime) : '';

const styles = StyleSheet.create({
  drawer: { flex: 1, width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' },
  profile: {
    marginHorizontal: 16,
    marginTop: 16,
    borderWidth: 1,
    borderRadius: 12,
    overflow: 'hidden',
  },
  middle: { flex: 1 },
  sections: { padding: 16, gap: 24 },
  account: { borderTopWidth: StyleSheet.hairlineWidth, paddingTop: 16, paddingHorizontal: 16 },
});
