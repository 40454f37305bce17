import { openChat, pass, signIn, stored, ThreadOnServer } from '../testing/openEdits';
import type { AgentMessage } from '../types';

let server: ThreadOnServer;
let chat: ReturnType<typeof openChat>;

beforeEach(async () => {
  jest.useFakeTimers();
  signIn();
  server = new ThreadOnServer();
  server.messages = [stored('a1'), stored('q2'), stored('a3')];
  chat = openChat(server);
  await pass();
  chat.composer.text = 'a draft';
});
afterEach(() => {
  chat.leave();
  jest.useRealTimers();
});

const rows = () => chat.conversation.getState().messages;
const isEditing = () => chat.conversation.getState().editedRowKey !== '';

test('an edit borrows the composer, and gives the draft back', async () => {
  chat.editMode.beginMessageEdit(rows()[0]!);
  expect(isEditing()).toBe(false);
  chat.editMode.beginMessageEdit(rows()[1]!);
  expect([isEditing(), chat.composer.text]).toEqual([true, 'q2']);
  await chat.editMode.submitMessageEdit(rows()[1]!, ' q2 ');
  expect(chat.send).not.toHaveBeenCalled();

  chat.send.mockResolvedValueOnce(false);
  await chat.editMode.submitMessageEdit(rows()[1]!, 'better');
  expect(isEditing()).toBe(true);
  await chat.editMode.submitMessageEdit(rows()[1]!, 'better');
  expect(chat.send).toHaveBeenLastCalledWith('better', 't', {
    replaceMessageId: 'q2',
    messages: [{ type: 'TEXT', text: 'better' }],
    replacementTransactionId: expect.stringMatching(/^replace_t_\d+_\w+$/),
  });
  expect([isEditing(), chat.composer.text]).toEqual([false, 'a draft']);
});

test('a question that the server lacks is asked anew in place of its rows', async () => {
  const question: AgentMessage = {
    clientId: 'local_2',
    from: 'USER',
    type: 'TEXT',
    text: 'unsent',
    localOnly: true,
  };
  const person: AgentMessage = {
    clientId: 'local_1',
    from: 'USER',
    type: 'RESOURCE',
    resource: { type: 'AASET', id: 'p' },
  };
  chat.conversation.setState({ messages: [...rows(), person, question] });
  chat.editMode.beginMessageEdit(question);
  chat.send.mockImplementationOnce(async () => {
    chat.conversation.setState({ messages: [] });
    chat.composer.text = '';
    return false;
  });
  await chat.editMode.submitMessageEdit(question, 'sent');
  expect(chat.send).toHaveBeenCalledWith('sent', 't', {
    messages: [
      { type: 'RESOURCE', resource: { type: 'ASSET', id: 'p' } },
      { type: 'TEXT', text: 'sent' },
    ],
    replaceLocalClientIds: ['local_1', 'local_2'],
  });
  expect([isEditing(), chat.composer.text]).toEqual([false, 'a draft']);
});

test('a question that the server took before it was stopped is replaced there', async () => {
  const stopped = { clientId: 'local_1', from: 'USER', type: 'TEXT', text: 'q4', localOnly: true } as const;
  chat.conversation.setState({ messages: [...rows(), stopped] });
  server.messages.push(stored('q4'));
  chat.editMode.beginMessageEdit(stopped);
  await chat.editMode.submitMessageEdit(stopped, 'better');
  const replacing = expect.objectContaining({ replaceMessageId: 'q4' });
  expect(chat.send).toHaveBeenLastCalledWith('better', 't', replacing);

  // The composer may still hold the row from before the reload.
  chat.editMode.beginMessageEdit(rows().at(-1)!);
  await chat.editMode.submitMessageEdit(stopped, 'best');
  expect(chat.send).toHaveBeenLastCalledWith('best', 't', replacing);
});

test('the first question of a conversation can be edited too', async () => {
  server.messages.shift();
  const edit = async () => {
    const [question] = rows();
    chat.editMode.beginMessageEdit(question!);
    await chat.editMode.submitMessageEdit(question!, 'better');
    chat.editMode.cancelMessageEdit(false);
  };
  chat.conversation.setState({ messages: rows().slice(1) });
  await edit();
  expect(chat.toasts).toEqual(['agent:tool.editFailed']);
  await chat.sync.updateMessagesFromServer('t');
  await edit();
  expect(chat.send).toHaveBeenCalledTimes(1);
});

test('who cancels during the submission gets out when it has ended; a question that vanishes ends its edit', async () => {
  chat.editMode.beginMessageEdit(rows()[1]!);
  chat.send.mockImplementationOnce(async () => chat.editMode.cancelMessageEdit(true));
  await chat.editMode.submitMessageEdit(rows()[1]!, 'better');
  expect([isEditing(), chat.composer.text]).toEqual([false, 'a draft']);

  chat.editMode.beginMessageEdit(rows()[1]!);
  chat.conversation.setState({ messages: [] });
  expect([isEditing(), chat.composer.text]).toEqual([false, 'a draft']);
});
