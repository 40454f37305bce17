/*
 * Drives a ChatFlow through its callbacks in the order in which a send would call them, and checks
 * the rows on the screen, the chat list in the store and the list kept for the next start. start()
 * gives each test a thread with two questions and two answers, and mocks for the screen, the edits
 * and the reload from the server. A question goes through onBeforeSend and then onSendAccepted,
 * onSendFailed or onSendUncertain; a reply grows through onStreamingTextDisplay until it is saved
 * or the stream is done. The clock is fake, so ids and times can be compared exactly.
 */
import {
  clearChatListCache,
  loadChatListFromCache,
  updateThreadTitleInChatListCache,
} from '@/core/storage/chatListCache';
import type { Profile } from '@/profiles/types';
import { chatWorld } from '../ChatWorld';
import { createConversation, type ConversationState } from '../Conversation';
import type { AgentMessage } from '../types';
import { useAgentsStore } from '../useAgentsStore';
import { ChatFlow } from './ChatFlow';

const NOW = Date.parse('2027-01-01T00:00:00Z');
/**
 * Taken before any test runs, to put the store back as it was.
 */
const untouched = useAgentsStore.getState();

/**
 * The text is the id, so the strings that the tests compare name the rows themselves.
 */
const message = (id: string, from: 'USER' | 'AI'): AgentMessage => ({ id, from, type: 'TEXT', text: id });
const history = [message('q1', 'USER'), message('a1', 'AI'), message('q2', 'USER'), message('a2', 'AI')];

function start(state: Partial<ConversationState> = {}) {
  const conversation = createConversation('quilmar', 't1');
  conversation.setState({ messages: history, ...state });
  const parts = {
    conversation,
    world: { ...chatWorld, userId: () => 'mei' },
    screen: {
      animateNextLayout: jest.fn(),
      isNearBottom: () => true,
      prepareForSend: jest.fn(),
      requestSmoothScrollToBottom: jest.fn(),
      stickToBottom: jest.fn(),
    },
    replacements: {
      onReplaceStarted: jest.fn(async () => {}),
      onReplaceAccepted: jest.fn(() => true),
      onReplaceUncertain: jest.fn(() => true),
      onReplaceAborted: jest.fn(),
      onReplaceFailed: jest.fn(),
    },
    sync: { updateMessagesFromServer: jest.fn(async () => {}) },
    clearSelectedProfilesAndInput: jest.fn(),
    onChatSendFailed: jest.fn(),
  };
  const flow = new ChatFlow(parts);
  const rows = () => conversation.getState().messages;
  /** A row that only this device has stands in brackets, a loading row is "…". */
  const shown = () =>
    rows()
      .map(({ text, resource, loading, localOnly }) =>
        loading ? '…' : localOnly ? `(${text})` : (text ?? resource?.id),
      )
      .join(' ');
  return { ...parts, flow, callbacks: flow.callbacks, rows, shown };
}

/** What the next start of the app shows first. Writes wait for one another, so a further one ends after the flow's. */
const remembered = async () => {
  await updateThreadTitleInChatListCache('none', 'none', '', 'mei');
  const [item] = await loadChatListFromCache<AgentMessage>('mei');
  // A row without text, such as a profile card, joins as an empty string and shows up as an extra
  // space.
  return item && [item.threadTitle, item.isTopicThread, item.messages.map(({ text }) => text).join(' ')];
};
const storedList = () =>
  useAgentsStore.getState().chatListData[0]?.results.map(({ text, resource }) => text ?? resource?.id);

// The store is replaced and not merged, and the cache is emptied, so that no thread or message of
// one test reaches the next.
beforeEach(async () => {
  jest.useFakeTimers({ now: NOW });
  await clearChatListCache();
  useAgentsStore.setState(
    {
      ...untouched,
      listData: [{ id: 'quilmar', name: 'Quilmar' }],
      threadsByAgentId: { quilmar: [{ id: 't1', agentId: 'quilmar' }] },
    },
    true,
  );
});
afterEach(() => jest.useRealTimers());

describe('a question', () => {
  test('shows at once with what goes along, and stays as unsent when it never reached the server', async () => {
    const selectedProfiles = [{ id: 'p1' }, { id: 'p2' }] as Profile[];
    const { callbacks, conversation, rows, shown } = start({ selectedProfiles, questions: ['more?'] });
    // What comes back takes the question back when it never got as far as the server.
    const takeBack = callbacks.onBeforeSend('hello', '', {}) as () => void;
    // The chosen profiles go in front of the text, each in a row of its own, and the loading row
    // comes last. None stands in brackets yet, as the send is still under way.
    expect(shown()).toBe('q1 a1 q2 a2 p1 p2 hello …');
    expect(conversation.getState().questions).toEqual([]);
    // The four rows of the history come first, so these are the two profiles and the text. Each is
    // a millisecond later than the one before, NOW + 1 to NOW + 3, which keeps their order when
    // sorted by time.
    rows()
      .slice(4, 7)
      .forEach(({ clientId, createdAt }, index) => {
        expect(clientId).toMatch(new RegExp(`^local_user_t1_${NOW}_${index + 1}_[0-9a-z]{1,6}$`));
        expect(Date.parse(createdAt!)).toBe(NOW + index + 1);
      });
    // Three spaces before "hello": two cards without text stand between it and "a2". The loading
    // row isn't remembered.
    expect(await remembered()).toEqual(['Quilmar', false, 'q1 a1 q2 a2   hello']);

    // A row that arrives during the send must survive the taking back, which therefore can't just
    // restore the earlier list.
    conversation.setState({ messages: [...rows(), message('from elsewhere', 'AI')] });
    takeBack();
    expect(rows().filter(({ isInterrupted, localOnly }) => isInterrupted && localOnly)).toHaveLength(3);
    expect(rows().at(-1)!.text).toBe('from elsewhere');
    expect(shown()).not.toContain('…');
    // The next start shows the history without the unsent question, although its rows are still on
    // the screen.
    expect(await remembered()).toEqual(['Quilmar', false, 'q1 a1 q2 a2']);

    // Sending again names the three unsent rows, and the new question takes their place. Without
    // the ids, both would be shown.
    const replaceLocalClientIds = rows()
      .slice(4, 7)
      .map(({ clientId }) => clientId!);
    callbacks.onBeforeSend('again', 't1', {
      replaceLocalClientIds,
      messages: [{ type: 'TEXT', text: 'again' }],
    });
    expect(shown()).toBe('q1 a1 q2 a2 from elsewhere again …');
  });

  test('without a text or a thread is shown, but not remembered', async () => {
    const { callbacks, rows, shown } = start({
      threadId: '',
      messages: [],
      selectedProfiles: [{ id: 'p1' }] as Profile[],
    });
    // With no thread yet, "new" stands in the client id where the thread's id would be.
    callbacks.onBeforeSend('', '', {});
    expect(shown()).toBe('p1 …');
    expect(rows()[0]!.clientId).toContain('local_user_new_');
    expect(await remembered()).toBeUndefined();
  });

  test('that the server has taken brings people to its thread, also when the agent fails', () => {
    const { conversation, callbacks } = start({ threadId: '' });
    callbacks.onBeforeSend('Why?', 't1', {});
    callbacks.onSendAccepted('Why?', 't1', {});
    // The failure is final, but the server has accepted the question, so it exists in that thread
    // and the user has to end up there.
    callbacks.onSendFailed({}, { accepted: true, definitive: true });
    expect(conversation.getState().threadId).toBe('t1');
  });

  test('that the chat was opened for names the conversation, and ends that entry', async () => {
    const text = { type: 'TEXT', text: 'why?' } as const;
    const match = {
      assetId: 'm1',
      title: 'Mei & Bo',
      relationType: 'LOVE',
      participants: [],
      threadTitle: '',
    };
    // The fields that both kinds of entry need. Spread into the match as well, they give it its
    // session and prompt.
    const entry = { content: '', entrySessionId: 'e', prompt: '' };
    const day = { profileId: 'p1', date: { year: 2027, month: 1, day: 1 }, prompt: '', threadTitle: 'Today' };
    const { conversation, callbacks, rows, clearSelectedProfilesAndInput } = start({ messages: [] });

    conversation.setState({
      entry: { ...entry, source: 'relationship_match', relationshipMatch: { ...entry, ...match } },
    });
    // The question names the asset "m1" of the entry, so the row can take its card's data from the
    // match without asking the server.
    callbacks.onBeforeSend('why?', 't1', {
      messages: [{ type: 'RESOURCE', resource: { type: 'ASSET', id: 'm1' } }, text],
    });
    expect(rows()[0]!.resource!.data).toMatchObject({ assetType: 'RELATION_MATCH', title: 'Mei & Bo' });
    // The thread title is empty, so the title of the match stands in for it. The leading space
    // comes from the card, which has no text.
    expect(await remembered()).toEqual(['Mei & Bo', true, ' why?']);

    conversation.setState({ entry: { ...entry, source: 'daily_guidance', dailyGuidance: day } });
    callbacks.onBeforeSend('why?', 't1', {
      messages: [{ type: 'RESOURCE', resource: { type: 'PROFILE', id: 'p1' } }, text],
    });
    // The guidance has a title of its own. Both questions are remembered, each after the empty
    // text of its card.
    expect(await remembered()).toEqual(['Today', true, ' why?  why?']);

    // The entry is still the daily guidance, but this question doesn't carry its profile, so it
    // must not use the entry up: no reset goes along.
    callbacks.onBeforeSend('why?', 't1', { messages: [text] });
    // ChatEntry tells the two kinds apart by which of the "clearPending" keys is there, so each
    // reset must carry just its own.
    expect(clearSelectedProfilesAndInput.mock.calls.map(([, reset]) => reset)).toEqual([
      { clearPendingRelationshipMatch: true, relationshipMatchAssetId: 'm1', threadId: 't1' },
      { clearPendingDailyGuidance: true, dailyGuidanceProfileId: 'p1', threadId: 't1' },
      undefined,
    ]);
  });
});

describe('a reply', () => {
  test('changes one row while it is typed out, and keeps that row when something follows it', () => {
    const { callbacks, flow, rows, shown, screen } = start();
    callbacks.onBeforeSend('q3', 't1', {});
    flow.onStreamingTextDisplay('On');
    const before = rows();
    const { clientId, createdAt } = before.at(-1)!;
    // Time moves on between the two texts, so an equal createdAt shows that the row was kept and
    // not made anew.
    jest.advanceTimersByTime(90);
    flow.onStreamingTextDisplay('Once', 't1');
    expect(rows().at(-1)).toMatchObject({
      text: 'Once',
      content: 'Once',
      clientId,
      createdAt,
      isStreaming: true,
    });
    // The other rows must be the same objects, not equal copies, so whatever compares rows by
    // identity sees one change per step of typing.
    expect(
      rows()
        .slice(0, -1)
        .every((row, index) => row === before[index]),
    ).toBe(true);

    // The same text again must leave even the array as it was.
    const unchanged = rows();
    flow.onStreamingTextDisplay('Once');
    expect(rows()).toBe(unchanged);

    // Saving finishes the typed row where it stands, with the same client id. Nothing moves, so no
    // layout is animated.
    callbacks.onSaveTextMessage('Once upon', 't1', {});
    expect(screen.animateNextLayout).not.toHaveBeenCalled();
    expect(rows().at(-1)).toMatchObject({
      text: 'Once upon',
      clientId,
      createdAt,
      isStreaming: false,
      localOnly: false,
    });
    // Two reports on the same asset make one row, which goes from processing to finished.
    callbacks.onResource({ type: 'ASSET', id: 'as', status: 'PROCESSING' });
    callbacks.onResource({ type: 'ASSET', id: 'as', status: 'SUCCESS' });
    // The earlier text is already saved and a resource follows it, so this text begins a row of
    // its own.
    flow.onStreamingTextDisplay('The end');
    expect(shown()).toBe('q1 a1 q2 a2 q3 … Once upon as (The end)');
    // The stored list takes the saved text and the asset, but not the row that is still being
    // typed.
    expect(storedList()).toEqual(['Once upon', 'as']);
    expect(screen.requestSmoothScrollToBottom).toHaveBeenCalledWith('resource');

    // What was saved stays after the failure. The unfinished "The end" goes, and so does the
    // loading row.
    callbacks.onSendFailed({}, { accepted: true, definitive: true });
    callbacks.onRemoveLoadingMessage();
    expect(shown()).toBe('q1 a1 q2 a2 q3 Once upon as');
  });

  test('that the user stops stays on this device as far as it came', () => {
    const { callbacks, rows } = start();
    // Stopped before anything readable came: there is nothing to keep, so no row is made.
    expect(callbacks.onSaveTextMessage(' ', 't1', { interrupted: true })).toBeUndefined();
    const saved = callbacks.onSaveTextMessage('Half', 't1', { interrupted: true });
    expect(saved).toMatchObject({
      clientId: `local_interrupted_t1_${NOW}`,
      localOnly: true,
      isInterrupted: true,
    });
    expect(rows().at(-1)).toBe(saved);
    // The server doesn't have this half reply, so it stays out of the stored list.
    expect(storedList()).toBeUndefined();
  });

  test('is complete once the server has been asked, and leaves the next one alone', async () => {
    const { callbacks, flow, conversation, rows, shown, sync } = start({ threadId: '' });
    flow.onStreamingTextDisplay('one', 't1');
    // Holds the reload open, so that the next question can start while the first reply is still
    // waiting for its end.
    let answer = () => {};
    sync.updateMessagesFromServer.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    const done = callbacks.onStreamDone('t1', undefined);
    expect(conversation.getState()).toMatchObject({ threadId: 't1' });
    // The thread is shown before the server answers, but the reply counts as unfinished until
    // then.
    expect(rows().at(-1)!.isStreaming).toBe(true);

    callbacks.onBeforeSend('q3', 't1', {});
    flow.onStreamingTextDisplay('two');
    // The late answer ends reply "one" only. If it ended whatever is being typed, "two and" would
    // begin another row in place of going on with "two".
    answer();
    await done;
    flow.onStreamingTextDisplay('two and');
    expect(shown()).toBe('q1 a1 q2 a2 (one) q3 … (two and)');
    expect(rows().filter(({ isStreaming }) => isStreaming)).toHaveLength(1);

    // A reload in the middle puts the server's copy in the place of the row, or what it takes for that.
    const copy = { id: 'a3', text: 'two and a half', localOnly: false, isStreaming: false };
    // Keeps the client id of the row but is no longer streaming, as after a reload that came in
    // the middle of typing.
    conversation.setState({ messages: rows().map((row) => (row.isStreaming ? { ...row, ...copy } : row)) });
    // The server's copy already begins with this text and is longer, so it stays and no second row
    // appears.
    flow.onStreamingTextDisplay('two and a');
    expect(shown()).toBe('q1 a1 q2 a2 (one) q3 … two and a half');
    // "two and a bit" is not how the copy begins, so this is taken for another reply and gets its
    // own row, which the next text then continues.
    flow.onStreamingTextDisplay('two and a bit');
    flow.onStreamingTextDisplay('two and a bit more');
    expect(shown()).toBe('q1 a1 q2 a2 (one) q3 … two and a half (two and a bit more)');
  });

  test('to an edit brings nobody to its thread, and only there a failed reload is told', async () => {
    const { callbacks, conversation, sync } = start({ threadId: 'other' });
    sync.updateMessagesFromServer.mockRejectedValue(new Error('down'));
    // With these options the failed reload reaches the caller, and the user stays in the other
    // thread. The plain call below swallows the same failure and does open "t1".
    await expect(
      callbacks.onStreamDone('t1', { authoritative: true, activateThread: false }),
    ).rejects.toThrow('down');
    expect(conversation.getState().threadId).toBe('other');
    await callbacks.onStreamDone('t1', undefined);
    expect(conversation.getState().threadId).toBe('t1');
  });
});

describe('an edit', () => {
  // The message to be replaced and the id of the attempt. Both go with each callback, which is how
  // the calls of one edit are matched.
  const edit = { replaceMessageId: 'q2', replacementTransactionId: 'x' };
  const named = { agentId: 'quilmar', threadId: 't1', ...edit };

  test('changes nothing until the server has taken it', async () => {
    const { callbacks, conversation, shown, replacements } = start({ questions: ['more?'] });
    await callbacks.onBeforeSend('new', 't1', edit);
    expect(replacements.onReplaceStarted).toHaveBeenCalledWith({ ...named, expectedText: 'new' });
    // Unlike a new question, an edit isn't shown early: the old question and its answer stay in
    // case the server refuses.
    expect(shown()).toBe('q1 a1 q2 a2');
    callbacks.onSendAccepted('new', 't1', edit);
    // Everything from "q2" on gives way, its answer "a2" included, since that replied to the old
    // wording.
    expect(shown()).toBe('q1 a1 new …');
    expect(storedList()).toEqual(['q1', 'a1', 'new']);
    expect(conversation.getState().questions).toEqual([]);
  });

  test('is not shown once it was called off, given up, or refused by the screen', async () => {
    const { callbacks, shown, replacements } = start();
    const takeBack = (await callbacks.onBeforeSend('new', 't1', edit)) as () => void;
    // An acceptance that comes after the edit was called off must find nothing waiting for it.
    takeBack();
    callbacks.onSendAccepted('new', 't1', edit);
    expect(replacements.onReplaceAccepted).not.toHaveBeenCalled();

    await callbacks.onBeforeSend('new', 't1', edit);
    callbacks.onSendUncertain('new', 't1', edit);
    expect(replacements.onReplaceUncertain).toHaveBeenCalledWith({ ...named, expectedText: 'new' });
    callbacks.onSendAccepted('new', 't1', edit);

    // The replacements say no, so the rows stay although the server has accepted.
    replacements.onReplaceAccepted.mockReturnValue(false);
    await callbacks.onBeforeSend('new', 't1', edit);
    callbacks.onSendAccepted('new', 't1', edit);
    callbacks.onSendAccepted('new', 't1', edit);
    // Four acceptances came, and one got through: the first two found their edit called off or
    // given up, and the last found it already settled.
    expect(replacements.onReplaceAccepted).toHaveBeenCalledTimes(1);
    expect(shown()).toBe('q1 a1 q2 a2');
  });

  test('tells whether it failed on the way or never left', async () => {
    const { callbacks, replacements, onChatSendFailed } = start();
    const gone = { ...edit, replaceMessageId: 'gone' };
    // "gone" is not among the messages. The next one names an answer of the agent and has no
    // transaction id.
    await expect(callbacks.onBeforeSend('new', 't1', gone)).rejects.toThrow('no longer available');
    await expect(callbacks.onBeforeSend('new', 't1', { replaceMessageId: 'a1' })).rejects.toThrow('invalid');
    // The request never started, so the edit is aborted and not reported as failed: the server
    // can't have changed anything.
    callbacks.onSendFailed(gone, { accepted: false, definitive: true, requestStarted: false });
    expect(replacements.onReplaceAborted).toHaveBeenCalledWith({ ...named, ...gone });

    // Here nothing says that the request didn't start, so it counts as a failure and the error
    // code is passed on with the ids of the edit.
    const failure = { accepted: false, definitive: true, errorCode: 500 };
    await callbacks.onBeforeSend('new', 't1', edit);
    callbacks.onSendFailed(edit, failure);
    expect(replacements.onReplaceFailed).toHaveBeenCalledWith({ ...failure, ...edit });
    // A failed edit is told to the replacements alone. The handler for ordinary questions would
    // otherwise report it a second time.
    expect(onChatSendFailed).not.toHaveBeenCalled();
  });
});
