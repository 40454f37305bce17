/*
 * Runs the agents store through its own actions, on the one instance that the app uses too, and
 * reads back what its actions leave in the device's storage. Before each test the chat list cache
 * is removed and the store returns to the state it had when this module was loaded. A test that
 * needs a new start of the app resets the store midway, so that only the stored data remains to be
 * taken up.
 */
import { keyValue } from '@/platform/keyValue';
import { loadBaziFocusFromCache, saveBaziFocusToCache } from '@/core/storage/chatListCache';
import { CHAT_LIST_CACHE_KEY } from '@/core/storage/StorageKeys';
import { loadThreadsFromCache } from '@/core/storage/threadCache';
import { putThreads } from './threadLists';
import { useAgentsStore, type BaziFocus } from './useAgentsStore';

const store = useAgentsStore.getState;
/**
 * Every action puts a new state object in place of the old one, so this first snapshot, actions
 * included, stays as it was and can be restored.
 */
const untouched = store();
const focus: BaziFocus = {
  profileIdName: { id: 'p', name: 'Mei' },
  birthDate: { year: 1990, month: 5, day: 17 },
};
const noFocus: BaziFocus = { profileIdName: null, birthDate: null };
/** Writes wait for one another, so a further one ends after those of the store. */
const stored = async () => {
  await store().saveBaziFocus();
  return loadBaziFocusFromCache();
};

beforeEach(async () => {
  await keyValue.remove(CHAT_LIST_CACHE_KEY);
  // With `true` the state is replaced instead of merged; `untouched` brings the actions along,
  // without which the store would be unusable.
  useAgentsStore.setState(untouched, true);
});

test('the chart focus outlives the app, also one that the user took away', async () => {
  // The store copies only `profileIdName` and `birthDate`, so the nickname must be missing from
  // what is kept.
  const wider = { ...focus, nickname: 'more than is kept' };
  store().setBaziFocusForAgent('a', wider);
  store().setBaziFocusForAgent('b', focus);
  // An object with two nulls is still a focus and gets an entry, whereas `null` for agent 'b'
  // removes the entry, and an empty thread id is ignored.
  store().setBaziFocusForThread('t', noFocus);
  store().setBaziFocusForAgent('b', null);
  store().setBaziFocusForThread('', focus);
  const kept = { baziFocusByAgentId: { a: focus }, baziFocusByThreadId: { t: noFocus } };
  expect(await stored()).toEqual(kept);

  useAgentsStore.setState(untouched, true);
  await store().initBaziFocus();
  expect(store()).toMatchObject(kept);
});

test('a stored focus that is still being read changes nothing that is newer', async () => {
  await saveBaziFocusToCache({ a: focus }, { t: focus });
  // Not awaited on purpose: the call has noted the current maps and waits for the storage while
  // the next line changes one of them.
  const reading = store().initBaziFocus();
  store().setBaziFocusForThread('t', noFocus);
  await reading;
  expect(store().baziFocusByThreadId).toEqual({ t: noFocus });
  expect(store().baziFocusByAgentId).toEqual({ a: focus });

  await saveBaziFocusToCache({ a: focus }, {});
  useAgentsStore.setState(untouched, true);
  const readingAgain = store().initBaziFocus();
  // The maps are empty before and after, but the sign-out puts new objects in their place. That
  // difference in identity keeps the stored focus of 'a' out.
  store().clearAllData();
  await readingAgain;
  expect(store().baziFocusByAgentId).toEqual({});
});

test('a sign-out leaves nothing of the user, but the agents and their feed', async () => {
  const agent = { id: 'a', name: 'A' };
  store().updateListData([agent]);
  store().setListLoading(false);
  store().updateFeedList([{ id: 'f' }]);
  store().updateFeedNum({ limit: 100, offset: 1, total: 120 });
  const common = store();
  store().updateAgentChatUserId({ ...agent, content: 'secret' });
  store().updateChatListData([{ id: 'a', threadId: 't', results: [] }]);
  store().updateCurrentAgent(agent);
  store().setThreadsLoadStatus('ready');
  store().setThreadsForAgent('a', [{ id: 't', agentId: 'a' }]);
  store().registerRelationshipMatchChatSession('s');
  store().setBaziFocusForAgent('a', focus);
  store().setBaziFocusForThread('t', focus);
  store().clearAllData();
  expect(store()).toEqual(common);
  expect(await stored()).toEqual({ baziFocusByAgentId: {}, baziFocusByThreadId: {} });
});

test('a late list brings no deleted thread back, nor does the next start', async () => {
  const [one, two] = ['1', '2'].map((id) => ({ id, agentId: 'a' }));
  store().addDeletedThreads(['1']);
  await putThreads('a', [one!, two!], 'mei');
  expect(store().threadsByAgentId).toEqual({ a: [two] });
  expect(await loadThreadsFromCache('mei')).toMatchObject({ threadsByAgentId: { a: [two] } });
});

test('threads are replaced agent by agent', () => {
  const [one, two] = [[{ id: '1', agentId: 'a' }], [{ id: '2', agentId: 'b' }]];
  // The entry under the empty agent id is dropped, while that of 'a' is taken.
  store().setThreadsForAgents({ a: one, '': two });
  store().setThreadsForAgents({ b: two });
  store().setThreadsForAgent('a', []);
  const { threadsByAgentId } = store();
  expect(threadsByAgentId).toEqual({ a: [], b: two });
  // With nothing left after the empty id is dropped, the store isn't set at all, hence the same
  // object and not just an equal one.
  store().setThreadsForAgents({ '': one });
  expect(store().threadsByAgentId).toBe(threadsByAgentId);
});

test('a visit to the matches remembers the thread of each match', () => {
  const thread = { threadId: 't', accepted: false };
  store().setRelationshipMatchChatSessionThread('s', 'match', thread);
  expect(store().relationshipMatchChatSessions).toEqual({});
  store().registerRelationshipMatchChatSession('s');
  store().setRelationshipMatchChatSessionThread('s', 'match', thread);
  store().setRelationshipMatchChatSessionThread('s', 'other', { threadId: '', accepted: true });
  // Registering a known session again must not empty it: the thread of 'match' is still there.
  store().registerRelationshipMatchChatSession('s');
  expect(store().relationshipMatchChatSessions).toEqual({ s: { match: thread } });
  store().clearRelationshipMatchChatSessionThread('s', 'match');
  expect(store().relationshipMatchChatSessions).toEqual({ s: {} });
  store().clearRelationshipMatchChatSession('s');
  expect(store().relationshipMatchChatSessions).toEqual({});
});

test('lists that were stored with gaps are taken without them', () => {
  const gappy = <T>(entry: T) => [null, entry] as T[];
  store().updateListData(gappy({ id: 'a' }));
  store().setThreadsForAgent('a', gappy({ id: 't', agentId: 'a' }));
  expect(store()).toMatchObject({
    listData: [{ id: 'a' }],
    threadsByAgentId: { a: [{ id: 't', agentId: 'a' }] },
  });
});
