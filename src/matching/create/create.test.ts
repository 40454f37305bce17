/*
 * Checks the draft functions as plain values, each result fed into the next call, and then the
 * creation that sends a finished request. The creation tests share spies on the HTTP client, the
 * analytics and the toast, whose recorded calls are cleared before each test. A test queues its
 * answer before it calls create, then reads the spies to see what was sent, tracked and shown.
 */
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { apiService } from '@/core/http/ApiService';
import ToastManager from '@/ui/overlay/ToastManager';
import { choosePeople, chooseRole, chooseType, removePerson, requestOf, type MatchDraft } from './draft';
import { MatchCreation } from './MatchCreation';

const people = ['a', 'b', 'c'].map((id) => ({ id }));
const empty: MatchDraft<{ id: string }> = { type: 'friend', people: [], roles: new Map() };
const idsOf = (draft: MatchDraft<{ id: string }>) => draft.people.map(({ id }) => id).join('');

it('keeps as many people as the relation takes, each once', () => {
  // The list is a, a, b, c. The repeated a goes before the limit is applied, so c still has a
  // place.
  const friends = choosePeople(empty, [people[0]!, ...people]);
  expect(idsOf(friends)).toBe('abc');
  // Lovers are two: the change of type cuts a, b, c to its first two. Choosing c, b, a afterwards
  // keeps c and b, as places follow the order of choice.
  const lovers = chooseType(friends, 'lover');
  expect([idsOf(lovers), idsOf(choosePeople(lovers, people.toReversed()))]).toEqual(['ab', 'cb']);
});

it('never gives two people the same role', () => {
  const pair = choosePeople(chooseType(empty, 'family'), people);
  // When b becomes the father, a loses that role, so one entry is left and the request still lacks
  // a role.
  const family = chooseRole(chooseRole(pair, 'a', 'father'), 'b', 'father');
  expect([...family.roles]).toEqual([['b', 'father']]);
  expect(requestOf(family).errors).toEqual(['roles_required']);
  // The same type gives back the very same object, so the roles chosen so far survive.
  expect(chooseType(family, 'family')).toBe(family);

  const work = chooseType(family, 'leader_subordinate');
  expect(work.roles.size).toBe(0);
  // At work one choice settles both roles: a as subordinate makes b the leader, and the later
  // choice for b swaps them.
  const first = chooseRole(work, 'a', 'subordinate');
  expect(Object.fromEntries(first.roles)).toEqual({ a: 'subordinate', b: 'leader' });
  expect(Object.fromEntries(chooseRole(first, 'b', 'subordinate').roles)).toEqual({
    a: 'leader',
    b: 'subordinate',
  });
  expect([...removePerson(first, 'a').roles]).toEqual([['b', 'leader']]);
});

describe('a creation', () => {
  const request = { relationType: 'lover' as const, profileIds: ['a', 'b'] };
  // This spy has no answer of its own: a call without a queued one would go through to the real
  // client.
  const post = jest.spyOn(apiService.getHttpClient(), 'post');
  const track = jest.spyOn(firebaseAnalytics, 'trackCoreEvent').mockResolvedValue(undefined as never);
  const toast = jest.spyOn(ToastManager, 'show').mockImplementation();
  const events = () => track.mock.calls.map(([name]) => name.replace('relationship_create_', '')).join(' ');
  const answer = (data: object | null, code = 1) => ({ data: { code, data } }) as never;
  beforeEach(() => {
    // Clears the recorded calls only; the implementations given to the spies above stay.
    jest.clearAllMocks();
    jest.spyOn(console, 'error').mockImplementation();
  });

  it('is sent once, and leads to the result', async () => {
    const showResult = jest.fn();
    const creation = new MatchCreation(showResult);
    creation.comeToFront();
    post.mockResolvedValueOnce(answer({ id: 'new' }));
    // Both calls start before the answer arrives, so the second meets a creation that is still
    // running.
    await Promise.all([creation.create(request), creation.create(request)]);
    expect(post.mock.calls).toEqual([
      ['/rest/assets/create-relation-match-asset', request, { enableLog: true, retry: 0 }],
    ]);
    expect(showResult.mock.calls).toEqual([['new']]);
    expect(events()).toBe('start success');
  });

  it('moves nobody off the screen that they have gone to', async () => {
    const showResult = jest.fn();
    const creation = new MatchCreation(showResult);
    creation.comeToFront();
    post.mockResolvedValueOnce(answer({ id: 'new' }));
    const created = creation.create(request);
    // Leaves while the answer is still on its way.
    creation.leaveFront();
    await created;
    expect(showResult).not.toHaveBeenCalled();
    // Who comes back to the form finds the result, not a form that would make a second match.
    creation.comeToFront();
    // The second return shows nothing more: the result is handed over once.
    creation.comeToFront();
    expect(showResult.mock.calls).toEqual([['new']]);
  });

  // Three ways to fail: a good code without an id, an id with code 0, and a request that is
  // rejected.
  it.each([answer({}), answer({ id: 'new' }, 0), Promise.reject(new Error('no net'))])(
    'says when it has failed',
    async (outcome) => {
      const showResult = jest.fn();
      const creation = new MatchCreation(showResult);
      creation.comeToFront();
      // Promise.resolve gives a promise back as it is, so the rejected outcome still rejects.
      post.mockReturnValueOnce(Promise.resolve(outcome));
      await creation.create(request);
      expect(events()).toBe('start fail');
      expect([toast.mock.calls.length, showResult.mock.calls.length]).toEqual([1, 0]);
      expect(creation.state.getState().isCreating).toBe(false);
    },
  );

  it('says nothing when a sign-out has ended it', async () => {
    // Also a rejection, but its code keeps the toast away, unlike the network error above.
    post.mockRejectedValueOnce({ code: 'CANCELLED', message: '' });
    await new MatchCreation(jest.fn()).create(request);
    expect(toast).not.toHaveBeenCalled();
  });
});
