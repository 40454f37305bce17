import { isGenericAndroidApk, isGooglePlayPackage } from '@/core/config/RuntimeConfig';
import { APP_LANGUAGE_STORAGE_KEY, PRIVACY_AGREEMENT_KEY } from '@/core/storage/StorageKeys';
import { withinTime } from '@/core/util/withinTime';
import { resolveInitialAppLanguage } from '@/i18n/appLanguage';
import { device } from '@/platform/device';
import { keyValue } from '@/platform/keyValue';
import { deviceLocales } from '@/platform/locales';
import { storefrontCountry } from '@/platform/storefront';
import { resolvePrivacyAgreementDecision, type PrivacyDecision } from './privacyAgreement';

const READ_LIMIT_MS = 1500;

/** Decides by what is known without reading anything. */
export const getFallbackPrivacyDecision = (): PrivacyDecision => decide();

/** Decides by what the user chose before, too. A store that fails or hangs counts as an empty one. */
export async function getStartupPrivacyDecision(): Promise<PrivacyDecision> {
  if (isGooglePlayPackage) return getFallbackPrivacyDecision();

  const stored = await readWithFallback([PRIVACY_AGREEMENT_KEY, APP_LANGUAGE_STORAGE_KEY]);
  const hasAccepted = stored[PRIVACY_AGREEMENT_KEY] === 'true';
  return decide({
    storedLanguage: stored[APP_LANGUAGE_STORAGE_KEY],
    hasAccepted,
    // Who has agreed must not wait for the App Store.
    storefrontCountryCode: hasAccepted ? undefined : await storefrontCountry().catch(() => undefined),
  });
}

interface Known {
  storedLanguage?: string | null;
  hasAccepted?: boolean;
  storefrontCountryCode?: string;
}

const decide = ({ storedLanguage = null, ...known }: Known = {}) =>
  resolvePrivacyAgreementDecision({
    platform: device.os().name,
    isGooglePlayPackage,
    isGenericAndroidApk,
    language: resolveInitialAppLanguage(storedLanguage, getSystemLanguageTag()),
    ...known,
  });

const readWithFallback = (keys: string[]): Promise<Record<string, string | null>> =>
  withinTime(READ_LIMIT_MS, keyValue.getMany(keys)).catch(() => ({}));

function getSystemLanguageTag(): string {
  try {
    return deviceLocales()[0] || 'en';
  } catch {
    return 'en';
  }
}
