import { keyValue } from '@/platform/keyValue';
import { ChatSession } from './ChatSession';
import { changeMessages } from './Conversation';
import type { ChatScreenPort } from './ports';
import { pass, signIn, stored, ThreadOnServer } from './testing/openEdits';

const EDITS = 'agent_chat_message_replacements_v1_mei';
const edit = {
  transactionId: 'edit',
  agentId: 'a',
  threadId: 't',
  replaceMessageId: 'q1',
  expectedText: 'new',
  state: 'uncertain',
};

test('an asset that is finished while an edit is still open shows as finished', async () => {
  jest.useFakeTimers();
  signIn();
  await keyValue.set(EDITS, JSON.stringify([edit]));
  const server = new ThreadOnServer();
  server.messages = [stored('q1'), stored('a2')];
  const session = new ChatSession({
    entry: { id: 'a', threadId: 't', content: '' },
    screen: { translate: (key: string) => key } as ChatScreenPort,
    world: server.world,
    onSignInNeeded: () => {},
    threadTitleProfileName: () => '',
  });
  await pass();
  const { conversation } = session;
  expect(conversation.getState().isReplacementActive).toBe(true);

  const resource = { type: 'ASSET', id: 'plan', status: 'PROCESSING' } as const;
  changeMessages(conversation, (rows) => [...rows, { from: 'AI', type: 'RESOURCE', resource }]);
  await session.onAssetChange({ id: 'plan', status: 'SUCCESS' });
  expect(conversation.getState().messages.at(-1)?.resource?.status).toBe('SUCCESS');

  session.dispose();
  await keyValue.remove(EDITS);
  jest.useRealTimers();
});
