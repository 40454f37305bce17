import { keyValue } from '@/platform/keyValue';
import { ChatSession } from './ChatSession';
import { changeMessages } from './Conversation';
import type { ChatScreenPort } from './ports';
import { openChat, pass, signIn, stored, ThreadOnServer } from './testing/openEdits';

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
const open = async () => {
  const session = new ChatSession({
    entry: { id: 'a', threadId: 't', content: '' },
    screen: { translate: (key: string) => key } as ChatScreenPort,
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
