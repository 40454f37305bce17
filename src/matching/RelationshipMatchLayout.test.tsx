/*
 * Renders the real layout in a test router with two tiny screens and follows one visit from the
 * matches into a chat. The layout keeps the session in the agents store, the press hands its id on
 * in the route's params, and the chat prints it, so the text on the screen shows whether both
 * belong together. Unmounting has to leave no session behind.
 */
import { act, fireEvent } from '@testing-library/react-native';
import { Stack, useLocalSearchParams } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useAuthStore } from '@/core/session/useAuthStore';
import { ThemeProvider } from '@/ui/theme/ThemeContext';
import { RelationshipMatchLayout } from './RelationshipMatchLayout';
import { useOpenRelationshipMatchChat } from './useOpenRelationshipMatchChat';

const match = { id: 'm', name: 'Mei × Lin', data: { relationType: 'friends', participants: [] } };

function Matches() {
  const { openChat } = useOpenRelationshipMatchChat();
  return <Text onPress={() => void openChat(match, { origin: 'list' })}>ask</Text>;
}
function Chat() {
  const { relationshipMatchChatSessionId } = useLocalSearchParams<{
    relationshipMatchChatSessionId: string;
  }>();
  return <Text>{`chat of ${relationshipMatchChatSessionId}`}</Text>;
}
/**
 * The async timers also let promises settle, which is needed because the opening awaits the agent
 * before it pushes the route.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(100));

test('from the matches into a chat that belongs to the same visit', async () => {
  useAuthStore.setState({ isAuthenticated: true });
  useAgentsStore.getState().updateListData([{ id: 'quilmar' }]);
  const screen = renderRouter(
    {
      _layout: () => (
        <ThemeProvider>
          <Stack />
        </ThemeProvider>
      ),
      'relationship/_layout': RelationshipMatchLayout,
      'relationship/index': Matches,
      'ai/reports/agentChat': Chat,
    },
    { initialUrl: '/relationship' },
  );
  await settle();
  // Can be read only once the layout is mounted, as its layout effect is what retains the session.
  const [visit] = Object.keys(useAgentsStore.getState().relationshipMatchChatSessions);
  fireEvent.press(screen.getByText('ask'));
  await settle();
  screen.getByText(`chat of ${visit}`);
  screen.unmount();
  await settle();
  expect(useAgentsStore.getState().relationshipMatchChatSessions).toEqual({});
});
