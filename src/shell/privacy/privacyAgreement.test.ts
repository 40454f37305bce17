import { withConfiguration } from '@/testing/withConfiguration';
import { resolvePrivacyAgreementDecision, type PrivacyCircumstances } from './privacyAgreement';

const web = { isGenericAndroidApk: true };
const iPhone = { platform: 'ios' };

test.each<[string, Partial<PrivacyCircumstances>, boolean, string]>([
  ['Google Play', { isGooglePlayPackage: true, language: 'zh_cn' }, false, 'google_play'],
  ['agreed before', { language: 'zh_cn', hasAccepted: true }, false, 'previously_accepted'],
  ['web site, mainland Chinese', { ...web, language: 'zh_cn' }, true, 'website_apk_language'],
  ['web site, Taiwanese Chinese', { ...web, language: 'zh_tw' }, false, 'website_apk_language'],
  ['another Android store', {}, true, 'other_channel'],
  ['Chinese App Store', { ...iPhone, storefrontCountryCode: ' chn ' }, true, 'apple_storefront'],
  [
    'another App Store',
    { ...iPhone, language: 'zh_cn', storefrontCountryCode: 'SGP' },
    false,
    'apple_storefront',
  ],
  [
    'no country of three letters',
    { ...iPhone, language: 'zh_cn', storefrontCountryCode: 'CN' },
    true,
    'apple_language_fallback',
  ],
  ['no country at all', iPhone, false, 'apple_language_fallback'],
])('%s', (_, circumstances, required, reason) => {
  const decision = resolvePrivacyAgreementDecision({
    platform: 'android',
    isGooglePlayPackage: false,
    isGenericAndroidApk: false,
    language: 'en',
    ...circumstances,
  });
  expect(decision).toMatchObject({ required, reason });
});

describe('at the start', () => {
  const launch = (channel: string) =>
    withConfiguration({ UMENG_CHANNEL_TYPE: channel }, () => ({
      ...jest.requireActual<typeof import('./StartupPrivacyService')>('./StartupPrivacyService'),
      ...jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue'),
    }));
  afterEach(() => jest.useRealTimers());

  test('the language and the agreement of the user count, the latter only word for word', async () => {
    const { keyValue, getStartupPrivacyDecision } = launch('xiaomi');
    await keyValue.set('appLanguage', 'ko');
    await keyValue.set('privacy_agreement_accepted', 'TRUE');
    expect(await getStartupPrivacyDecision()).toMatchObject({ required: true, language: 'ko' });
    await keyValue.set('privacy_agreement_accepted', 'true');
    expect(await getStartupPrivacyDecision()).toMatchObject({ reason: 'previously_accepted' });
  });

  test('a storage that never answers holds nobody up', async () => {
    jest.useFakeTimers();
    const { keyValue, getStartupPrivacyDecision } = launch('android');
    jest.spyOn(keyValue, 'getMany').mockReturnValue(new Promise(() => {}));
    const decision = getStartupPrivacyDecision();
    await jest.advanceTimersByTimeAsync(1500);
    expect(await decision).toEqual({ required: false, reason: 'website_apk_language', language: 'en' });
  });

  test('a package of Google Play reads nothing', async () => {
    const { keyValue, getStartupPrivacyDecision } = launch('google');
    const read = jest.spyOn(keyValue, 'getMany');
    expect(await getStartupPrivacyDecision()).toMatchObject({ reason: 'google_play' });
    expect(read).not.toHaveBeenCalled();
  });
});
