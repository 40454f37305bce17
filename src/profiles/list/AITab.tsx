import { useFocusEffect, useIsFocused, useNavigation } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { Keyboard, Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import { Screen } from '@/ui/controls/Screen';
import DeleteModal from '@/ui/overlay/DeleteModal';
import { useBackPress } from '@/ui/overlay/useBackPress';
import { useLatest } from '@/ui/util/useLatest';
import { useFloatingTabBarContentInset } from '@/ui/util/useFloatingTabBarContentInset';
import { deleteProfiles } from '../api/deleteProfiles';
import type { Profile } from '../types';
import { useProfilesByUserStore } from '../useProfilesByUserStore';
import { AiHeaderRight } from './AiHeaderRight';
import { followUpDeletion } from './followUpDeletion';
import { ProfileSearch } from './ProfileSearch';
import { ProfilesHistoryList } from './ProfilesHistoryList';
import { SwipedRow } from './SwipedRow';
import { useProfilesHistory } from './useProfilesHistory';

interface AITabProps {
  /** It stands in a tab: there is no way back, and a bar floats over its end. */
  isTabRoot?: boolean;
}

/** All profiles that the user keeps: to search, sort, open and delete. */
export default function AITab({ isTabRoot = false }: AITabProps) {
  const { getTranslation: t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const tabBarInset = useFloatingTabBarContentInset();
  const isFocused = useIsFocused();
  const track = useTrack();
  const { pager, isAuthenticated } = useProfilesHistory(isFocused);
  const [swiped] = useState(() => new SwipedRow());
  const isDeleting = useDeleteMode(isFocused, swiped);
  const [deleteTarget, setDeleteTarget] = useState<Profile | null>(null);

  const deleteOne = async (id: string) => {
    setDeleteTarget(null);
    track('PROFILES_CLICK_CONFIRM_DELETE');
    try {
      const { code } = await deleteProfiles({ id });
      if (code === 1) await followUpDeletion(pager, [id]);
    } catch (error) {
      logFailure('Failed to delete profile:', error);
    }
  };

  const listInset = isTabRoot ? tabBarInset : 0;
  return (
    <Screen
      isList
      title={t('me:menu.profilesHistory')}
      showBack={!isTabRoot}
      onBack={isDeleting ? () => leaveDeleteMode(swiped) : undefined}
      right={<AiHeaderRight onBatchDeleteSuccess={(ids) => followUpDeletion(pager, ids)} />}
      contentStyle={{ paddingBottom: isTabRoot ? 0 : bottom }}
    >
      <Pressable accessible={false} tabIndex={-1} onPress={Keyboard.dismiss} style={styles.searchBar}>
        <ProfileSearch pager={pager} onSearch={() => track('PROFILES_SEARCH_BY_NICKNAME')} />
      </Pressable>
      <ProfilesHistoryList
        pager={pager}
        swiped={swiped}
        isAuthenticated={isAuthenticated}
        bottomInset={isDeleting ? Math.max(DELETE_BAR_INSET, listInset) : listInset}
        onRequestDelete={setDeleteTarget}
      />
      <DeleteModal
        visible={deleteTarget !== null}
        label={t('dashboard:operation.deleteReport')}
        confirmModal={() => deleteTarget && deleteOne(deleteTarget.id)}
        closeModal={() => {
          setDeleteTarget(null);
          track('PROFILES_CLICK_CANCEL_DELETE');
        }}
      />
    </Screen>
  );
}

const DELETE_BAR_INSET = 72;

/** Whether profiles are being ticked to be deleted. It ends with the way back, and when another screen comes. */
function useDeleteMode(isFocused: boolean, swiped: SwipedRow): boolean {
  const navigation = useNavigation();
  const track = useLatest(useTrack());
  const isDeleting = useProfilesByUserStore((state) => state.tool === 'delete');
  useBackPress(isDeleting && isFocused, () => leaveDeleteMode(swiped));

  useFocusEffect(
    useCallback(() => {
      track.current('PROFILES_VIEW');
      return () => leaveDeleteMode(swiped);
    }, [swiped, track]),
  );
  useEffect(() => {
    if (isDeleting) swiped.closeOpen();
    // Swiping back would lose the ticks without a word.
    navigation.setOptions({ gestureEnabled: !isDeleting, headerBackButtonMenuEnabled: false });
  }, [isDeleting, navigation, swiped]);
  return isDeleting;
}

function leaveDeleteMode(swiped: SwipedRow): void {
  const { updateTool, updateCheckDeleteData } = useProfilesByUserStore.getState();
  updateTool('');
  updateCheckDeleteData([]);
  swiped.closeOpen();
}

function useTrack() {
  const { trackEvent } = useEventTracking();
  return (name: keyof typeof TRACKING_EVENTS) => trackEvent(name, { page: PAGE_NAME.AI_REPORTS });
}

const styles = StyleSheet.create({ searchBar: { paddingHorizontal: 16, paddingVertical: 12 } });
