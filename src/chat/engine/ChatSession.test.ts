import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { keyValue } from '@/platform/keyValue';
import type { ChatEntryIntent } from './ChatEntryIntent';
import { ChatSession } from './ChatSession';
import { changeMessages } from './Conversation';
import { openChat, pass, signIn, stored, ThreadOnServer } from './testing/openEdits';
import { quietScreen } from './testing/scriptedChat';

/** Longer than a thread is watched after it was opened. */
const MINUTES = 200_000;
const EDITS = 'agent_chat_message_replacements_v1_mei';
const edit = {
  transactionId: 'edit',
  agentId: 'a',
  threadId: 't',
  replaceMessageId: 'q1',
  expectedText: 'new',
  state: 'uncertain',
};

let server: ThreadOnServer;
const open = async (entry: Partial<ChatEntryIntent> = {}) => {
  const session = new ChatSession({
    entry: { id: 'a', threadId: 't', content: '', ...entry },
    screen: quietScreen,
    world: server.world,
    onSignInNeeded: () => {},
    threadTitleProfileName: () => '',
  });
  await pass();
  return session;
};

beforeEach(() => {
  jest.useFakeTimers();
  signIn();
  server = new ThreadOnServer();
  server.messages = [stored('q1'), stored('a2')];
});
afterEach(() => jest.useRealTimers());

test('an asset that is finished while an edit is still open shows as finished', async () => {
  await keyValue.set(EDITS, JSON.stringify([edit]));
  const session = await open();
  const { conversation } = session;
  expect(conversation.getState().isReplacementActive).toBe(true);

  const resource = { type: 'ASSET', id: 'plan', status: 'PROCESSING' } as const;
  changeMessages(conversation, (rows) => [...rows, { from: 'AI', type: 'RESOURCE', resource }]);
  await session.onAssetChange({ id: 'plan', status: 'SUCCESS' });
  expect(conversation.getState().messages.at(-1)?.resource?.status).toBe('SUCCESS');

  session.dispose();
  await keyValue.remove(EDITS);
});

test('a question that was edited on another screen shows its new answer here too', async () => {
  const session = await open();
  const above = openChat(server);
  await pass(MINUTES);
  await above.edits.onReplaceStarted({ ...edit, replacementTransactionId: 'edit', expectedText: 'new' });
  server.messages = [stored('q1', 'new'), stored('a3')];
  await pass(MINUTES);
  expect(session.conversation.getState().messages.map(({ text }) => text)).toEqual(['new', 'a3']);
  above.leave();
  session.dispose();
});

test('a question that waits for an edit below isn’t asked in the name of whoever signs in next', async () => {
  // The edit can't be taken up twice.
  jest.spyOn(console, 'error').mockImplementation();
  const below = openChat(server);
  await pass();
  await below.edits.onReplaceStarted({ ...edit, replacementTransactionId: 'edit', expectedText: 'new' });
  const createThread = jest
    .spyOn(server.world.calls, 'createAgentThread')
    .mockResolvedValue({ code: 1, data: null });
  const dailyGuidance = {
    profileId: 'mei',
    date: { year: 2027, month: 1, day: 1 },
    prompt: '',
    threadTitle: '',
  };
  const session = await open({ threadId: '', source: 'daily_guidance', content: 'My day?', dailyGuidance });
  session.entry.takeRequests();
  expect(session.conversation.getState().waitingQuestion).toBe('My day?');

  useAuthStore.setState({ isAuthenticated: false });
  useUserStore.setState({ userInfo: null });
  below.leave();
  session.dispose();
  useAuthStore.setState({ isAuthenticated: true });
  signIn('jun');
  await pass(MINUTES);
  expect(createThread).not.toHaveBeenCalled();
});
