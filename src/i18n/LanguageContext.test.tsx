import { act, renderHook, screen, waitFor } from '@testing-library/react-native';
import { apiService } from '@/core/http/ApiService';
import { APP_LANGUAGE_STORAGE_KEY } from '@/core/storage/StorageKeys';
import { keyValue } from '@/platform/keyValue';
import * as device from '@/platform/locales';
import i18n from './i18n';
import { LanguageProvider } from './LanguageContext';
import * as textFiles from './textFiles';
import { useTranslation } from './useTranslation';

let localeOfRequests: () => unknown;

async function start(stored: string | null, deviceTag: string) {
  if (stored) await keyValue.set(APP_LANGUAGE_STORAGE_KEY, stored);
  jest.spyOn(device, 'deviceLocales').mockReturnValue([deviceTag]);
  const { result } = renderHook(useTranslation, { wrapper: LanguageProvider });
  expect(screen.getByText('Loading languages...')).toBeTruthy();
  await waitFor(() => expect(result.current).not.toBeNull());
  return result;
}

beforeEach(async () => {
  jest.spyOn(apiService, 'setLocaleGetter').mockImplementation((getter) => (localeOfRequests = getter));
  await keyValue.remove(APP_LANGUAGE_STORAGE_KEY);
});
afterEach(() => jest.restoreAllMocks());

test('the app appears in the stored language, and its requests ask for the same', async () => {
  const { current } = await start('zh_tw', 'en-US');
  expect(current.getTranslation('global:buttons.cancel')).toBe('取消');
  expect([current.language, i18n.language, localeOfRequests()]).toEqual(['zh_tw', 'zh-TW', 'zh-TW']);
});

test('without a choice the device decides, and nothing is stored', async () => {
  const { current } = await start(null, 'vi-VN');
  expect([current.language, localeOfRequests()]).toEqual(['vi', 'vi']);
  expect(await keyValue.get(APP_LANGUAGE_STORAGE_KEY)).toBeNull();
});

test('an unreadable store lets the app start in English', async () => {
  const error = jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(keyValue, 'get').mockRejectedValue(new Error('damaged'));
  const { current } = await start(null, 'ja-JP');
  expect(current.getTranslation('global:buttons.cancel')).toBe('Cancel');
  expect(error).toHaveBeenCalledWith('Error loading language:', expect.any(Error));
});

test('another language applies at once, but only when it could be stored', async () => {
  const result = await start('en', 'en-US');
  await act(() => result.current.setLanguage('zh_cn'));
  expect(result.current.getTranslation('global:buttons.cancel')).toBe('取消');
  expect(localeOfRequests()).toBe('zh');
  expect(await keyValue.get(APP_LANGUAGE_STORAGE_KEY)).toBe('zh_cn');

  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(keyValue, 'set').mockRejectedValue(new Error('full'));
  await act(() => result.current.setLanguage('ko'));
  expect([result.current.language, i18n.language, localeOfRequests()]).toEqual(['zh_cn', 'zh-CN', 'zh']);
});

test('of two quick choices the later one holds, and one whose texts never come changes nothing', async () => {
  const result = await start('en', 'en-US');
  let arrive = () => {};
  const fetchTexts = jest.spyOn(textFiles, 'fetchTextFiles');
  fetchTexts.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)));
  await act(async () => {
    const choices = [result.current.setLanguage('ja'), result.current.setLanguage('ko')];
    await waitFor(() => expect(fetchTexts).toHaveBeenCalled());
    arrive();
    await Promise.all(choices);
  });
  expect([result.current.language, i18n.language]).toEqual(['ko', 'ko']);

  jest.spyOn(console, 'error').mockImplementation(() => {});
  fetchTexts.mockRejectedValueOnce(new Error('no network'));
  await act(() => result.current.setLanguage('vi'));
  expect([result.current.language, i18n.language]).toEqual(['ko', 'ko']);
});
