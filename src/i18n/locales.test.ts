// Holds the texts against each other and against the source. It restates none of them.
import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { LanguageEnum, Namespace } from './languages';
import { mergeTranslations, type TranslationResource } from './resources';

const languages = Object.values(LanguageEnum);
const namespaces = Object.values(Namespace).filter((name) => name !== 'shared_bazi');
const texts = Object.fromEntries(
  languages.map((language) => {
    const resources = mergeTranslations(language);
    return [language, new Map(namespaces.flatMap((name) => leaves(resources[name], `${name}:`)))];
  }),
) as Record<LanguageEnum, Map<string, string>>;
const english = texts.en;

// Keys that some languages have and others go without, on purpose: English stands in, or no screen asks there.
const uneven = [
  /^almanac_calendar:/, // each culture has its own calendar; see "terms tables" below
  /^global:bazi\.(tips|columns)\./,
  /^global:loginPage\.passwordLoginTitle$/,
  /^global:bazi\.geju_level\.勉强成格$/,
  /^dashboard:lunar(Month|Day)Names\./,
  /^dashboard:(operation\.delete(Confirm|Profile)|dayun\.relations\.拱|chat\.questions\.bazi)$/,
  /^dashboard:(chat\.loadMore(Loading)?|aiInterpretation\.btnTextMarketing)$/,
];
const isUneven = (key: string) => uneven.some((pattern) => pattern.test(key));

describe.each(languages)('%s', (language) => {
  const own = texts[language];

  it('has the same keys as English', () => {
    expect([...english.keys()].filter((key) => !own.has(key) && !isUneven(key))).toEqual([]);
    expect([...own.keys()].filter((key) => !english.has(key) && !isUneven(key))).toEqual([]);
  });

  it('has whole tables of almanac terms', () => {
    const tables = new Map<string, Set<string>>();
    for (const key of languages.flatMap((other) => [...texts[other].keys()])) {
      const [, table] = /^(almanac_calendar:terms\.[^.]+)\./.exec(key) ?? [];
      if (table) tables.set(table, (tables.get(table) ?? new Set()).add(key));
    }
    const holds = (table: string) => [...own.keys()].some((key) => key.startsWith(`${table}.`));
    const missing = [...tables].filter(([table]) => holds(table)).flatMap(([, keys]) => [...keys]);
    expect(missing.filter((key) => !own.has(key))).toEqual([]);
  });

  it('has the placeholders and tags of English', () => {
    const marks = (text: string) => (text.match(/\{\{\w+\}\}|<\/?\w+>/g) ?? []).sort().join(' ');
    // English names the animal of the year elsewhere in the line.
    const free = ['almanac_calendar:templates.dayGanzhiLine'];
    const differing = [...own].filter(([key, text]) => {
      const original = english.get(key);
      return original !== undefined && !free.includes(key) && marks(text) !== marks(original);
    });
    expect(differing).toEqual([]);
  });

  it('is written in its own script', () => {
    expect([...own].filter(([key, text]) => !scriptFits(language, key, text))).toEqual([]);
  });

  it('leaves nothing in English', () => {
    if (language === 'en') return;
    const shared = /\{\{\w+\}\}|Quilmar|PDF|Chat|AI|QR|\bOR\b/gi;
    const untranslated = [...own].filter(
      ([key, text]) => text === english.get(key) && /[A-Za-z]{2}/.test(text.replace(shared, '')),
    );
    expect(untranslated).toEqual([]);
  });
});

// Words that a translator takes for the usual ones, and that say something else here.
it.each([
  [LanguageEnum.ZH_TW, 'choose a file, not a person', /[擇換選份]檔案/],
  [LanguageEnum.KO, 'a childhood, not the luck of a year', /유년.*\.$/s],
])('%s never says: %s', (language, _, wrong) => {
  expect([...texts[language]].filter(([, text]) => wrong.test(text))).toEqual([]);
});

it('has every key that the source asks for', () => {
  const groups = new Set([...english.keys()].flatMap((key) => prefixes(key)));
  const missing: string[] = [];
  for (const file of sources(path.join(__dirname, '..'))) {
    const source = readFileSync(file, 'utf8');
    const literal = new RegExp(`(['"\`])((?:${namespaces.join('|')}):(?!//)[^'"\`\\s$]*)(\\$\\{|\\1)`, 'g');
    for (const [, , key = '', end] of source.matchAll(literal)) {
      const normal = key.replace(/:/g, (colon, at: number) => (at === key.indexOf(':') ? colon : '.'));
      // A key that goes on with a value must go on inside a group.
      const known = end === '${' ? groups.has(normal.replace(/[^.:]*$/, '')) : english.has(normal);
      if (!known && !groups.has(normal) && !groups.has(`${normal}.`))
        missing.push(`${path.basename(file)}: ${key}`);
    }
  }
  expect(missing).toEqual([]);
});

function leaves(resource: TranslationResource | string[], prefix: string): [string, string][] {
  return Object.entries(resource).flatMap(([key, value]): [string, string][] =>
    typeof value === 'string' ? [[prefix + key, value]] : leaves(value, `${prefix}${key}.`),
  );
}

function prefixes(key: string) {
  return [...key.matchAll(/[.:]/g)].map((mark) => key.slice(0, mark.index + 1));
}

function sources(folder: string): string[] {
  return readdirSync(folder, { withFileTypes: true }).flatMap((entry) => {
    const file = path.join(folder, entry.name);
    if (entry.isDirectory()) return sources(file);
    return /\.tsx?$/.test(entry.name) && !/\.test\.tsx?$/.test(entry.name) ? [file] : [];
  });
}

// These texts mix scripts, and people know them so.
const mixed: Partial<Record<LanguageEnum, RegExp>> = {
  zh_tw: /^dashboard:(lunarMonthNames|aiInterpretation\.questions\.(riZhuLevel|siZhuRelations)$)/,
  ja: /^global:bazi\.tips\.shensha\./,
  ko: /^(dashboard:dayun\.fourPillars\.tabs\.|global:reports\.fortuneYearTianGan$)/,
};

function scriptFits(language: LanguageEnum, key: string, text: string) {
  if (mixed[language]?.test(key)) return true;
  const han = /\p{Script=Han}/u;
  switch (language) {
    case 'zh_cn':
      return true;
    case 'zh_tw':
      return isEncodedIn('big5', text);
    case 'ja':
      return (
        isEncodedIn('euc-jp', text.replace(/[煞岚鱖罡氐雊睍睆]/g, '')) &&
        (!/\p{Script=Han}{8}/u.test(text) || /\p{Script=Hiragana}|\p{Script=Katakana}/u.test(text))
      );
    default: {
      // Characters may stand as such in parentheses, as the first line of a stem or branch, and on the seal.
      if (/^onboarding:seal/.test(key)) return true;
      const [first = '', ...rest] = text.replace(/[(（「][^)）」]*[)）」]/g, '').split('\n');
      return !han.test(rest.join('\n')) && (/^\p{Script=Han}$/u.test(first) || !han.test(first));
    }
  }
}

const charsets = new Map<string, Set<string>>();

/** Does the old national character set have every Chinese character of the text? It tells 説 from 说 and 說. */
function isEncodedIn(charset: 'big5' | 'euc-jp', text: string) {
  let known = charsets.get(charset);
  if (!known) {
    const decoder = new TextDecoder(charset);
    known = new Set<string>();
    for (let lead = 0xa1; lead <= 0xfe; lead++) {
      for (let trail = 0x40; trail <= 0xfe; trail++) {
        for (const character of decoder.decode(Uint8Array.of(lead, trail))) known.add(character);
      }
    }
    charsets.set(charset, known);
  }
  return (text.match(/\p{Script=Han}/gu) ?? []).every(
    (character) => known.has(character) || character === '〇',
  );
}
