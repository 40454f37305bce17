import { createInstance } from 'i18next';
import { initReactI18next } from 'react-i18next';
import { ProductWebsiteUrl } from '@/core/config/RuntimeConfig';
import { LANGUAGE_OPTIONS, languageCodeMap, Namespace, type LanguageEnum } from './languages';
import { mergeTranslations, type LanguageResources } from './resources';
import { fetchTextFiles, textFiles } from './textFiles';

export * from './languages';

/** By the engine's codes. It keeps this very record, and so finds a language that is added later. */
const resources = Object.fromEntries(
  LANGUAGE_OPTIONS.filter(({ value }) => textFiles[value]).map(({ value }) => [
    languageCodeMap[value],
    mergeTranslations(value),
  ]),
);

/** The product's web address as brand lines print it. */
const website = (ProductWebsiteUrl ?? '').replace(/^\w+:\/\/|\/.*$/g, '').toUpperCase();

/** The app's one text engine. Screens look texts up through `LanguageContext`; code without a screen asks `i18n.t`. */
const i18n = createInstance();
i18n.use(initReactI18next).init(
  {
    resources,
    lng: 'en',
    fallbackLng: 'en',
    load: 'currentOnly',
    ns: Object.values(Namespace),
    defaultNS: Namespace.GLOBAL,
    keySeparator: '.',
    nsSeparator: ':',
    ignoreJSONStructure: false,
    // Texts are drawn as text, never as markup.
    interpolation: { escapeValue: false, defaultVariables: { website } },
    // A key that ends on a group has no text: it counts as missing.
    returnedObjectHandler: (key: string, _group: unknown, options: { defaultValue?: string }) =>
      options.defaultValue ?? key,
    // Phones have no <br> or <p> to draw.
    react: { useSuspense: false, nsMode: 'fallback', transSupportBasicHtmlNodes: false },
  },
  reportNamespaces,
);
export default i18n;

/** Switches the engine to a language and answers its texts; an unknown language changes nothing. */
export async function loadTranslation(language: LanguageEnum): Promise<Partial<LanguageResources>> {
  try {
    await fetchTextFiles(language);
    const code = languageCodeMap[language];
    const texts = (resources[code] ??= mergeTranslations(language));
    await i18n.changeLanguage(code);
    return texts;
  } catch (error) {
    console.error('Error loading translation files:', error);
    return {};
  }
}

/** One look at the console tells whether every text is on board. */
function reportNamespaces() {
  if (process.env.NODE_ENV === 'test') return; // It would drown what the tests have to say.
  const lines = [`Namespaces: ${Object.values(Namespace).join(', ')}`];
  for (const [code, bundles] of Object.entries(resources)) {
    for (const namespace of Object.values(Namespace)) {
      if (namespace in bundles) lines.push(`✓ Namespace ${namespace} loaded for ${code}`);
      else console.warn(`✗ Namespace ${namespace} not loaded for ${code}`);
    }
  }
  console.log(lines.join('\n'));
}
