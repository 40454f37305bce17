/*
 * Shows the newest conversations of the signed-in user on the home screen, and leads back into
 * them. The entries come from the threads in the agents store; as long as those give none, the
 * copies that the device keeps for this user fill in. The component picks between nothing, a
 * skeleton and the list, by sign-in, preference, entries and load status. A press on a row puts
 * the conversation into the agents store before it navigates, and the button in the header turns
 * the preference off.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import EyeOff from 'lucide-react-native/icons/eye-off';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { useCallback, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useAuth } from '@/auth/useAuth';
import type { AgentMessage, AgentThread } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { loadChatListFromCache } from '@/core/storage/chatListCache';
import { loadThreadsFromCache } from '@/core/storage/threadCache';
import { formatDate } from '@/core/util/Helpers';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import ToastManager from '@/ui/overlay/ToastManager';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { SectionHeader } from '../SectionHeader';
import { useHomePreferencesStore } from '../useHomePreferencesStore';
import {
  liveEntries,
  rememberedEntries,
  timeOf,
  type RecentConversationEntry,
  type RememberedConversations,
} from './recentEntries';
import { RecentConversationsSkeleton } from './RecentConversationsSkeleton';

/** The conversations that were left last, one tap away. Who doesn't want them here can hide them. */
export function HomeRecentConversations() {
  const { isAuthenticated, userInfo } = useAuth();
  // False until the preferences have been read, so that people who hid the list don't see it flash
  // up at the start.
  const isWanted = useHomePreferencesStore(
    ({ isInitialized, showRecentConversations }) => isInitialized && showRecentConversations,
  );
  const status = useAgentsStore((state) => state.threadsLoadStatus);
  // Without a signed-in user the id is undefined, and nothing is read from the device. The hooks
  // stand above the early returns, as React needs them in the same order in each render; so a
  // hidden list still reads its caches.
  const entries = useEntries(isAuthenticated ? userInfo?.id : undefined);
  if (!isAuthenticated || !isWanted) return null;
  if (entries.length > 0) return <Conversations entries={entries} />;
  // Entries win over the status: remembered conversations show even while threads load. The
  // skeleton is for the time before an answer; once loading is over without entries, the section
  // takes no room.
  return status === 'idle' || status === 'loading' ? <RecentConversationsSkeleton variant="home" /> : null;
}

/**
 * Live and remembered entries are not mixed: a single live one is enough to set the remembered
 * ones aside. Until then `agents` may be empty, which `rememberedEntries` allows for.
 */
function useEntries(userId: string | undefined): readonly RecentConversationEntry[] {
  const agents = useAgentsStore((state) => state.listData);
  const threadsByAgentId = useAgentsStore((state) => state.threadsByAgentId);
  const remembered = useRememberedConversations(userId);
  const live = liveEntries(agents, threadsByAgentId);
  if (live.length > 0) return live;
  return remembered ? rememberedEntries(agents, remembered) : [];
}

/**
 * Reads both caches when the screen gets focus and when the user changes, and hands out the result
 * only to the user it was read for.
 */
function useRememberedConversations(userId: string | undefined): RememberedConversations | undefined {
  // The user's id is kept next to the data, so that the last line can tell whose it is.
  const [remembered, setRemembered] = useState<RememberedConversations & { userId: string }>();
  useFocusEffect(
    useCallback(() => {
      if (!userId) return;
      // Cleared on blur and on a change of user, so that a slow read can't overwrite the result of
      // a later one.
      let isCurrent = true;
      void Promise.all([
        loadChatListFromCache<AgentMessage>(userId),
        loadThreadsFromCache<AgentThread>(userId),
      ]).then(([items, threads]) => {
        // Threads of early versions name no user: they may be anybody's.
        const threadsByAgentId = threads?.userId === userId ? threads.threadsByAgentId : {};
        if (isCurrent) setRemembered({ userId, items, threadsByAgentId });
      });
      return () => {
        isCurrent = false;
      };
    }, [userId]),
  );
  // Right after a change of user the state still holds the conversations of the one before.
  // Comparing the ids hides them in that very render, before the new read is done.
  return remembered?.userId === userId ? remembered : undefined;
}

function Conversations({ entries }: { entries: readonly RecentConversationEntry[] }) {
  const { getTranslation: t } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  const { trackEvent } = useEventTracking();
  const router = useRouter();

  // The store is filled first, so that the chosen thread is already there when the chat route
  // opens. The empty `content` means that no text goes along.
  const open = ({ agent, thread }: RecentConversationEntry) => {
    useAgentsStore.getState().updateAgentChatUserId({ ...agent, threadId: thread.id, content: '' });
    trackEvent(TRACKING_EVENTS.CHAT_VIEW, { page: PAGE_NAME.AI_REPORTS_CHAT, source: 'homeRecent' });
    router.push('/ai/reports/agentChat');
  };
  const hide = async () => {
    // The toast follows only when the store reports success.
    const isHidden = await useHomePreferencesStore.getState().setShowRecentConversations(false);
    if (isHidden) ToastManager.show(t('home:recentConversationsVisibility.hiddenToast'));
  };

  return (
    <View>
      <SectionHeader title={t('home:recentConversations')} onMore={() => router.push('/home/chat')}>
        <NativePressable
          accessibilityLabel={t('home:recentConversationsVisibility.hideAction')}
          onPress={() => void hide()}
          style={styles.hide}
        >
          <EyeOff size={16} color={TEXT.TERTIARY} />
        </NativePressable>
      </SectionHeader>
      <View style={[styles.card, { backgroundColor: BACKGROUND.CARD, borderColor: BORDER.TERTIARY }]}>
        {entries.map((item, index) => (
          <View key={`${item.agent.id}:${item.thread.id}`}>
            {index > 0 && <View style={[styles.divider, { backgroundColor: BORDER.TERTIARY }]} />}
            <HomeRecentConversationRow item={item} onPress={open} />
          </View>
        ))}
      </View>
    </View>
  );
}

interface HomeRecentConversationRowProps {
  item: RecentConversationEntry;
  onPress: (item: RecentConversationEntry) => void;
}

/**
 * One line of title with the day of the last change. The date is both shown and given to screen
 * readers as a hint, since the label covers the title alone.
 */
export function HomeRecentConversationRow({ item, onPress }: HomeRecentConversationRowProps) {
  const { TEXT } = useTheme().colors;
  const time = timeOf(item);
  // `timeOf` gives 0 for an empty or unreadable time; without this check such a row would show a
  // day of January 1970, or the last of December 1969.
  const date = time > 0 ? formatDate(time, 'MM/DD') : undefined;
  return (
    <NativePressable
      accessibilityLabel={item.title}
      accessibilityHint={date}
      onPress={() => onPress(item)}
      style={styles.row}
    >
      <MessageCircle size={20} color={TEXT.QUATERNARY} />
      <Text numberOfLines={1} maxFontSizeMultiplier={1.15} style={[styles.rowTitle, { color: TEXT.PRIMARY }]}>
        {item.title}
      </Text>
      <Text maxFontSizeMultiplier={1.15} style={[styles.date, { color: TEXT.TERTIARY }]}>
        {date}
      </Text>
    </NativePressable>
  );
}

/**
 * The skeleton copies these measures: rows of 48 with a hairline between them, in a card with a
 * hairline border. Change them in both places, or the page jumps when the conversations arrive.
 */
const styles = StyleSheet.create({
  hide: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  card: { borderWidth: StyleSheet.hairlineWidth, borderRadius: RADIUS.CARD, overflow: 'hidden' },
  divider: { height: StyleSheet.hairlineWidth, marginHorizontal: SPACE.M },
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S + 2, minHeight: 48, padding: SPACE.M },
  rowTitle: { flex: 1, fontSize: 15, lineHeight: 22 },
  date: { fontSize: 12, lineHeight: 18, textAlign: 'right', fontVariant: ['tabular-nums'] },
});
