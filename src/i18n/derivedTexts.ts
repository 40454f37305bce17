import { DI_ZHI_LIST, getWuXingFromTiangan, TIAN_GAN_LIST } from '@/bazi/Bazi';
import type { LanguageEnum, Namespace } from './languages';
import { defineLazily } from './lazyProperty';
import type { TranslationResource } from './resources';

type Table = Record<string, string>;

/** Adds the tables that are products of smaller ones, so that each word stands in the text files once. */
export function withDerivedTexts(
  language: LanguageEnum,
  namespace: Namespace,
  texts: TranslationResource,
): TranslationResource {
  if (namespace === 'global') {
    const bazi = { ...record(texts.bazi) };
    defineLazily(bazi, 'color_shenxiao_list', () => animalsByColour(language, bazi));
    defineLazily(bazi, 'color_shenxiao_wuxing_list', () => animalsByStem(language, bazi));
    if (language.startsWith('zh')) {
      bazi.tips = { ...record(bazi.tips) };
      defineLazily(bazi.tips, 'kongwang', voidBranchTables);
    }
    return { ...texts, bazi };
  }
  if (namespace === 'almanac_calendar' && language === 'vi') {
    const terms = { ...record(texts.terms) };
    defineLazily(terms, 'dutyWithPrefix', () => prefixed('Trực', table(terms.duty)));
    defineLazily(terms, 'twentyEightStarsWithPrefix', () => prefixed('Sao', table(terms.twentyEightStars)));
    return { ...texts, terms };
  }
  return texts;
}

/** The zodiac animal of a year with the year's colour: "青鼠". */
function animalsByColour(language: LanguageEnum, bazi: TranslationResource) {
  const phrase = zodiacPhrases[language].byColour;
  const names: Table = {};
  for (const [colourKey, colour] of Object.entries(table(bazi.shenxiao_color))) {
    for (const [animalKey, animal] of Object.entries(table(bazi.shenxiao))) {
      names[colourKey + animalKey] = phrase(colour, animal);
    }
  }
  return names;
}

/** The zodiac animal of a year with the year's stem and its element: "甲木之鼠". */
function animalsByStem(language: LanguageEnum, bazi: TranslationResource) {
  const phrase = zodiacPhrases[language].byStem;
  const elements = table(bazi.wuxing);
  const names: Table = {};
  for (const [stemKey, stem] of Object.entries(table(bazi.tiangan))) {
    const elementKey = getWuXingFromTiangan(stemKey);
    const element = elementKey && elements[elementKey];
    if (!element) continue;
    for (const [animalKey, animal] of Object.entries(table(bazi.shenxiao))) {
      names[`${stemKey}${elementKey}之${animalKey}`] = phrase(nameOf(stem), element, animal);
    }
  }
  return names;
}

interface ZodiacPhrases {
  byColour(colour: string, animal: string): string;
  byStem(stem: string, element: string, animal: string): string;
}

const chinese: ZodiacPhrases = {
  byColour: (colour, animal) => `${colour}${animal}`,
  byStem: (stem, element, animal) => `${stem}${element}之${animal}`,
};
const spaced: ZodiacPhrases = {
  byColour: (colour, animal) => `${colour} ${animal}`,
  byStem: (stem, element, animal) => `${stem} ${element} ${animal}`,
};
const zodiacPhrases: Record<LanguageEnum, ZodiacPhrases> = {
  en: spaced,
  zh_cn: chinese,
  zh_tw: chinese,
  ja: {
    byColour: (colour, animal) => `${colour}${animal}`,
    byStem: (stem, element, animal) => `${stem}${element}の${animal}`,
  },
  ko: {
    byColour: (colour, animal) => `${colour} ${animal}`,
    byStem: (stem, element, animal) => `${stem}${element} ${animal}`,
  },
  vi: {
    byColour: (colour, animal) => `${animal} ${colour}`,
    byStem: (stem, element, animal) => `${animal} ${stem} ${element}`,
  },
};

/** A stem's text is its character, or the character and below it the name, sometimes in parentheses. */
const nameOf = (stem: string) => (stem.split('\n')[1] ?? stem).replace(/^\((.*)\)$/, '$1');

/**
 * For each of the six ten-day groups of the sixty-day cycle: which two branches it leaves out, as a sentence and a
 * Markdown table of the group's first pillars. Both Chinese scripts write these characters alike.
 */
function voidBranchTables(): Table {
  const tables: Table = {};
  for (let first = 0; first > -12; first -= 2) {
    const branch = (steps: number) => DI_ZHI_LIST[(first + steps + 12) % 12];
    const pillars = TIAN_GAN_LIST.slice(0, 6).map((stem, index) => `${stem}${branch(index)}`);
    const [head] = pillars;
    const [void1, void2] = [branch(10), branch(11)];
    tables[`${void1}${void2}`] = [
      `${head}旬空亡在${void1}、${void2}。`,
      '',
      ` | 旬 |${'   |'.repeat(6)} 空亡  |`,
      `|${'-'.repeat(10)}|${`${'-'.repeat(8)}|`.repeat(6)}${'-'.repeat(7)}|`,
      `| ${[`${head}旬`, ...pillars].map((cell) => `${cell}   | `).join('')}${void1} ${void2} |`,
    ].join('\n');
  }
  return tables;
}

const prefixed = (prefix: string, names: Table) =>
  Object.fromEntries(Object.entries(names).map(([key, name]) => [key, `${prefix} ${name}`]));

type Value = TranslationResource[string] | undefined;
const record = (value: Value): TranslationResource =>
  typeof value === 'object' && !Array.isArray(value) ? value : {};
/** A table of plain texts; what a language doesn't have yet is left out, and English shows. */
const table = (value: Value): Table =>
  Object.fromEntries(
    Object.entries(record(value)).filter((entry): entry is [string, string] => typeof entry[1] === 'string'),
  );
