import { LanguageEnum } from '@/i18n/languages';

/** Whether the user has to agree to the policies before the app may start, and by which rule. */
export interface PrivacyDecision {
  required: boolean;
  reason:
    | 'google_play'
    | 'previously_accepted'
    | 'website_apk_language'
    | 'other_channel'
    | 'apple_storefront'
    | 'apple_language_fallback';
  /** The one that the rules went by. */
  language: LanguageEnum;
  /** With the reason "apple_storefront". */
  storefrontCountryCode?: string;
}

export interface PrivacyCircumstances {
  platform: string;
  isGooglePlayPackage: boolean;
  /** The package that people download from the web site. */
  isGenericAndroidApk: boolean;
  language: LanguageEnum;
  hasAccepted?: boolean;
  /** As the App Store gives it. */
  storefrontCountryCode?: unknown;
}

/** Mainland China wants an agreement before the first start. How the app knows that it is there differs by store. */
export function resolvePrivacyAgreementDecision({
  platform,
  isGooglePlayPackage,
  isGenericAndroidApk,
  language,
  hasAccepted = false,
  storefrontCountryCode,
}: PrivacyCircumstances): PrivacyDecision {
  const isMainlandLanguage = language === LanguageEnum.ZH_CN;

  if (isGooglePlayPackage) return { required: false, reason: 'google_play', language };
  if (hasAccepted) return { required: false, reason: 'previously_accepted', language };
  if (platform !== 'ios') {
    return isGenericAndroidApk
      ? { required: isMainlandLanguage, reason: 'website_apk_language', language }
      : { required: true, reason: 'other_channel', language };
  }

  const country = typeof storefrontCountryCode === 'string' ? storefrontCountryCode.trim().toUpperCase() : '';
  return /^[A-Z]{3}$/.test(country)
    ? { required: country === 'CHN', reason: 'apple_storefront', language, storefrontCountryCode: country }
    : { required: isMainlandLanguage, reason: 'apple_language_fallback', language };
}
