import { Stack } from 'expo-router';
import { useLayoutEffect, useState } from 'react';
import {
  getActiveRelationshipMatchChatSessionId,
  retainRelationshipMatchChatSession,
} from '@/chat/engine/threads/relationshipMatchChatSessions';
import { useTheme } from '@/ui/theme/ThemeContext';
import { MainLandmark } from '@/ui/util/MainLandmark';
import { RelationshipMatchChatSessionContext } from './RelationshipMatchChatSessionContext';

/** The screens of the matches. As long as they are open, asking about a match again goes on with the same chat. */
export function RelationshipMatchLayout() {
  const { colors } = useTheme();
  const [sessionId] = useState(getActiveRelationshipMatchChatSessionId);
  // Before a chat that opens in the same step wants to join.
  useLayoutEffect(() => retainRelationshipMatchChatSession(sessionId), [sessionId]);
  return (
    <RelationshipMatchChatSessionContext value={sessionId}>
      <Stack
        screenLayout={({ children }) => <MainLandmark>{children}</MainLandmark>}
        screenOptions={{ headerShown: false, contentStyle: { backgroundColor: colors.BACKGROUND.ROOT } }}
      />
    </RelationshipMatchChatSessionContext>
  );
}
