/*
 * Shows the user's conversations and lets them be opened, renamed and deleted, singly or in a
 * batch. useRows loads them when the screen comes to the front and builds the rows from the
 * agents' store and the cached history; all changes go through the one ChatHistory. A row to be
 * renamed or deleted is held in state, and that state is what opens its dialog. Batch deletion
 * first selects, then asks, then removes. Guests see a screen of their own instead of the list.
 */
import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useAuth } from '@/auth/useAuth';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { logFailure } from '@/core/logs/logFailure';
import { recordOf } from '@/core/util/json';
import { useTranslation } from '@/i18n/useTranslation';
import { SwipedRow } from '@/profiles/list/SwipedRow';
import { Screen } from '@/ui/controls/Screen';
import DeleteModal from '@/ui/overlay/DeleteModal';
import { DELETION_BAR_INSET, DeletionBar } from '@/ui/overlay/DeletionBar';
import { NameDialog } from '@/ui/overlay/NameDialog';
import ToastManager from '@/ui/overlay/ToastManager';
import { useFloatingTabBarContentInset } from '@/ui/util/useFloatingTabBarContentInset';
import { useLatest } from '@/ui/util/useLatest';
import { bootstrapHomeAgents } from '../homeAgents';
import { useUserInfoRefresh } from '../useUserInfoRefresh';
import { ChatHistory } from './ChatHistory';
import { ChatHistoryList } from './ChatHistoryList';
import { buildChatHistoryRows, type ChatHistoryRow } from './chatHistoryRows';
import { GuestHistory } from './GuestHistory';
import { HistoryMenu } from './HistoryMenu';
import { useBatchDeletion } from './useBatchDeletion';

const LONGEST_TITLE = 60;

interface ChatProps {
  /** It stands in a tab: there is no way back, and a bar floats over its end. */
  isTabRoot?: boolean;
}

/** All conversations of the user: to go on with, rename and delete. */
export function Chat({ isTabRoot = false }: ChatProps) {
  const { getTranslation: t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const tabBarInset = useFloatingTabBarContentInset();
  // The tab bar covers the end of the list only in a tab; elsewhere the safe area is kept by the
  // screen's padding.
  const listInset = isTabRoot ? tabBarInset : 0;
  const { isAuthenticated } = useAuth();
  const isFocused = useIsFocused();
  // Built once per mounted screen. The rows, renaming and deleting must share this instance, since
  // its state holds the cached conversations.
  const [history] = useState(() => new ChatHistory());
  const [swiped] = useState(() => new SwipedRow());
  const { rows, load } = useRows(history, isFocused);
  const batch = useBatchDeletion(rows, isFocused, swiped);
  const openThread = useOpenThread(swiped);
  // `null` means closed, here and for the row to be deleted. The row itself is kept, so the dialog
  // has its title.
  const [renamed, setRenamed] = useState<ChatHistoryRow | null>(null);
  const [doomed, setDoomed] = useState<ChatHistoryRow | null>(null);
  const [isAsking, setIsAsking] = useState(false);
  const [isDeleting, setIsDeleting] = useState(false);
  useUserInfoRefresh();

  // Answers `undefined` when it worked, and otherwise the text to tell the user.
  const rename = async (row: ChatHistoryRow, title: string) => {
    try {
      await history.rename(row, title);
      ToastManager.show(t('agent:renameThreadSuccess'));
      return undefined;
    } catch (error) {
      logFailure('Failed to rename a conversation:', error);
      const { code, data } = recordOf(error);
      // The conflict code may sit on the error or in its data, as a number or a string: { data: {
      // code: '409' } } counts as busy, too.
      const isBusy = [code, recordOf(data).code].some((one) => Number(one) === 409);
      return t(isBusy ? 'agent:threadBusy' : 'agent:renameThreadFailed');
    }
  };
  const deleteOne = async () => {
    try {
      if (doomed) await history.remove([doomed]);
    } catch (error) {
      logFailure('Failed to delete a conversation:', error);
    }
    setDoomed(null);
  };
  // The question closes first and the busy state begins before the request, so that the bar and
  // the menu know of the deletion while it runs.
  const deleteSelected = async () => {
    setIsAsking(false);
    setIsDeleting(true);
    const selected = new Set(batch.selection);
    // Ticks are matched against the rows of this drawing, so the history gets whole rows, and a
    // tick whose row is gone is passed over. An error and an answer of `false` end the same way:
    // the batch stays open.
    const isGone = await history
      .remove(rows.filter(({ threadId }) => selected.has(threadId)))
      .catch((error: unknown) => {
        logFailure('Failed to delete conversations:', error);
        return false;
      });
    setIsDeleting(false);
    // After a failure the ticks stay, to try again.
    if (isGone) batch.end();
    ToastManager.show(t(isGone ? 'global:info.deleteSuccess' : 'global:error.deleteFail'));
  };

  return (
    <Screen
      isList
      title={t('home:chatHistory')}
      showBack={!isTabRoot}
      onBack={batch.isActive ? batch.end : undefined}
      right={
        rows.length > 0 && (
          <HistoryMenu
            isDeleting={batch.isActive}
            isBusy={isDeleting}
            onDelete={() => {
              // The last round may have ended under its question.
              setIsAsking(false);
              batch.begin();
            }}
            onDone={batch.end}
          />
        )
      }
      contentStyle={{ paddingBottom: isTabRoot ? 0 : bottom }}
    >
      {isAuthenticated ? (
        <ChatHistoryList
          history={history}
          rows={rows}
          swiped={swiped}
          isDeleting={batch.isActive}
          selection={batch.selection}
          bottomInset={batch.isActive ? Math.max(DELETION_BAR_INSET, listInset) : listInset}
          onOpen={openThread}
          onRequestRename={setRenamed}
          onRequestDelete={setDoomed}
          onToggleSelect={batch.toggle}
          onRetry={load}
        />
      ) : (
        <GuestHistory />
      )}
      <DeletionBar
        visible={batch.isActive}
        onRequestClose={batch.end}
        selectedCount={batch.selection.length}
        totalCount={rows.length}
        isBusy={isDeleting}
        onSelectAll={batch.selectAll}
        onDelete={() => setIsAsking(true)}
      />
      {renamed && (
        <NameDialog
          title={t('agent:renameThreadTitle')}
          placeholder={t('agent:enterThreadTitle')}
          name={renamed.threadTitle}
          maxLength={LONGEST_TITLE}
          onClose={() => setRenamed(null)}
          onRename={(title) => rename(renamed, title)}
        />
      )}
      <DeleteModal
        visible={doomed !== null}
        label={t('agent:confirmDeleteThread', { content: doomed?.threadTitle ?? '' })}
        closeModal={() => setDoomed(null)}
        confirmModal={deleteOne}
      />
      <DeleteModal
        visible={isAsking && batch.isActive}
        label={t('agent:confirmBatchDeleteThreads', { count: batch.selection.length })}
        closeModal={() => setIsAsking(false)}
        confirmModal={deleteSelected}
      />
    </Screen>
  );
}

/**
 * Joins what the agents' store and the history know into one list of rows, and answers it with the
 * function that loads it, which also serves as the retry.
 */
function useRows(history: ChatHistory, isFocused: boolean) {
  const { isAuthenticated, userInfo } = useAuth();
  const { language } = useTranslation();
  const agents = useAgentsStore((state) => state.listData);
  const threadsByAgentId = useAgentsStore((state) => state.threadsByAgentId);
  const loaded = useAgentsStore((state) => state.chatListData);
  const cached = useStore(history.state, (state) => state.cached);
  // Stays undefined for guests, which keeps both the effect and load from doing anything.
  const userId = isAuthenticated ? userInfo?.id : undefined;
  const load = async () => {
    if (!userId) return;
    // A start without the back end leaves them unknown, and with them whose conversations these are.
    if (agents.length === 0) await bootstrapHomeAgents({ language });
    // Comes after the agents, because the conversations are matched to them.
    await history.open();
  };
  // Runs the load of the newest drawing, with its language and agents, without making the effect
  // depend on them.
  const begin = useEffectEvent(() => void load());
  useEffect(() => {
    // Depends on the number of agents, not on the array. If the server knows none, 0 stays 0 and
    // the effect doesn't run again; with the array itself, each new empty one could start another
    // request. When agents do arrive, the history is opened once more with them known.
    if (isFocused && userId) begin();
  }, [isFocused, userId, agents.length]);
  // The store may still hold conversations after a sign-out, so guests get an empty list whatever
  // is in it.
  const rows = isAuthenticated ? buildChatHistoryRows({ agents, threadsByAgentId, cached, loaded }) : [];
  return { rows, load };
}

/**
 * Answers one function that stays the same for the life of the screen and calls the newest handler
 * through a ref.
 */
function useOpenThread(swiped: SwipedRow) {
  const router = useRouter();
  const { trackEvent } = useEventTracking();
  const open = useLatest(({ agent, threadId }: ChatHistoryRow) => {
    // A tap during a swipe opens nothing, and a tap that closes an open row is used up by that.
    if (swiped.isMoving() || swiped.closeOpen()) return;
    router.push('/ai/reports/agentChat');
    trackEvent(TRACKING_EVENTS.CHAT_VIEW, { page: PAGE_NAME.AI_REPORTS_CHAT, source: 'chatList' });
    // The row's thread replaces any that the agent carries, and the content starts empty. Going
    // through getState reads the store at the moment of the tap, without subscribing the screen to
    // it.
    useAgentsStore.getState().updateAgentChatUserId({ ...agent, threadId, content: '' });
  });
  // The same for all drawings, or each would draw every row.
  return useState(() => (row: ChatHistoryRow) => open.current(row))[0];
}
