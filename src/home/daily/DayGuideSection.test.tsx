/*
 * Checks the daily card on the home screen with a faked search, router and login. The translation
 * hands back its keys, so texts are looked up by key, and the wisdom names the person and the day
 * it was asked for. The tests change the clock, the language, the profile and the app state and
 * expect the card to follow.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { LanguageContext } from '@/i18n/LanguageContext';
import type { LanguageEnum } from '@/i18n/languages';
import { playAppStateChange } from '@/platform/appState';
import type { MainProfile } from '@/profiles/types';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { DayGuideSection } from './DayGuideSection';

const mockPush = jest.fn();
const mockSearch = jest.fn();
jest.mock('expo-router', () => ({ useRouter: () => ({ push: mockPush }) }));
jest.mock('@/auth/useAuth', () => ({ useAuth: () => ({ userInfo: { id: 'u' } }) }));
jest.mock('./searchdaily', () => ({ searchdaily: (...request: unknown[]) => mockSearch(...request) }));

const mei = { id: 'mei', solarTime: { year: 1990, month: 5, day: 4 } } as MainProfile;
/**
 * Gives back the element instead of rendering it, so that it serves both the first render and each
 * `rerender`.
 */
const show = (profile: MainProfile, language: LanguageEnum = 'en') => (
  <LanguageContext value={{ language, setLanguage: async () => {}, getTranslation: (key) => key }}>
    <DayGuideSection profile={profile} />
  </LanguageContext>
);
/**
 * Finds the card by its whole accessible name, so each use also checks the text it reads out.
 */
const card = (text: string) => screen.getByRole('button', { name: `home:dailyGuideEntry.title ${text}` });
/**
 * Lets answered promises come through without moving the clock.
 */
const settle = () => act(async () => {});

beforeEach(() => {
  // Ten seconds before midnight; the 11 seconds in the first test lead to 2 January.
  jest.setSystemTime(new Date(2027, 0, 1, 23, 59, 50));
  mockSearch.mockReset();
  mockSearch.mockImplementation(
    async ({ profileId, date }: { profileId: string; date: { day: number } }) => ({
      code: 1,
      data: { wisdom: `${profileId} on the ${date.day}` },
    }),
  );
});

test('the card follows the date, the language and the person, and drops what comes too late', async () => {
  const { rerender } = render(show(mei), { wrapper: PhoneScreen });
  await settle();
  expect(card('mei on the 1')).toBeOnTheScreen();

  await act(() => jest.advanceTimersByTimeAsync(11_000));
  expect(card('mei on the 2')).toBeOnTheScreen();
  expect(screen.getByText('2027-01-02')).toBeOnTheScreen();

  // Keeps the `resolve` of one request, so that the test decides when its answer comes.
  let answerLate: (answer: unknown) => void = () => {};
  mockSearch.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)));
  rerender(show(mei, 'ja'));
  await settle();
  // The wisdom in the old language is gone although the new one hasn't arrived.
  expect(screen.queryByText('mei on the 2')).toBeNull();
  rerender(show({ ...mei, id: 'jun' }, 'ja'));
  await settle();
  // This answer was meant for `mei`; by now the card belongs to `jun` and must not change.
  await act(async () => answerLate({ code: 1, data: { wisdom: 'late' } }));
  expect(card('jun on the 2')).toBeOnTheScreen();

  fireEvent.press(card('jun on the 2'));
  expect(mockPush).toHaveBeenLastCalledWith('/home/dailyGuidance');
});

test('a day without guidance leads nowhere, but a failure does', async () => {
  const unborn = { ...mei, id: 'unborn', solarTime: { year: 2027, month: 1, day: 2 } };
  const { rerender } = render(show(unborn), { wrapper: PhoneScreen });
  await settle();
  // Today is 1 January and the birth is on the 2nd, so there is nothing to ask for.
  expect(mockSearch).not.toHaveBeenCalled();
  const reason = 'home:dailyGuideEntry.futureBirthTitle home:dailyGuideEntry.futureBirthMessage';
  expect(card(reason)).toBeDisabled();
  // The way to the almanac stays open while the card is disabled.
  fireEvent.press(screen.getByRole('button', { name: 'almanac_calendar:actions.open' }));
  expect(mockPush).toHaveBeenLastCalledWith('/home/almanac');

  // Only one call fails. The next, brought about by the app state change, gets the usual answer.
  mockSearch.mockRejectedValueOnce({ code: 'NETWORK_ERROR' });
  rerender(show({ ...mei, id: 'offline' }));
  await settle();
  expect(card('home:dailyGuideEntry.fallbackWisdom')).toBeEnabled();
  await act(async () => playAppStateChange());
  expect(card('offline on the 1')).toBeEnabled();
});
