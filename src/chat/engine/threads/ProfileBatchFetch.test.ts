/*
 * Drives ProfileBatchFetch with a search that is answered by hand, and checks which ids it asks
 * for and when. People come from the cards in the messages and from the resources of the agent's
 * threads; whoever is in resources or profileRequestCache is left out. The steps build on one
 * another: a request that fails, a second that is answered, then a dispose.
 */
import { profileRequestCache, shareProfileRequest } from '@/chart/inChat/profileRequestCache';
import type { ProfileResources } from '@/chart/inChat/useProfileResource';
import type { searchProfiles } from '@/profiles/api/searchProfiles';
import type { Profile } from '@/profiles/types';
import { answerByHand } from '@/testing/answerByHand';
import { changeMessages, createConversation } from '../Conversation';
import type { AgentMessage } from '../types';
import { useAgentsStore } from '../useAgentsStore';
import { ProfileBatchFetch } from './ProfileBatchFetch';

const card = (id: string): AgentMessage => ({ type: 'RESOURCE', resource: { type: 'PROFILE', id } });
const person = (id: string) => ({ id, nickname: id }) as Profile;

test('all people of a conversation are asked for at once, and nobody twice', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const server = answerByHand<Parameters<typeof searchProfiles>, unknown>();
  const asked = () => server.asked.map(([{ filter }]) => filter?.id);
  useAgentsStore.getState().setThreadsForAgent('a', [
    {
      id: 't',
      agentId: 'a',
      resources: [
        { type: 'PROFILE', id: 'mei' },
        { type: 'PROFILE', id: 'lin' },
      ],
    },
  ]);
  const conversation = createConversation('a', 't');
  const resources: ProfileResources = new Map([['known', null]]);
  const batch = new ProfileBatchFetch({
    conversation,
    resources,
    search: server.call as typeof searchProfiles,
  });
  // The threads already name two people, but without messages nothing is fetched.
  batch.start();
  expect(asked()).toEqual([]);

  const ownLookUp = shareProfileRequest('own', Promise.resolve(person('own')));
  const untyped = { resource: { type: 'PROFILE' as const, id: 'untyped' } };
  const cards = [card('mei'), card('mei'), card('known'), card('own'), card('gone'), untyped];
  changeMessages(conversation, () => cards);
  // Cards come before threads, and the second 'mei' falls away. 'known' is in resources, 'own' is
  // being looked up, and the untyped message is no card.
  expect(asked()).toEqual([{ $in: ['mei', 'gone', 'lin'] }]);
  const waiting = profileRequestCache.get('mei');
  // A new list with the same people, whose requests are still under way in the cache.
  changeMessages(conversation, () => [...cards]);
  expect(asked()).toHaveLength(1);
  server.fail(new Error('offline'));
  expect(await waiting).toBeNull();
  await ownLookUp;
  resources.set('own', person('own'));
  await new Promise(setImmediate);

  // A last message that still streams holds the fetch back. Once it stands, those whom the failure
  // left unknown are asked for again.
  changeMessages(conversation, () => [...cards, { text: 'Wel', isStreaming: true }]);
  expect(asked()).toHaveLength(1);
  changeMessages(conversation, () => [...cards, { text: 'Well' }]);
  const waitingAgain = profileRequestCache.get('mei');
  // Edited while the answer is on its way.
  resources.set('mei', { ...person('mei'), nickname: 'Mei' });
  server.answer({ code: 1, data: { results: [person('mei'), person('lin')] } });
  expect(await waitingAgain).toMatchObject({ nickname: 'Mei' });
  await new Promise(setImmediate);
  changeMessages(conversation, () => cards);
  expect(asked()).toHaveLength(2);
  // 'gone' was asked for but is not in the answer. That is kept as null, so nobody asks again.
  expect([resources.get('gone'), resources.get('lin')]).toEqual([null, person('lin')]);
  expect(resources.get('mei')?.nickname).toBe('Mei');

  batch.dispose();
  changeMessages(conversation, () => [card('new')]);
  expect(asked()).toHaveLength(2);
});
