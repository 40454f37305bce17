import { useRouter, type Href } from 'expo-router';
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { FlatList, Keyboard, StyleSheet, useWindowDimensions, View } from 'react-native';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { useTapOnlyTouch } from '@/ui/controls/useTapOnlyPress';
import { ListState } from '@/ui/loading/ListState';
import { NextPageFooter } from '@/ui/loading/NextPageFooter';
import AppModal from '@/ui/overlay/AppModal';
import { DialogName } from '@/ui/overlay/DialogName';
import { useOpening } from '@/ui/overlay/useOpening';
import { PartBoundary } from '@/ui/util/PartBoundary';
import type { MainProfile, Profile } from '../types';
import { choiceLimit, isChosen, toggleChoice } from './choice';
import { NoProfiles } from './NoProfiles';
import { ProfileSearch } from './ProfileSearch';
import { SwitchProfileFooter } from './SwitchProfileFooter';
import { SwitchProfileRow } from './SwitchProfileRow';
import { useListFromTop } from './useListFromTop';
import { useProfileChoice, withChartSummary } from './useProfileChoice';

export interface SwitchProfileModalProps {
  visible: boolean;
  /** The dialog wants to go. The caller hides it. */
  onClose: () => void;
  /** One profile was chosen. */
  onProfileSelected?: (profile: MainProfile) => void;
  /** Several were, with `multiSelect`. */
  onProfilesSelected?: (profiles: Profile[]) => void;
  multiSelect?: boolean;
  /** The one profile that is chosen becomes the user's own first. */
  setAsDefaultOnSelect?: boolean;
  defaultSelectedProfiles?: Profile[];
  /** With `multiSelect`. Only a number from 1 on sets a limit. */
  maxSelect?: number;
  addProfileHref?: Href;
}

/** The dialog in which people are picked from the user's profiles: one to switch to, or several. */
export default function SwitchProfileModal({
  visible,
  onClose,
  onProfileSelected,
  onProfilesSelected,
  multiSelect = false,
  setAsDefaultOnSelect = true,
  defaultSelectedProfiles = [],
  maxSelect,
  addProfileHref = '/ai/home',
}: SwitchProfileModalProps) {
  const { getTranslation: t } = useTranslation();
  const router = useRouter();
  const window = useWindowDimensions();
  const list = useProfileChoice(visible);
  const { pager, profiles, isAuthenticated, isLoading } = list;
  const rows = useListFromTop(pager);
  const keyboardTaps = useTapOnlyTouch(Keyboard.dismiss);
  const limit = choiceLimit(multiSelect ? maxSelect : 1);
  const [chosen, setChosen] = useState<Profile[]>([]);
  const [isPicking, setIsPicking] = useState(false);
  const watchOpening = useOpening(visible);

  const [wasVisible, setWasVisible] = useState(false);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setChosen(defaultSelectedProfiles.slice(0, limit));
  }

  const pick = async (profile: Profile) => {
    setIsPicking(true);
    const isStillOpen = watchOpening();
    try {
      if (setAsDefaultOnSelect && !(await list.makeDefault(profile))) return;
      const picked = await withChartSummary(profile);
      onProfileSelected?.(setAsDefaultOnSelect ? { ...picked, isDefault: true } : picked);
      if (isStillOpen()) onClose();
    } catch (error) {
      logFailure('Failed to select profile:', error);
    } finally {
      setIsPicking(false);
    }
  };
  const press = (profile: Profile) => {
    if (multiSelect) setChosen(toggleChoice(chosen, profile, limit));
    else if (!isPicking) void pick(profile);
  };
  const isFull = multiSelect && limit > 1 && chosen.length >= limit;

  return (
    <AppModal
      visible={visible}
      variant="dialog"
      dialogSize="wide"
      onRequestClose={onClose}
      onBackdropPress={onClose}
    >
      <DialogName>{t('agent:agentchat.profileSelectorTitle')}</DialogName>
      <View {...keyboardTaps.handlers} style={styles.content}>
        <View style={styles.search}>
          <ProfileSearch pager={pager} />
        </View>
        {isLoading && profiles.length === 0 ? (
          <ListState state="loading" style={{ minHeight: loadingHeight(window.height) }} />
        ) : (
          <FlatList
            ref={rows}
            data={profiles}
            keyExtractor={({ id }) => String(id)}
            renderItem={({ item }) => {
              const isSelected = isChosen(chosen, item);
              return (
                <PartBoundary resetKey={item}>
                  <SwitchProfileRow
                    profile={item}
                    isSelected={isSelected}
                    multiSelect={multiSelect}
                    isStacked={window.width <= NARROW_WIDTH}
                    disabled={isLoading || isPicking}
                    isBeyondLimit={isFull && !isSelected}
                    onPress={press}
                  />
                </PartBoundary>
              );
            }}
            initialNumToRender={10}
            maxToRenderPerBatch={10}
            updateCellsBatchingPeriod={50}
            windowSize={10}
            removeClippedSubviews
            onScrollBeginDrag={() => {
              Keyboard.dismiss();
              keyboardTaps.markTouchMoved();
            }}
            onEndReachedThreshold={0.5}
            onEndReached={() => void pager.loadMore()}
            refreshing={list.isRefreshing}
            onRefresh={() => void pager.refresh()}
            keyboardShouldPersistTaps="handled"
            ListHeaderComponent={
              isAuthenticated ? (
                <View style={styles.add}>
                  <Button
                    allowTextWrap
                    leftIcon={<Plus size={18} color="#6B440D" />}
                    onPress={() => {
                      router.push(addProfileHref);
                      onClose();
                    }}
                  >
                    {t('me:menu.addReport')}
                  </Button>
                </View>
              ) : null
            }
            ListEmptyComponent={<NoProfiles pager={pager} isAuthenticated={isAuthenticated} />}
            ListFooterComponent={<NextPageFooter isLoading={list.isLoadingMore} />}
            style={styles.list}
          />
        )}
        <SwitchProfileFooter
          count={multiSelect ? chosen.length : undefined}
          onConfirm={() => {
            onProfilesSelected?.(chosen.slice(0, limit));
            onClose();
          }}
          onManage={
            isAuthenticated
              ? () => {
                  onClose();
                  router.push('/me/settings/profilesHistory');
                }
              : undefined
          }
        />
      </View>
    </AppModal>
  );
}

/** Up to this window width a row has no room for its texts side by side. */
const NARROW_WIDTH = 340;

/** Low windows must still show what stands around the list. */
const loadingHeight = (windowHeight: number): number => {
  if (windowHeight >= 620) return 220;
  return windowHeight >= 520 ? 168 : 112;
};

const styles = StyleSheet.create({
  content: { flexShrink: 1 },
  search: { padding: 16, paddingBottom: 12 },
  list: { flexGrow: 0, flexShrink: 1 },
  add: { paddingHorizontal: 16, paddingBottom: 12 },
});
