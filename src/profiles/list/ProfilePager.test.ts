import type { SearchQuery } from '@/core/http/search';
import { loadProfileListFromCache, saveProfileListToCache } from '../profileListCache';
import type { Profile } from '../types';
import { ProfilePager, type ProfilePage } from './ProfilePager';

const profile = (id: string, isDefault = false): Profile => ({
  ...{ id, isDefault, nickname: id, gender: 1 },
  solarTime: { year: 1990, month: 1, day: 1 },
});
const profiles = (ids: string) => [...ids].map((id) => profile(id));
const ids = (list: readonly Profile[]) => list.map(({ id }) => id).join('');

/** A pager whose server answers when the test says so. */
function start() {
  const shelf = { profiles: [] as readonly Profile[], total: 0 };
  const asked: { query: SearchQuery; answer: (ids?: string, total?: number) => Promise<void> }[] = [];
  const pager = new ProfilePager({
    shelf: {
      read: () => shelf,
      write: (list, { total }) => void Object.assign(shelf, { profiles: list, total }),
    },
    ask: (query) =>
      new Promise<ProfilePage | undefined>((settle) => {
        const answer = async (found?: string, total = found?.length ?? 0) => {
          const pagination = { offset: 0, limit: 20, total };
          settle(found === undefined ? undefined : { results: profiles(found), pagination });
          await jest.advanceTimersByTimeAsync(0);
        };
        asked.push({ query, answer });
      }),
    sortRule: () => 'createdAt_desc',
    isWorthKeeping: ({ searchText }) => searchText === '',
    keepsLength: true,
  });
  const last = () => asked.at(-1)!;
  const isLoading = () => pager.activity.getState().isLoading;
  return { pager, asked, last, isLoading, shown: () => ids(shelf.profiles), total: () => shelf.total };
}

beforeEach(async () => {
  jest.useFakeTimers();
  await saveProfileListToCache([], 'me');
});
afterEach(() => jest.useRealTimers());
const wait = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

test('the last state shows at once, and the server has the last word', async () => {
  await saveProfileListToCache(profiles('abcdefghijklmnopqrstuvwxyz'), 'me');
  const { pager, last, isLoading, shown } = start();
  void pager.open('me');
  await wait();
  expect([shown(), isLoading()]).toEqual(['abcdefghijklmnopqrstuvwxyz', false]);
  expect(last().query.pagination).toEqual({ offset: 0, limit: 26 });
  await last().answer('bc');
  expect([shown(), ids(await loadProfileListFromCache('me'))]).toEqual(['bc', 'bc']);
});

test('a search starts half a second after the last letter, and only its answer counts', async () => {
  const { pager, asked, last, isLoading, shown } = start();
  void pager.open('me');
  await wait();
  pager.search('M');
  await wait(400);
  pager.search('Me');
  await wait(499);
  expect(asked).toHaveLength(1);
  await wait(1);
  expect(last().query.filter).toEqual({ nickname: { $regex: 'Me' } });

  await asked[0]!.answer('old');
  expect([shown(), isLoading()]).toEqual(['', true]);
  await last().answer('m');
  expect([shown(), isLoading()]).toEqual(['m', false]);

  pager.search('  ');
  await wait();
  expect(last().query.filter).toBeUndefined();
  // Nobody waits for a refresh, but it has to end the waiting for the search that it overtook.
  void pager.refresh();
  await last().answer('xyz');
  expect([shown(), isLoading()]).toEqual(['xyz', false]);

  pager.search('never');
  pager.close();
  await wait(1000);
  expect(asked).toHaveLength(4);
});

test('further pages follow one by one, without repeats', async () => {
  const { pager, asked, last, shown, total } = start();
  void pager.open('me');
  await wait();
  void pager.loadMore();
  await last().answer('abc', 6);
  expect(asked).toHaveLength(1);

  void pager.loadMore();
  void pager.loadMore();
  expect(asked).toHaveLength(2);
  expect(last().query.pagination).toEqual({ offset: 3, limit: 20 });
  // Somebody was added meanwhile, so that the last profile comes again.
  await last().answer('cde', 6);
  expect(shown()).toBe('abcde');
  void pager.loadMore();
  await last().answer('', 0);
  expect([shown(), total()]).toEqual(['abcde', 6]);

  void pager.loadMore();
  void pager.reload('sort');
  await asked[3]!.answer('late', 9);
  await last().answer('edcba');
  expect(shown()).toBe('edcba');
  void pager.loadMore();
  expect(asked).toHaveLength(5);
});

test('after a failed search the list stays, and its end asks for the search again', async () => {
  const { pager, last, shown, isLoading } = start();
  void pager.open('me');
  await wait();
  await last().answer('abc', 40);
  pager.search('x');
  await wait(500);
  await last().answer();
  expect([shown(), isLoading()]).toEqual(['abc', false]);
  void pager.loadMore();
  expect(last().query).toMatchObject({ filter: { nickname: { $regex: 'x' } }, pagination: { offset: 0 } });
});

test('what was deleted never comes back', async () => {
  const { pager, last, shown, total } = start();
  void pager.open('me');
  await wait();
  await last().answer('abcd');
  void pager.reload('refresh');
  await pager.forget(['b', 'd', 'hidden']);
  expect([shown(), total(), ids(await loadProfileListFromCache('me'))]).toEqual(['ac', 2, 'ac']);
  await last().answer('abcd');
  expect(shown()).toBe('ac');

  pager.search('c');
  await wait(500);
  await last().answer('c');
  await pager.forget(['c']);
  expect([shown(), total(), ids(await loadProfileListFromCache('me'))]).toEqual(['', 0, 'a']);
});
