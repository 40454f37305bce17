import {
  bumpThreadMessageSyncEpoch as bump,
  claimAuthoritativeThreadMessageSync as claim,
  clearThreadMessageReplacementLease as clear,
  doesThreadMessageReplacementLeaseMatch as holds,
  getThreadMessageSyncEpoch as epochOf,
  isThreadMessageReplacementActive as isFenced,
  isThreadMessageSyncEpochCurrent as isCurrent,
  releaseAuthoritativeThreadMessageSync as release,
  releaseThreadMessageSyncOwner as leave,
  setThreadMessageReplacementLease as take,
} from './messageSyncFence';

test('an edit belongs to one screen, until that screen has gone and another takes it over', () => {
  const thread = ['agent', 'edited'] as const;
  expect(take(...thread, 'edit', 'A')).toBe(true);
  for (const [edit, screen] of [
    ['edit', 'A'],
    ['edit', 'B'],
    ['other', 'B'],
  ] as const) {
    expect(take(...thread, edit, screen)).toBe(false);
  }
  expect(clear(...thread, 'edit', 'B')).toBe(false);
  expect([holds(...thread, 'edit', 'A'), holds(...thread, 'edit', 'B')]).toEqual([true, false]);

  leave('A');
  expect([isFenced(...thread), holds(...thread, 'edit', 'A')]).toEqual([true, false]);
  expect(take(...thread, 'other', 'B')).toBe(false);
  expect(take(...thread, 'edit', 'B')).toBe(true);
  leave('B');
  expect(clear(...thread, 'edit', 'A')).toBe(false);
  // Work of a screen that has gone may still end what it began.
  expect(clear(...thread, 'edit', 'B')).toBe(true);
  expect(isFenced(...thread)).toBe(false);
});

test('one reload at a time settles an edit', () => {
  const thread = ['agent', 'reloaded'] as const;
  expect([claim(...thread, 'edit', 'A'), claim(...thread, 'edit', 'A')]).toEqual([true, false]);
  release(...thread, 'edit', 'B');
  expect(claim(...thread, 'edit', 'B')).toBe(false);
  leave('A');
  expect(claim(...thread, 'edit', 'B')).toBe(true);
  release(...thread, 'edit', 'B');
  expect(claim(...thread, 'later', 'A')).toBe(true);
});

test('a load notices that its thread has moved on', () => {
  const before = epochOf(7, '1');
  expect(isCurrent('7', 1, before)).toBe(true);
  expect(bump('7', '1')).toBe(before + 1);
  expect([isCurrent(7, 1, before), isCurrent(7, 1, undefined), isCurrent(7, 2, 0)]).toEqual([
    false,
    false,
    true,
  ]);
});

test('without its ids there is no thread', () => {
  const threads: [string, string | undefined][] = [
    ['', 't'],
    ['a', undefined],
  ];
  for (const thread of threads) {
    expect([bump(...thread), epochOf(...thread)]).toEqual([0, 0]);
    expect([take(...thread, 'edit', 'A'), claim(...thread, 'edit', 'A'), isFenced(...thread)]).toEqual([
      false,
      false,
      false,
    ]);
  }
  expect([take('a', 't', '', 'A'), take('a', 't', 'edit', '')]).toEqual([false, false]);
});
