/*
 * Checks when ReportFeed asks the server for reports and which answers it lets onto the list.
 * Searching for reports and creating them are mocked and the clock is Jest's, so hours of polling
 * pass at once and an answer can be held back until another profile is open. Each test starts with
 * profile 'a' opened but still loading, and calls settle first, because nothing is polled before
 * that. The outcome is read from the store through shown and from the calls counted on the mocks.
 */
import { device } from '@/platform/device';
import { answerByHand } from '@/testing/answerByHand';
import ToastManager from '@/ui/overlay/ToastManager';
import type { Report } from './types';
import { ReportFeed } from './ReportFeed';
import { createReports } from './api/createReports';
import { searchReports, type ReportSearchAnswer } from './api/searchReports';

jest.mock('./api/searchReports');
jest.mock('./api/createReports');

const report = (status: Report['version']['status'], id = 'v'): Report => ({
  ...{ id: 'r', type: 'PERSONALITY', updatedAt: '' },
  version: { id, status, locale: 'en', createdAt: '', updatedAt: '' },
});
/**
 * Code 1 is what search() accepts; it throws an answer with any other code.
 */
const answer = (...results: Report[]): ReportSearchAnswer => ({ code: 1, data: { results } });
const search = jest.mocked(searchReports);
/**
 * The async form also lets promises settle between timers, which a polling turn needs to get past
 * its awaited search.
 */
const wait = (ms: number) => jest.advanceTimersByTimeAsync(ms);

let feed: ReportFeed;
const shown = () => feed.state.getState().reports.map(({ version }) => `${version.id} ${version.status}`);
beforeEach(() => {
  jest.useFakeTimers();
  search.mockReset();
  feed = new ReportFeed();
  feed.open('a');
});
afterEach(() => {
  // Clears the pending start and stops the poller while the fake clock is still in place.
  feed.close();
  jest.useRealTimers();
});

test('asks every ten seconds while a report is written and somebody looks', async () => {
  search.mockResolvedValue(answer(report('PROCESSING')));
  feed.settle([report('PROCESSING')]);
  // Polling starts 100 ms after settle and its first turn comes one interval later, so at 10,100
  // ms and not at 10,000.
  await wait(10_000);
  expect(search).not.toHaveBeenCalled();
  await wait(100);
  expect(search).toHaveBeenCalledTimes(1);
  search.mockRejectedValueOnce({ message: 'offline' });
  await wait(20_000);
  expect(search).toHaveBeenCalledTimes(3);

  // In the background a turn ends before it searches, but the poller runs on; setVisible(false)
  // stops it altogether.
  const appState = jest.spyOn(device, 'appState').mockReturnValue('background');
  await wait(60_000);
  appState.mockRestore();
  feed.setVisible(false);
  await wait(60_000);
  expect(search).toHaveBeenCalledTimes(3);
  feed.setVisible(true);
  search.mockResolvedValue(answer(report('SUCCESS')));
  await wait(60_000);
  // One more search, 10,100 ms after the feed is visible again, brings SUCCESS and ends the
  // polling for the rest of the minute.
  expect([search.mock.calls.length, shown()]).toEqual([4, ['v SUCCESS']]);
});

test('gives up after an hour without news, until the tab is looked at again', async () => {
  search.mockResolvedValue(answer(report('PROCESSING')));
  feed.settle([report('PROCESSING')]);
  // Unchanged answers make show() return early. If they restarted the polling, every answer would
  // begin a new hour and it would never give up.
  await wait(2 * 3_600_000);
  expect(search).toHaveBeenCalledTimes(359);
  // Four calls at the same moment make one search, because the throttle holds back the next for
  // 5,000 ms.
  for (const tab of ['basicInfo', 'year2026Reports', 'personalityReport', 'personalityReport'])
    feed.refreshTab(tab);
  expect(search).toHaveBeenCalledTimes(360);
  await wait(5000);
  feed.refreshTab('personalityReport');
  expect(search).toHaveBeenCalledTimes(361);
});

test('drops what is asked for one profile and comes for another, and news that are older than what is shown', async () => {
  feed.settle([report('SUCCESS', 'old')]);
  let answerLate = (_: ReportSearchAnswer) => {};
  search.mockReturnValueOnce(new Promise((settle) => (answerLate = settle)));
  const late = feed.search();
  jest.mocked(createReports).mockResolvedValue({ code: 1, data: { result: true } });
  search.mockResolvedValue(answer(report('PROCESSING', 'new')));
  await feed.handleGenerateReport({ free: false, types: ['PERSONALITY'] });
  // This is search 1, while the list already comes from search 2, so search() returns undefined
  // and the old report stays away.
  answerLate(answer(report('SUCCESS', 'old')));
  expect([await late, shown()]).toEqual([undefined, ['new PROCESSING']]);

  search.mockReturnValueOnce(new Promise((settle) => (answerLate = settle)));
  await wait(10_000);
  feed.open('b');
  answerLate(answer(report('SUCCESS', 'new')));
  feed.settle([]);
  await wait(60_000);
  expect(shown()).toEqual([]);
  // Two types are neither one nor four, so this returns before any request; the one call counted
  // is the earlier one for 'a'.
  await feed.handleGenerateReport({ free: false, types: ['LIFE', 'LOVE'] });
  expect(createReports).toHaveBeenCalledTimes(1);
});

test('a report that was begun is no failure, though nobody can look at it yet', async () => {
  const toasts = jest.spyOn(ToastManager, 'show').mockImplementation();
  feed.settle([]);
  jest.mocked(createReports).mockResolvedValue({ code: 1, data: { result: true } });
  // The failed search after the creation marks the list as incomplete, which is enough to start
  // polling; the turn at about 10,100 ms then finds the report.
  search.mockRejectedValueOnce({ message: 'offline' }).mockResolvedValue(answer(report('PROCESSING')));
  await feed.handleGenerateReport({ free: false, types: ['PERSONALITY'] });
  await wait(11_000);
  expect([shown(), toasts.mock.calls]).toEqual([['v PROCESSING'], []]);
  // Neither is one whose asking a sign-out has ended.
  jest.mocked(createReports).mockRejectedValueOnce({ code: 'CANCELLED', message: '' });
  await feed.handleGenerateReport({ free: false, types: ['PERSONALITY'] });
  expect(toasts).not.toHaveBeenCalled();
});

test('two touches have one report written', async () => {
  feed.settle([]);
  search.mockResolvedValue(answer(report('PROCESSING')));
  // beforeEach resets search alone, so the calls counted on this mock are cleared here.
  jest
    .mocked(createReports)
    .mockClear()
    .mockResolvedValue({ code: 1, data: { result: true } });
  const ask = () => feed.handleGenerateReport({ free: false, types: ['PERSONALITY'] });
  // Both calls have the same key, profile and types, and share one run. Once it has ended, the
  // same key starts a new one.
  await Promise.all([ask(), ask()]);
  expect(createReports).toHaveBeenCalledTimes(1);
  await ask();
  expect(createReports).toHaveBeenCalledTimes(2);
});

test('what was asked for one person is never shown of the next', async () => {
  feed.settle([]);
  jest.mocked(createReports).mockResolvedValue({ code: 1, data: { result: true } });
  const server = answerByHand<Parameters<typeof searchReports>, ReportSearchAnswer>();
  search.mockImplementation(server.call);
  const begun = feed.handleGenerateReport({ free: false, types: ['PERSONALITY'] });
  // Lets the creation finish and the search for 'a' begin. Had 'b' been opened sooner, followUp
  // would have returned without searching.
  await wait(0);
  feed.open('b');
  feed.settle([]);
  server.answer(answer(report('PROCESSING')));
  await begun;
  expect(shown()).toEqual([]);
});

test('a report that is begun while the dashboard closes is nobody’s business any more', async () => {
  feed.settle([]);
  search.mockResolvedValue(answer(report('PROCESSING')));
  jest.mocked(createReports).mockResolvedValue({ code: 1, data: { result: true } });
  const begun = feed.handleGenerateReport({ free: false, types: ['YEAR2026'] });
  feed.close();
  await begun;
  await wait(60_000);
  // The one search is that of followUp, as the profile is still 'a'; being invisible keeps the
  // polling from starting.
  expect(search).toHaveBeenCalledTimes(1);
});

test('a list that couldn’t be had is asked for until it is there', async () => {
  search.mockRejectedValue({ message: 'offline' });
  feed.settle(undefined);
  // The turn at 10,100 ms fails and leaves the list incomplete; the one at 20,100 ms succeeds
  // within the next wait.
  await wait(15_000);
  expect(feed.state.getState().isIncomplete).toBe(true);
  search.mockResolvedValue(answer(report('SUCCESS')));
  await wait(10_000);
  expect([feed.state.getState().isIncomplete, shown()]).toEqual([false, ['v SUCCESS']]);
});
