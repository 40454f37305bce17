import { useRouter } from 'expo-router';
import { useState } from 'react';
import { FlatList, Keyboard, StyleSheet, useWindowDimensions } from 'react-native';
import { useStore } from 'zustand';
import { NextPageFooter } from '@/ui/loading/NextPageFooter';
import { PartBoundary } from '@/ui/util/PartBoundary';
import type { Profile } from '../types';
import { useProfilesByUserStore } from '../useProfilesByUserStore';
import { useProfilesDashboard } from '../useProfilesDashboard';
import { NoProfiles } from './NoProfiles';
import type { ProfilePager } from './ProfilePager';
import { PROFILE_ROW_HEIGHT, ProfileRow } from './ProfileRow';
import type { SwipedRow } from './SwipedRow';
import { useListFromTop } from './useListFromTop';

interface ProfilesHistoryListProps {
  pager: ProfilePager;
  swiped: SwipedRow;
  isAuthenticated: boolean;
  /** Kept free under the last row. */
  bottomInset: number;
  onRequestDelete: (profile: Profile) => void;
}

/** The rows. Typing in the search box draws none of them anew. */
export function ProfilesHistoryList(props: ProfilesHistoryListProps) {
  const { pager, swiped, isAuthenticated, bottomInset, onRequestDelete } = props;
  const router = useRouter();
  const window = useWindowDimensions();
  const [height, setHeight] = useState(window.height);
  const rowsAtOnce = Math.max(8, Math.ceil(height / PROFILE_ROW_HEIGHT) + 2);

  const profiles = useProfilesByUserStore((state) => state.profilesByUser);
  const isDeleting = useProfilesByUserStore((state) => state.tool === 'delete');
  const selected = useProfilesByUserStore((state) => state.checkDeleteData);
  const selectedIds = new Set(selected.map(({ id }) => id));
  const list = useListFromTop(pager);
  const isRefreshing = useStore(pager.activity, (activity) => activity.isRefreshing);
  const isLoadingMore = useStore(pager.activity, (activity) => activity.isLoadingMore);

  const open = ({ id, nickname }: Profile) => {
    if (swiped.isMoving() || swiped.closeOpen()) return;
    router.push('/ai/reports/dashboard');
    useProfilesDashboard.getState().updateProfileUserId({ id, nickname });
  };

  const startScroll = () => {
    pager.noteScroll();
    swiped.closeOpen();
  };
  // In a tall window the end is near from the start, and isn't reported again when the user scrolls.
  const isEndNear = profiles.length * PROFILE_ROW_HEIGHT <= height * (1 + END_THRESHOLD);

  return (
    <FlatList
      ref={list}
      data={profiles}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item }) => (
        <PartBoundary resetKey={item}>
          <ProfileRow
            item={item}
            isDeleting={isDeleting}
            isSelected={selectedIds.has(item.id)}
            swiped={swiped}
            onPressItem={open}
            onRequestDelete={onRequestDelete}
            checkClickHandle={toggleSelected}
          />
        </PartBoundary>
      )}
      getItemLayout={getProfileItemLayout}
      initialNumToRender={rowsAtOnce}
      maxToRenderPerBatch={rowsAtOnce}
      updateCellsBatchingPeriod={16}
      windowSize={7}
      removeClippedSubviews={false}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      onScrollBeginDrag={() => {
        startScroll();
        Keyboard.dismiss();
      }}
      // A mouse wheel scrolls without dragging.
      onScroll={({ nativeEvent }) => {
        if (nativeEvent.contentOffset.y > 0) startScroll();
      }}
      onEndReachedThreshold={END_THRESHOLD}
      onEndReached={() => {
        if (isEndNear || pager.hasScrolled()) void pager.loadMore();
      }}
      refreshing={isRefreshing}
      onRefresh={() => void pager.refresh()}
      keyboardShouldPersistTaps="handled"
      ListEmptyComponent={<NoProfiles pager={pager} isAuthenticated={isAuthenticated} />}
      ListFooterComponent={<NextPageFooter isLoading={isLoadingMore} />}
      contentContainerStyle={[styles.content, { paddingBottom: bottomInset }]}
      style={styles.list}
    />
  );
}

/** In visible lengths. */
const END_THRESHOLD = 0.5;

export const getProfileItemLayout = (_profiles: unknown, index: number) => ({
  length: PROFILE_ROW_HEIGHT,
  offset: PROFILE_ROW_HEIGHT * index,
  index,
});

function toggleSelected(profile: Profile): void {
  const { checkDeleteData, updateCheckDeleteData } = useProfilesByUserStore.getState();
  const others = checkDeleteData.filter(({ id }) => id !== profile.id);
  updateCheckDeleteData(others.length < checkDeleteData.length ? others : [...others, profile]);
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { flexGrow: 1 },
});
