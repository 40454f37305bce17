/*
 * Draws the conversations as a list of rows of one fixed height, and passes what the user does on
 * to the history or to the callbacks of its parent. The rows come in as props, while the flags for
 * pulling and for loading more are read from the history's own store. Scrolling has to be noted
 * before the end of the list is reached, because the history loads no further page until then.
 * When there are no rows, the state of the user's record, the agents and the threads decides what
 * stands in their place.
 */
import { useRouter } from 'expo-router';
import { FlatList, StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { useUserRecord } from '@/auth/useUserRecord';
import { formatTimestamp } from '@/bazi/dates/formatTimestamp';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useTranslation } from '@/i18n/useTranslation';
import type { SwipedRow } from '@/profiles/list/SwipedRow';
import { ListState } from '@/ui/loading/ListState';
import { NextPageFooter } from '@/ui/loading/NextPageFooter';
import { PartBoundary } from '@/ui/util/PartBoundary';
import type { ChatHistory } from './ChatHistory';
import type { ChatHistoryRow } from './chatHistoryRows';
import { CHAT_ROW_HEIGHT, ChatRow } from './ChatRow';

interface ChatHistoryListProps {
  history: ChatHistory;
  rows: readonly ChatHistoryRow[];
  swiped: SwipedRow;
  isDeleting: boolean;
  /**
   * Thread ids alone, without the agent that is part of a row's key.
   */
  selection: readonly string[];
  /** Kept free under the last row. */
  bottomInset: number;
  onOpen: (row: ChatHistoryRow) => void;
  onRequestRename: (row: ChatHistoryRow) => void;
  onRequestDelete: (row: ChatHistoryRow) => void;
  onToggleSelect: (threadId: string) => void;
  onRetry: () => unknown;
}

export function ChatHistoryList(props: ChatHistoryListProps) {
  const { history, rows, swiped, isDeleting, selection, bottomInset, onOpen } = props;
  const { getTranslation: t, language } = useTranslation();
  const router = useRouter();
  // Each flag has its own selector, so a change to the remembered conversations in the same store
  // doesn't draw the list again.
  const isPulling = useStore(history.state, (state) => state.isPulling);
  const isLoadingMore = useStore(history.state, (state) => state.isLoadingMore);
  const state = useListState();
  // Each row looks itself up here, which would be a search through the whole array otherwise.
  const selected = new Set(selection);
  // Runs many times during one scroll, so both calls must bear repetition.
  const startScroll = () => {
    history.noteDrag();
    swiped.closeOpen();
  };

  return (
    <FlatList
      data={rows}
      keyExtractor={({ agent, threadId }) => `${agent.id}-${threadId}`}
      renderItem={({ item }) => (
        <PartBoundary resetKey={item}>
          <ChatRow
            item={item}
            timeText={formatTimestamp(item.updatedAt, t, language)}
            isBatchDeleteMode={isDeleting}
            isSelected={selected.has(item.threadId)}
            swiped={swiped}
            onPressItem={onOpen}
            onRequestRename={props.onRequestRename}
            onRequestDelete={props.onRequestDelete}
            onToggleSelect={props.onToggleSelect}
          />
        </PartBoundary>
      )}
      getItemLayout={(_, index) => ({ length: CHAT_ROW_HEIGHT, offset: CHAT_ROW_HEIGHT * index, index })}
      initialNumToRender={8}
      maxToRenderPerBatch={8}
      updateCellsBatchingPeriod={50}
      windowSize={7}
      onScrollBeginDrag={startScroll}
      // A mouse wheel scrolls without dragging.
      onScroll={({ nativeEvent }) => {
        // An event at offset 0, or above the top during a pull, is no wish for more threads and
        // must not count as one.
        if (nativeEvent.contentOffset.y > 0) startScroll();
      }}
      scrollEventThrottle={100}
      onEndReachedThreshold={0.2}
      onEndReached={() => void history.loadMore()}
      refreshing={isPulling}
      onRefresh={() => void history.pull()}
      ListEmptyComponent={
        <ListState
          state={state}
          text={t('home:chat.emptyTitle')}
          action={{ label: t('home:chat.emptyAction'), onPress: () => router.push('/home/ai') }}
          onRetry={props.onRetry}
        />
      }
      ListFooterComponent={<NextPageFooter isLoading={isLoadingMore} />}
      contentContainerStyle={[styles.content, { paddingBottom: bottomInset }]}
      style={styles.list}
    />
  );
}

/** Why there may be no conversations: they can be shown only once their user and the agents are known. */
function useListState() {
  // The order matters: a user's record that isn't known yet outweighs the agents, and those
  // outweigh the threads.
  const record = useUserRecord();
  const status = useAgentsStore((state) => state.threadsLoadStatus);
  // Looking for agents counts only while none is known; a later reload of that list doesn't bring
  // the loading state back.
  const isFindingAgents = useAgentsStore(
    ({ listData, isListLoading }) => isListLoading && listData.length === 0,
  );
  if (record !== 'known') return record;
  return isFindingAgents ? 'loading' : STATES[status];
}

/**
 * Read only where the list has no rows, which is why ready means empty here. Idle shows as
 * loading, as nobody has asked yet.
 */
const STATES = { idle: 'loading', loading: 'loading', ready: 'empty', error: 'failed' } as const;

/**
 * Growing to the full height gives the state of an empty list the room of the screen.
 */
const styles = StyleSheet.create({ list: { flex: 1 }, content: { flexGrow: 1 } });
