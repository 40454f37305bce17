/*
 * Follows the opening of a match's chat through the real agents and auth stores, while the request
 * for the agents is answered by hand and toasts end in a spy. Since each test decides when the
 * answer comes, it can press twice, leave the screen or let the request fail while an opening is
 * still under way. The stores outlive a single test, so the agents store goes back to its first
 * state and the user is signed in again before each one.
 */
import { agentsList } from '@/chat/engine/api/agents';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useAuthStore } from '@/core/session/useAuthStore';
import { answerByHand } from '@/testing/answerByHand';
import ToastManager from '@/ui/overlay/ToastManager';
import { RelationshipMatchChatOpening, type AskableMatch } from './RelationshipMatchChatOpening';

jest.mock('@/chat/engine/api/agents', () => ({ agentsList: jest.fn() }));

const untouched = useAgentsStore.getState();
const store = useAgentsStore.getState;
const agent = { id: 'quilmar', name: 'Ming' };
const mei = { profileId: '1', profileName: ' Mei ', role: 'partner' };
/**
 * The title isn't a string and there is no name, so the chat's title has to come from the people:
 * ' Mei ' is trimmed and joined with 'Lin' to 'Mei, Lin'. The cast lets `bazi` past the type; it
 * must not reach the chat.
 */
const match: AskableMatch = {
  id: 'm',
  data: {
    title: 7,
    relationType: 'friends',
    participants: [{ ...mei, bazi: '甲子' } as typeof mei, { profileName: 'Lin' }],
  },
};
const toasts = jest.spyOn(ToastManager, 'show').mockImplementation();

beforeEach(async () => {
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  toasts.mockClear();
  // `true` replaces the state instead of merging into it, so whatever a test has added goes too.
  // The visit is registered after this, or it would be wiped out again.
  useAgentsStore.setState(untouched, true);
  store().registerRelationshipMatchChatSession('visit');
  useAuthStore.setState({ isAuthenticated: true });
});

function openScreen() {
  const server = answerByHand<unknown[], unknown>();
  jest.mocked(agentsList).mockImplementation(server.call as typeof agentsList);
  const routes: unknown[] = [];
  const opening = new RelationshipMatchChatOpening({
    sessionId: 'visit',
    push: (route) => routes.push(route),
  });
  // Without this `openChat` returns at once and nothing is asked.
  opening.comeToFront();
  return {
    server,
    routes,
    opening,
    answer: (results: unknown[]) => server.answer({ data: { data: { results } } }),
  };
}

test('two presses open one chat, which begins with the match', async () => {
  const { server, routes, opening, answer } = openScreen();
  // Left over from another chat. Its `skillId` must be gone from the entry expected below, which
  // shows that the new entry replaces the old one.
  store().updateAgentChatUserId({ id: 'shan', content: 'earlier', skillId: 's' });
  // The first call runs up to its first `await` before the second one starts, so the second finds
  // `isOpeningChat` set and returns. That's why the route carries the way back to the report,
  // which only the first call asked for.
  const runs = [opening.openChat(match, { origin: 'report' }), opening.openChat(match)];
  expect(opening.state.getState()).toEqual({ isOpeningChat: true, openingAssetId: 'm' });
  answer([agent]);
  await Promise.all(runs);
  expect(server.asked).toHaveLength(1);
  expect(routes).toEqual([
    {
      pathname: '/ai/reports/agentChat',
      params: { returnToRelationshipMatchId: 'm', relationshipMatchChatSessionId: 'visit' },
    },
  ]);
  const prompt = 'Please interpret this relationship match report.';
  expect(store().agentChatUserId).toEqual({
    ...agent,
    content: prompt,
    threadId: '',
    newChat: true,
    source: 'relationship_match',
    relationshipMatch: {
      entrySessionId: 'visit',
      assetId: 'm',
      title: 'Mei, Lin',
      relationType: 'friends',
      participants: [mei, { profileName: 'Lin' }],
      prompt,
      threadTitle: 'Mei, Lin Interpretation',
    },
  });
  expect(opening.state.getState().isOpeningChat).toBe(false);
});

test('asking again goes on with the same thread, as an ordinary chat once it has begun', async () => {
  // With the agent already in the list, the openings below finish without an answer from the
  // server.
  store().updateListData([agent]);
  const { opening } = openScreen();
  for (const accepted of [false, true]) {
    store().setRelationshipMatchChatSessionThread('visit', 'm', { threadId: 't', accepted });
    await opening.openChat(match);
    const { threadId, newChat, source, content } = store().agentChatUserId;
    expect([threadId, newChat]).toEqual(['t', false]);
    // Until a question was accepted, the same thread 't' still gets the prompt and the source of a
    // match. Afterwards the content is empty and the source is missing.
    expect([source, content !== '']).toEqual(accepted ? [undefined, false] : ['relationship_match', true]);
  }
});

test('who has gone elsewhere stays there, guests sign in first, and a failure is told', async () => {
  const { routes, opening, answer, server } = openScreen();
  const left = opening.openChat(match);
  // Leaving ends the run, so the answer that follows is dropped before the store or the route is
  // touched.
  opening.leaveFront();
  answer([agent]);
  await left;
  expect([routes, toasts.mock.calls, store().agentChatUserId.id]).toEqual([[], [], undefined]);

  // An empty list makes the next opening ask the server again, so there is a request that can
  // fail.
  store().updateListData([]);
  opening.comeToFront();
  const failing = opening.openChat(match);
  server.fail({ code: 'NETWORK_ERROR', message: '' });
  await failing;
  expect(toasts).toHaveBeenCalledWith('Unable to open AI interpretation. Please try again.');
  expect([routes, opening.state.getState().isOpeningChat]).toEqual([[], false]);

  useAuthStore.setState({ isAuthenticated: false });
  await opening.openChat(match);
  expect(routes).toEqual(['/(auth)/login']);
  expect(useAuthStore.getState().loginRedirectBackURL).toBe('/relationship/m?mode=ai');
});
