import { useFocusEffect, useRouter } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useCallback, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useAuth } from '@/auth/useAuth';
import type { AgentMessage } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { loadChatListFromCache, type ChatListCacheItem } from '@/core/storage/chatListCache';
import { RecentConversationsSkeleton } from '@/home/recent/RecentConversationsSkeleton';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import { recentConversations, type RecentConversation } from './recentConversationRows';

interface RecentConversationsProps {
  /** Closes the drawer. */
  onNavigate: () => void;
}

export function RecentConversations({ onNavigate }: RecentConversationsProps) {
  const { isAuthenticated, userInfo } = useAuth();
  const title = useTranslation().getTranslation('home:recentConversations');
  const { TEXT } = useTheme().colors;
  const router = useRouter();
  const status = useAgentsStore((state) => state.threadsLoadStatus);
  const rows = useRows(isAuthenticated ? userInfo?.id : undefined);
  if (!isAuthenticated) return null;
  if (rows.length === 0)
    return status === 'idle' || status === 'loading' ? (
      <RecentConversationsSkeleton variant="drawer" />
    ) : null;

  const open = ({ agent, threadId }: RecentConversation) => {
    useAgentsStore.getState().updateAgentChatUserId({ ...agent, content: '', threadId });
    onNavigate();
    router.push('/ai/reports/agentChat');
  };
  return (
    <View>
      <NativePressable
        accessibilityLabel={title}
        onPress={() => {
          onNavigate();
          router.push('/home/chat');
        }}
        style={styles.header}
      >
        <Text style={[styles.title, { color: TEXT.PRIMARY }]}>{title}</Text>
        <ChevronRight size={18} color={TEXT.TERTIARY} />
      </NativePressable>
      {rows.map((row) => (
        <NativePressable key={`${row.agent.id}:${row.threadId}`} onPress={() => open(row)} style={styles.row}>
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={1.15}
            style={[styles.rowTitle, { color: TEXT.SECONDARY }]}
          >
            {row.title}
          </Text>
        </NativePressable>
      ))}
    </View>
  );
}

function useRows(userId: string | undefined): RecentConversation[] {
  const agents = useAgentsStore((state) => state.listData);
  const threadsByAgentId = useAgentsStore((state) => state.threadsByAgentId);
  const loaded = useAgentsStore((state) => state.chatListData);
  const cached = useCachedConversations(userId, threadsByAgentId);
  return userId ? recentConversations({ agents, threadsByAgentId, cached, loaded }) : [];
}

function useCachedConversations(userId: string | undefined, threadsByAgentId: unknown) {
  const [cached, setCached] = useState<readonly ChatListCacheItem<AgentMessage>[]>([]);
  // Again after each visit to a conversation, and with each new list of them.
  useFocusEffect(
    useCallback(() => {
      if (!userId) return;
      let isCurrent = true;
      void loadChatListFromCache<AgentMessage>(userId).then((items) => {
        if (isCurrent) setCached(items);
      });
      return () => {
        isCurrent = false;
      };
      // eslint-disable-next-line react-hooks/exhaustive-deps -- the threads say when to read again, not what
    }, [userId, threadsByAgentId]),
  );
  return cached;
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44 },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '600' },
  row: { minHeight: 40, justifyContent: 'center' },
  rowTitle: { fontSize: 15, lineHeight: 22 },
});
