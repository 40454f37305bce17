/*
 * Runs the loading of the home agents against a faked HTTP client and clock, with the real store
 * and cache. The tests follow what is shown, what is returned and what is remembered, as these can
 * differ once the language changes during a request. Each test uses languages of its own, so that
 * a list cached by one doesn't reach the next.
 */
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { apiService } from '@/core/http/ApiService';
import { LanguageEnum, mapSupportedLangsToLocale } from '@/i18n/languages';
import { bootstrapHomeAgents } from './homeAgents';

const DAY_MS = 24 * 60 * 60_000;
const [old, fresh] = [[{ id: 'old' }], [{ id: 'fresh' }]];
const shown = () => {
  const { listData, isListLoading } = useAgentsStore.getState();
  return [listData, isListLoading];
};
const speak = (language: LanguageEnum) =>
  apiService.setLocaleGetter(() => mapSupportedLangsToLocale[language]);
/**
 * Passing null gives an answer that arrives but holds no agents, which the loader treats as a
 * failure.
 */
const answer = (results: object[] | null) => ({ data: { code: 1, data: results && { results } } }) as never;

let post: jest.SpyInstance;
beforeEach(() => {
  jest.useFakeTimers({ now: Date.parse('2026-02-01') });
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  useAgentsStore.setState({ listData: [], isListLoading: true });
  post = jest.spyOn(apiService.getHttpClient(), 'post');
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('the last list does for a week, and stays when no newer one comes', async () => {
  const language = LanguageEnum.EN;
  post.mockResolvedValueOnce(answer(old));
  // Both calls share one request: only one answer is prepared, and the count below is still 1.
  expect(await Promise.all([bootstrapHomeAgents({ language }), bootstrapHomeAgents({ language })])).toEqual([
    old,
    old,
  ]);
  // The clock stands still otherwise, so the record is now exactly seven days old, which still
  // counts as fresh.
  jest.setSystemTime(Date.now() + 7 * DAY_MS);
  useAgentsStore.setState({ listData: [], isListLoading: true });
  await bootstrapHomeAgents({ language });
  expect([post.mock.calls.length, ...shown()]).toEqual([1, old, false]);

  // On the eighth day the server is asked again, but both failures leave the old list shown and
  // returned.
  jest.setSystemTime(Date.now() + DAY_MS);
  post.mockResolvedValueOnce(answer(null)).mockRejectedValueOnce({ code: 'NETWORK_ERROR' });
  for (const _ of ['an answer without agents', 'no answer']) {
    expect(await bootstrapHomeAgents({ language })).toEqual(old);
    expect(shown()).toEqual([old, false]);
  }
  post.mockResolvedValueOnce(answer(fresh));
  await bootstrapHomeAgents({ language });
  expect(shown()).toEqual([fresh, false]);
});

test('agents of a language that the user has left come too late', async () => {
  const load = (language: LanguageEnum) => {
    speak(language);
    return bootstrapHomeAgents({ language, resetBeforeCacheRead: true });
  };
  let answerLate = (_: never) => {};
  post
    .mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)))
    .mockResolvedValueOnce(answer(fresh));
  const late = load(LanguageEnum.JA);
  // Lets the first request reach the client, so that it takes the pending answer and not the one
  // meant for the second language.
  await jest.advanceTimersByTimeAsync(0);
  await load(LanguageEnum.KO);
  answerLate(answer(old));
  // The late caller still gets its own agents, but the store keeps those of the language now
  // spoken.
  expect(await late).toEqual(old);
  expect(shown()).toEqual([fresh, false]);
});

test('agents that were asked for as the language changed are not kept for the old one', async () => {
  post.mockResolvedValueOnce(answer(fresh)).mockResolvedValueOnce(answer(old));
  speak(LanguageEnum.VI);
  const late = bootstrapHomeAgents({ language: LanguageEnum.VI });
  // Runs before the first call gets past its cache read, so the language has already changed when
  // the request goes out.
  speak(LanguageEnum.ZH_TW);
  await late;
  speak(LanguageEnum.VI);
  await bootstrapHomeAgents({ language: LanguageEnum.VI });
  // Had the first answer been cached, it would be shown here and the second one never asked for.
  expect(shown()).toEqual([old, false]);
});
