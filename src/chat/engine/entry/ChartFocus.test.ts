/*
 * Runs `ChartFocus` on the real agents store with the profile request mocked, and reads the
 * outcome through `readFocus`. Setting another thread in the conversation makes the focus follow
 * at once; only a profile that has to be requested needs a wait for `settled`. Choices for a
 * thread also go to the store, where a second `open` of it finds them.
 */
import { requestProfile } from '@/chart/inChat/profileRequestCache';
import { tellOfProfile } from '@/profiles/profileChanges';
import type { Profile } from '@/profiles/types';
import type { ChatEntryIntent } from '../ChatEntryIntent';
import { createConversation } from '../Conversation';
import type { AgentThread } from '../types';
import { useAgentsStore, type BaziFocus } from '../useAgentsStore';
import { ChartFocus, readFocus } from './ChartFocus';

jest.mock('@/chart/inChat/profileRequestCache', () => ({ requestProfile: jest.fn() }));

const birthDate = { year: 1990, month: 5, day: 17, hour: 8, minute: 45 };
const person = (id: string) => ({ id, nickname: id, solarTime: birthDate }) as Profile;
const focusOn = (id: string): BaziFocus => ({ profileIdName: { id, name: id }, birthDate });
const about = (id: string, profileId: string): AgentThread => ({
  id,
  agentId: 'quilmar',
  tags: [profileId],
  resources: [{ type: 'PROFILE', id: profileId }],
});
const plain: AgentThread = { id: 'plain', agentId: 'quilmar' };

function open(
  threadId: string,
  { agentId = 'quilmar', ...entry }: { agentId?: string } & Partial<ChatEntryIntent> = {},
) {
  const conversation = createConversation(agentId, threadId, { id: agentId, content: '', ...entry });
  // Each screen starts with an empty map of profiles, so screens share what is in the store, but
  // no looked-up profile.
  const focus = new ChartFocus(conversation, new Map());
  const read = () => readFocus(conversation.getState(), focus.state.getState());
  return { conversation, focus, read };
}
/**
 * Gives the mocked request time to answer, and `findByItself` time to go on after its await.
 */
const settled = () => new Promise(process.nextTick);

// The store outlives a test, and choices left in it would count in the next one.
beforeEach(() => {
  jest.clearAllMocks();
  useAgentsStore.setState({
    threadsByAgentId: { quilmar: [about('of-jun', 'jun'), about('of-mei', 'mei'), plain] },
    baziFocusByThreadId: {},
    baziFocusByAgentId: {},
  });
  jest.mocked(requestProfile).mockImplementation(async (id) => person(id));
});

test('a thread about somebody shows their chart, and a late answer never that of the thread before', async () => {
  let answerJun = (_: Profile) => {};
  // Only the first request, for jun, hangs; mei's gets the default answer. By then a newer lookup
  // has begun, so jun's late profile is dropped.
  jest.mocked(requestProfile).mockReturnValueOnce(new Promise((resolve) => (answerJun = resolve)));
  const { conversation, read } = open('of-jun');
  conversation.setState({ threadId: 'of-mei' });
  await settled();
  answerJun(person('jun'));
  await settled();
  expect(read()).toMatchObject({ isFocused: true, shown: { id: 'mei' }, active: { id: 'mei' } });

  // A thread without tags has no topic: the focus is cleared before any await, so nothing has to
  // settle.
  conversation.setState({ threadId: 'plain' });
  expect(read()).toMatchObject({ isFocused: false, shown: null, active: null });
});

test('a chosen chart comes before that of the thread, which is back once the choice is taken away', async () => {
  const { focus, read } = open('of-mei');
  await settled();
  focus.choose(focusOn('jun'));
  expect(read()).toMatchObject({ active: { id: 'jun' }, shown: { id: 'jun' } });
  expect(open('of-mei').read().active?.id).toBe('jun');

  // The empty choice is stored too, and the name falls through it to `byItself`, which still holds
  // mei.
  focus.choose();
  expect(read()).toMatchObject({
    isFocused: true,
    active: { id: 'mei' },
    shown: { id: 'mei' },
    chosenHere: null,
  });
});

test('what is chosen during the first answer stays when its thread is shown', () => {
  const { conversation, focus, read } = open('');
  focus.choose(focusOn('mei'));
  // News without a profile takes away a choice of that person made before there is a thread.
  tellOfProfile('mei');
  expect(read().active).toBeNull();
  // June is the outdated name: the news brings the nickname jun, and the choice is renewed from it
  // before the thread takes it along.
  focus.choose({ ...focusOn('jun'), profileIdName: { id: 'jun', name: 'June' } });
  tellOfProfile('jun', person('jun'));
  conversation.setState({ threadId: 'plain' });
  expect(read().chosenHere?.profileIdName.id).toBe('jun');
  expect(useAgentsStore.getState().baziFocusByThreadId.plain).toEqual(focusOn('jun'));

  conversation.setState({ threadId: '' });
  expect(read().isFocused).toBe(false);
});

test('the focus of an agent counts in its one plain thread, and not for who comes from a chart', () => {
  useAgentsStore.setState({ baziFocusByAgentId: { quilmar: focusOn('jun') } });
  // Has to come first: the next `open` writes the agent's focus under `plain`, where it counts
  // whatever the source.
  expect(open('plain', { source: 'profile' }).read().isFocused).toBe(false);
  expect(open('plain').read().active?.id).toBe('jun');

  // That stored entry is cleared, as it would win before the plain threads are counted.
  useAgentsStore.setState(({ threadsByAgentId }) => ({
    baziFocusByThreadId: {},
    threadsByAgentId: { quilmar: [...(threadsByAgentId.quilmar ?? []), { ...plain, id: 'another' }] },
  }));
  expect(open('plain').read().isFocused).toBe(false);
});

test('the daily guidance brings its person along; another agent is about nobody by itself', () => {
  const dailyGuidance = {
    profileId: 'mei',
    profile: person('mei'),
    date: { year: 2027, month: 1, day: 1 },
    threadTitle: '',
    prompt: '',
  };
  const entry = { source: 'daily_guidance', dailyGuidance } as const;
  expect(open('', entry).read().shown?.id).toBe('mei');
  expect(open('', { ...entry, agentId: 'yue' }).read().shown).toBeNull();
  expect(requestProfile).not.toHaveBeenCalled();
});
