/*
 * Checks RememberedItems against a mocked back end: what is sent, what the state holds meanwhile
 * and afterwards, and which messages go out. The tests queue answers on read and write, the mocks
 * of the two requests, then call the object and look at its store and at told.
 */
import { getUserMemory, patchUserMemory, type UserMemory } from '@/chat/engine/api/userMemory';
import { RememberedItems } from './RememberedItems';

jest.mock('@/chat/engine/api/userMemory', () => ({ getUserMemory: jest.fn(), patchUserMemory: jest.fn() }));
const read = jest.mocked(getUserMemory);
const write = jest.mocked(patchUserMemory);

/**
 * Shared by the tests and emptied in place, since create writes into this very array. Cutting the
 * prefix turns 'me:memory.toast.failed' into 'failed'.
 */
const told: string[] = [];
const create = () => new RememberedItems((text) => told.push(text.replace('me:memory.toast.', '')));
const remembering = async (record: UserMemory) => {
  read.mockResolvedValueOnce(record);
  const items = create();
  await items.load();
  return items;
};

beforeEach(() => {
  told.length = 0;
  jest.resetAllMocks();
  // Has to follow the reset, which would take this silent implementation away again.
  jest.spyOn(console, 'warn').mockImplementation();
});
afterAll(() => jest.restoreAllMocks());

test('nothing is written over a list that has never been seen', async () => {
  read.mockRejectedValueOnce({ code: 'NETWORK_ERROR' });
  const items = create();
  await items.load();
  expect(items.state.getState()).toEqual({ known: null, running: null, hasFailed: true });
  expect(await items.replace(['new'], 'saveSuccess')).toBe(false);
  await items.setDisabled(true);
  expect(write).not.toHaveBeenCalled();
  // The one message comes from the failed load; the two refused changes say nothing.
  expect(told).toEqual(['failed']);

  read.mockResolvedValueOnce({ disabled: false, memory: ['old'] });
  await items.load();
  write.mockImplementation(async (body) => ({ memory: [], ...body }) as UserMemory);
  expect(await items.replace(['old', 'new'], 'saveSuccess')).toBe(true);
  expect(write).toHaveBeenCalledWith({ disabled: false, memory: ['old', 'new'] });
});

test('a list goes out tidy, and shows once it is stored', async () => {
  const items = await remembering({ disabled: false, memory: [' a '] });
  const shown = () => items.state.getState().known?.memory;
  write.mockRejectedValueOnce({ status: 500 });
  expect(await items.replace(['b'], 'saveSuccess')).toBe(false);
  // The list is still as it was read, blanks included: only what goes out is trimmed.
  expect(shown()).toEqual([' a ']);

  // An answer without the list isn't one that has emptied it.
  write.mockResolvedValueOnce({ disabled: false, memory: [] });
  // Four texts go in and three go out: the second is empty once trimmed, while the inner line
  // break and the duplicate stay.
  expect(await items.replace([' a ', ' \n', 'b\nc', 'b\nc'], 'saveSuccess')).toBe(true);
  expect(write).toHaveBeenLastCalledWith({ disabled: false, memory: ['a', 'b\nc', 'b\nc'] });
  expect(shown()).toEqual(['a', 'b\nc', 'b\nc']);

  write.mockResolvedValueOnce({ disabled: false, memory: [] });
  await items.replace([], 'clearSuccess');
  expect(shown()).toEqual([]);
  expect(told).toEqual(['failed', 'saveSuccess', 'clearSuccess']);
});

test('the switch moves at once, keeps the list, and moves back after a refusal', async () => {
  const items = await remembering({ disabled: false, memory: ['a'] });
  let answer = (_: UserMemory) => {};
  // The promise's function runs at once and puts resolve into answer, so the test decides when the
  // request ends.
  write.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const switching = items.setDisabled(true);
  expect(items.state.getState()).toMatchObject({ known: { disabled: true }, running: 'switching' });
  // Ignored because the first switch is still running, which is why just one write is counted
  // below.
  await items.setDisabled(false);
  answer({ disabled: true, memory: [] });
  await switching;
  expect(items.state.getState().known).toEqual({ disabled: true, memory: ['a'] });
  expect(write.mock.calls).toEqual([[{ disabled: true }]]);

  write.mockRejectedValueOnce({ code: 'CANCELLED' });
  await items.setDisabled(false);
  expect(items.state.getState().known).toEqual({ disabled: true, memory: ['a'] });
  // A sign-out needs no complaint.
  expect(told).toEqual(['toggleDisableSuccess']);
});
