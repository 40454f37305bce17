import { getPolicyDocumentUrl } from '@/core/config/RuntimeConfig';
import { LanguageEnum } from '@/i18n/languages';

export type PolicyDocument = 'terms' | 'privacy';

/** Where the maker's text lies, in the one of its two languages that is nearer to the user's. */
export function policyDocumentAddress(document: PolicyDocument, language: LanguageEnum): string {
  const isChinese = language === LanguageEnum.ZH_CN || language === LanguageEnum.ZH_TW;
  return getPolicyDocumentUrl(document, isChinese ? 'zh_cn' : 'en');
}

/** Goes to the screen that shows the text. That screen chooses the language itself. */
export function openPolicyDocument(
  document: PolicyDocument,
  _language: LanguageEnum,
  navigate: (route: string) => void,
): void {
  navigate(document === 'terms' ? '/me/settings/termsPolicy' : '/me/settings/privacyPolicy');
}
