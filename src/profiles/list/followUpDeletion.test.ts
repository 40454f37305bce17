import type { SearchQuery } from '@/core/http/search';
import { useAuthStore } from '@/core/session/useAuthStore';
import { getProfileDetails } from '../api/getProfileDetails';
import { searchProfiles } from '../api/searchProfiles';
import type { Profile } from '../types';
import { useMainProfileStore } from '../useMainProfileStore';
import { useProfilesByUserStore } from '../useProfilesByUserStore';
import { askForProfilesHistory } from './askForProfiles';
import { followUpDeletion } from './followUpDeletion';
import { ProfilePager } from './ProfilePager';

jest.mock('../api/searchProfiles');
jest.mock('../api/getProfileDetails');

const profile = (id: string, isDefault = false): Profile => ({
  ...{ id, isDefault, nickname: id, gender: 1 },
  solarTime: { year: 1990, month: 1, day: 1 },
});
const [mei, jun, lu] = [profile('Mei', true), profile('Jun'), profile('Lu')];
const store = useProfilesByUserStore;
const mainProfile = () => useMainProfileStore.getState().mainProfile?.id;

/** The list screen, searched for "Mei". */
function searchedList() {
  const pager = new ProfilePager({
    shelf: {
      read: () => ({ profiles: store.getState().profilesByUser, total: 1 }),
      write: (profiles) => store.getState().updateProfilesByUser(profiles),
    },
    ask: askForProfilesHistory,
    sortRule: () => 'createdAt_desc',
    isWorthKeeping: () => false,
    keepsLength: true,
  });
  pager.activity.setState({ searchText: 'Mei' });
  return pager;
}
/** The server has the people that are left. */
const serve = (left: Profile[]) => async (query: SearchQuery) => {
  const results = query.filter ? [] : left;
  return { code: 1, data: { results, pagination: { offset: 0, limit: 20, total: results.length } } };
};

let complaints: jest.SpyInstance;
beforeEach(async () => {
  jest.clearAllMocks();
  complaints = jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'log').mockImplementation();
  jest.mocked(getProfileDetails).mockResolvedValue({ code: 0, data: null });
  store.setState({ profilesByUser: [mei], checkDeleteData: [mei, lu] });
  await useMainProfileStore.getState().setMainProfile(mei);
});
afterEach(() => jest.restoreAllMocks());

test('when the main profile goes, another takes its place, also one that the search hides', async () => {
  jest.mocked(searchProfiles).mockImplementation(serve([jun, lu]));
  await followUpDeletion(searchedList(), ['Mei']);
  expect(mainProfile()).toBe('Jun');
  expect(store.getState()).toMatchObject({ profilesByUser: [], checkDeleteData: [lu] });
});

test('a main profile that was ticked before the search hid it goes too', async () => {
  store.setState({ profilesByUser: [jun] });
  jest.mocked(searchProfiles).mockImplementation(serve([]));
  await followUpDeletion(searchedList(), ['Mei', 'Lu']);
  expect(mainProfile()).toBeUndefined();
});

test('others go without touching the main profile', async () => {
  await followUpDeletion(searchedList(), ['Lu']);
  expect([mainProfile(), jest.mocked(searchProfiles).mock.calls]).toEqual(['Mei', []]);
});

test('without an answer no deleted profile stays on the home screen, and no token gets into the log', async () => {
  const config = { headers: { Authorization: 'Bearer secret' } };
  jest.mocked(searchProfiles).mockRejectedValue({ message: 'offline', status: 0, config });
  await followUpDeletion(searchedList(), ['Mei']);
  expect(mainProfile()).toBeUndefined();
  expect(JSON.stringify(complaints.mock.calls)).toMatch(/offline/);
  expect(JSON.stringify(complaints.mock.calls)).not.toMatch(/secret/);
});

test('whoever has signed in meanwhile keeps their own', async () => {
  jest.mocked(searchProfiles).mockImplementation(async (query) => {
    await useAuthStore.getState().clearAuthState();
    await useMainProfileStore.getState().setMainProfile(profile('Next user'));
    return serve([jun])(query);
  });
  await followUpDeletion(searchedList(), ['Mei']);
  expect(mainProfile()).toBe('Next user');
});
