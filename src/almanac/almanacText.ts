import type { LanguageEnum } from '@/i18n/languages';
import type { Lookup, TextValues } from '@/i18n/textLookup';

/** From the almanac's Chinese terms and event names to what the user reads. */
export interface AlmanacText {
  /** The text of a key of `almanac_calendar`, if there is one. */
  read(key: string, values?: TextValues): string | undefined;
  /** The same, or the key itself. */
  text(key: string, values?: TextValues): string;
  /** A term that may be left out where it has no text. */
  optionalTerm(group: string, term: string | number): string | undefined;
  /** A term that must say something. */
  term(group: string, term: string | number): string;
  /** The name of a holiday, from its `nameKey`. One without a name is not shown. */
  event(nameKey: string): string | undefined;
  /** "甲子" as the language writes it. */
  sixtyCycle(name: string): string;
}

/** The language says what may be done about a missing term; the texts come from the lookup. */
export function createAlmanacText(lookup: Lookup, language: LanguageEnum): AlmanacText {
  // A month asks for the same few terms in every cell.
  const plainTexts = new Map<string, string>();
  const plainText = (key: string): string => {
    let text = plainTexts.get(key);
    if (text === undefined) plainTexts.set(key, (text = find(key)));
    return text;
  };
  const find = (key: string, values?: TextValues) =>
    lookup(`almanac_calendar:${key}`, { ...values, defaultValue: '' });

  const read: AlmanacText['read'] = (key, values) =>
    (values ? find(key, values) : plainText(key)) || undefined;
  const text: AlmanacText['text'] = (key, values) => read(key, values) ?? key;

  const optionalTerm: AlmanacText['optionalTerm'] = (group, term) => {
    const key = `terms.${group}.${term}`;
    const found = read(key);
    if (found !== undefined) return found;
    if (language === 'zh_cn') return String(term);
    warnOnce('Missing localized term', language, key, { locale: language, key });
    return undefined;
  };
  const term: AlmanacText['term'] = (group, name) => optionalTerm(group, name) ?? text('ui.unavailable');

  const event: AlmanacText['event'] = (nameKey) => {
    const found = read(nameKey);
    if (found === undefined) {
      warnOnce('Unknown holiday id hidden', language, nameKey, { locale: language, nameKey });
    }
    return found;
  };

  const sixtyCycle: AlmanacText['sixtyCycle'] = ([stem = '', branch = '']) =>
    text('templates.sixtyCycle', {
      stem: term('heavenlyStems', stem),
      branch: term('earthBranches', branch),
    });

  return { read, text, optionalTerm, term, event, sixtyCycle };
}

/** Views ask on every draw; one line in the log is enough. */
const warned = new Set<string>();

function warnOnce(message: string, language: LanguageEnum, key: string, details: object) {
  const pair = `${language}:${key}`;
  if (warned.has(pair)) return;
  warned.add(pair);
  console.warn(`[almanac-calendar] ${message}`, details);
}
