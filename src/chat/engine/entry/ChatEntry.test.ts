/*
 * Checks what a chat does with the request it was opened for: which thread it shows, what lands in
 * the composer and when a question is sent by itself. open() builds a ChatEntry around a
 * conversation and the app's stores, with a plain object as composer and mocks for sending. It
 * hands back the objects that the ChatEntry works on, so a test can change them between calls and
 * look at what is left. The stores, the profile map and the search are shared by all tests, so
 * open() sets the store fields it needs anew each time.
 */
import type { Profile } from '@/profiles/types';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import type { ChatEntryIntent } from '../ChatEntryIntent';
import { answerByHand } from '@/testing/answerByHand';
import { chatWorld, type ChatWorld } from '../ChatWorld';
import { createConversation } from '../Conversation';
import type { AgentThread } from '../types';
import { useAgentsStore } from '../useAgentsStore';
import { ChatEntry } from './ChatEntry';

const mei = { id: 'mei', nickname: 'Mei' } as Profile;
const agentId = 'quilmar';
/**
 * The order counts: chooseThread takes the first match, so "plain" wins over "older", and
 * "about-mei" is passed over there because of its tag.
 */
const threads: AgentThread[] = [
  { agentId, id: 'about-mei', tags: ['mei'] },
  { agentId, id: 'plain' },
  { agentId, id: 'older' },
];
const guidance = {
  profileId: 'mei',
  date: { year: 2026, month: 1, day: 1 },
  threadTitle: '',
  prompt: 'My day?',
};
/**
 * The spaces around the prompt are there to be trimmed, and a non-empty prompt wins over the
 * entry's short content.
 */
const match = {
  entrySessionId: 'visit',
  assetId: 'match',
  title: '',
  relationType: '',
  participants: [],
  prompt: ' Do we fit? ',
  threadTitle: '',
};

const profiles = new Map<string, Profile | null>();
/**
 * The search stays unanswered until a test calls search.answer, which leaves room to change the
 * conversation while chooseThread waits.
 */
const search = answerByHand<unknown[], unknown>();
const searchAgentThreads = search.call as ChatWorld['calls']['searchAgentThreads'];

function open(entry: Partial<ChatEntryIntent>) {
  const intent: ChatEntryIntent = { id: 'quilmar', content: '', ...entry };
  // The store gets the same intent object as the conversation. rewriteEntry compares the two by
  // identity, and a copy here would count as the entry of another screen.
  useAgentsStore.setState({ agentChatUserId: intent, threadsByAgentId: { quilmar: threads } });
  useProfilesDashboard.getState().updateProfileUserId({ id: 'mei' });
  const conversation = createConversation('quilmar', intent.threadId, intent);
  const composer = { text: 'a draft', hasFocus: false };
  const handleSend = jest.fn().mockResolvedValue(true);
  const createDailyChat = jest.fn();
  // Read through closures at each call, so a test can sign the user out or hold up sending after
  // the ChatEntry was built.
  const opened = { isFree: true, userId: 'user' };
  const chat = new ChatEntry({
    conversation,
    world: { ...chatWorld, calls: { ...chatWorld.calls, searchAgentThreads }, userId: () => opened.userId },
    screen: {
      getText: () => composer.text,
      setText: (text) => void (composer.text = text),
      focusField: () => void (composer.hasFocus = true),
    },
    threads: { createDailyChat, handleSend },
    profiles,
    isFree: () => opened.isFree,
  });
  return { chat, conversation, composer, handleSend, createDailyChat, opened };
}

test.each<[string, Partial<ChatEntryIntent>, string]>([
  ['the newest plain one', {}, 'plain'],
  ['the one that was asked for', { threadId: 'older' }, 'older'],
  ['the one about the person', { source: 'profile' }, 'about-mei'],
  ['none before the first question of the day', { source: 'daily_guidance', dailyGuidance: guidance }, ''],
  ['none for a new conversation about a person', { source: 'profile', newChat: true }, ''],
])('opens a thread: %s', async (_case, entry, threadId) => {
  const { chat, conversation, createDailyChat } = open(entry);
  await chat.chooseThread();
  const { entry: left, threadId: shown } = conversation.getState();
  // A newChat request must be gone afterwards, or coming back would begin another chat. With a
  // source such as "profile" it leads to an empty thread and not to createDailyChat.
  expect([shown, left.newChat ?? false, createDailyChat.mock.calls.length]).toEqual([threadId, false, 0]);
});

test.each([
  ['shown', {}, 'about-jun'],
  ['of no use to those who have begun another', { threadId: 'new' }, 'new'],
  ['of no use to those who are just beginning one', { isSending: true }, ''],
])('a thread that only the server knows is %s', async (_case, meanwhile, expected) => {
  const { chat, conversation } = open({ source: 'profile' });
  // No local thread has the tag "jun", so chooseThread has to ask the server. open() has put the
  // three local threads back, so what an earlier case found isn't known here.
  useProfilesDashboard.getState().updateProfileUserId({ id: 'jun' });
  const choosing = chat.chooseThread();
  // Falls between the request and its answer. chooseThread reads threadId and isSending again
  // after waiting, and leaves both as they are if either is set.
  conversation.setState(meanwhile);
  search.answer({ data: { results: [{ agentId, id: 'about-jun', tags: ['jun'] }] } });
  await choosing;
  expect(conversation.getState().threadId).toBe(expected);
});

test.each<[string, Partial<ChatEntryIntent>, string]>([
  ['a suggestion', { source: 'shortcut', content: 'Why?' }, 'Why?'],
  ['a person without words', { source: 'shortcut', initialProfile: mei }, ''],
  [
    'a match, with its longer question',
    { source: 'relationship_match', content: '?', relationshipMatch: match },
    'Do we fit?',
  ],
  ['a text of nobody in particular', { content: 'Hello' }, 'Hello'],
  ['a skill, which the composer opens', { source: 'shortcut', skillId: 'day', content: 'Why?' }, 'a draft'],
])('fills the composer once and sends nothing: %s', (_case, entry, text) => {
  const { chat, conversation, composer, handleSend } = open(entry);
  chat.takeRequests();
  // The composer starts with "a draft". It survives a skill, since takeRequests returns before it
  // touches the text, while a person from a shortcut empties it even without words to put there.
  expect(composer.text).toBe(text);
  expect(conversation.getState().selectedProfiles).toEqual(entry.initialProfile ? [mei] : []);

  // The first call took the content and the profile out of the entry, so a second one has nothing
  // to put over the user's own text and choice.
  composer.text = 'what the user wrote since';
  conversation.setState({ selectedProfiles: [] });
  chat.takeRequests();
  expect([composer.text, conversation.getState().selectedProfiles]).toEqual([
    'what the user wrote since',
    [],
  ]);
  expect(handleSend).not.toHaveBeenCalled();
});

test.each([
  ['taken', () => Promise.resolve(true)],
  ['lost', () => Promise.reject(new Error('no network'))],
])(
  'the question of the day is sent by itself, once it disturbs nothing, and never again: %s',
  async (_case, answer) => {
    jest.spyOn(console, 'error').mockImplementation();
    const { chat, conversation, composer, handleSend, opened } = open({
      source: 'daily_guidance',
      content: 'Today',
      dailyGuidance: guidance,
    });
    handleSend.mockImplementation(answer);
    opened.isFree = false;
    // Puts the longer prompt "My day?" into waitingQuestion in place of the content "Today". The
    // change wakes the subscription at once, but isFree still says no.
    chat.takeRequests();
    expect([composer.text, handleSend.mock.calls]).toEqual(['', []]);

    // A sign-out frees it too.
    Object.assign(opened, { isFree: true, userId: '' });
    // Changing `opened` wakes nobody. Some change of the conversation is needed for the waiting
    // question to be looked at again.
    conversation.setState({ isLoading: false });
    expect(handleSend).not.toHaveBeenCalled();

    opened.userId = 'user';
    conversation.setState({ questions: [] });
    // Lets the awaited handleSend settle and the cleanup after it run, before the second round
    // tries to send once more.
    await new Promise(setImmediate);
    chat.takeRequests();
    conversation.setState({ questions: [] });
    await new Promise(setImmediate);
    expect(handleSend.mock.calls).toEqual([['My day?']]);
    // Holds for the lost question too: it may have reached the agent, so it is given up and not
    // kept for another try.
    expect(conversation.getState()).toMatchObject({ waitingQuestion: '', isSending: false });
  },
);

test('who asks a ready-made question keeps what they are writing, and whom they have chosen for it', () => {
  const { chat, conversation, composer } = open({});
  const left = () => [composer.text, conversation.getState().selectedProfiles];
  conversation.setState({ selectedProfiles: [mei] });
  // The map is shared by the tests. Emptied here, it can get the card only from the calls below.
  profiles.clear();
  // The question doesn't end with "a draft" and names no profile, so neither the text nor the
  // choice belongs to it.
  chat.clearSelectedProfilesAndInput([{ type: 'TEXT', text: 'How will my day be?' }]);
  expect(left()).toEqual(['a draft', [mei]]);
  chat.clearSelectedProfilesAndInput([
    { type: 'RESOURCE', resource: { type: 'PROFILE', id: 'mei' } },
    // A chosen skill begins the message.
    { type: 'TEXT', text: 'Love\na draft' },
  ]);
  expect(left()).toEqual(['', []]);
  // Her card needs no network.
  expect(profiles.get('mei')).toBe(mei);
});
