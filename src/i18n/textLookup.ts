import i18n, { languageCodeMap, type LanguageEnum } from './i18n';

/** What fills the `{{name}}` places of a text, by name; and what to show in place of the key when there is no text. */
export type TextValues = Record<string, string | number> & { defaultValue?: string };

export type Lookup = (key: string, values?: TextValues) => string;

/** The text lookup of one language. */
export function createLookup(language: LanguageEnum): Lookup {
  const lng = languageCodeMap[language] ?? language;
  // A table of luck periods asks for the same few hundred terms on every draw.
  const plainTexts = new Map<string, string>();
  const find = (key: string, values: TextValues) =>
    // As `replace`, a value called "count" or "context" is a value like any other.
    // With the key as default, a missing key comes back exactly as it was asked for.
    String(i18n.t(key, { lng, replace: values, defaultValue: values.defaultValue ?? key }));

  return (key, values) => {
    let text = values ? find(key, values) : plainTexts.get(key);
    if (text === undefined) plainTexts.set(key, (text = find(key, {})));
    if (text === key) console.warn(`Missing translation for key: ${key} in language ${language}`);
    return text;
  };
}
