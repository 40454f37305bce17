import { openAppStore } from '@/core/config/VersionUtils';
import { loadStartupUpdateConfig } from '@/updates/getVersion';
import { checkHuaweiAppUpdate } from '@/updates/HuaweiUpdateService';
import { goToNewestVersion } from './goToNewestVersion';

jest.mock('@/core/config/VersionUtils', () => ({ openAppStore: jest.fn() }));
jest.mock('@/updates/getVersion', () => ({ loadStartupUpdateConfig: jest.fn() }));
jest.mock('@/updates/HuaweiUpdateService', () => ({ checkHuaweiAppUpdate: jest.fn() }));

const load = jest.mocked(loadStartupUpdateConfig);

test.each([
  ['the store’s page of today', null, () => load.mockResolvedValueOnce({ updateUrl: 'new' }), [['new']]],
  [
    'the page known before, without a network',
    null,
    () => load.mockRejectedValueOnce('offline'),
    [['known']],
  ],
  ['nothing beside the store’s own dialog', { dialogShown: true }, () => {}, []],
])('opens %s', async (_, dialog, arrange, opened) => {
  jest.mocked(openAppStore).mockClear();
  jest.spyOn(console, 'error').mockImplementation();
  jest.mocked(checkHuaweiAppUpdate).mockResolvedValueOnce(dialog);
  arrange();
  await goToNewestVersion('known');
  expect(jest.mocked(openAppStore).mock.calls).toEqual(opened);
});
