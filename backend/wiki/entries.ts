// The entry of a chart term: what the app's own glossaries say of it, and beside that what follows from the rules.
import { DI_ZHI_LIST, diZhiWuXingMap, TIAN_GAN_LIST, tianGanWuXingMap } from '../../src/bazi/Bazi';
import type { DiZhiName, TianGanName } from '../../src/bazi/Bazi';
import { EarthBranch, SixtyCycle } from '../../src/bazi/rules';
import { PINYIN_MAPPING } from '../../src/bazi/wikiConfig';
import { isRecord, recordOf, textOf } from '../../src/core/util/json';
import { mergeTranslations } from '../../src/i18n/resources';
import type { LanguageEnum } from '../../src/i18n/languages';
import { spiritTheme } from '../chart/dayPillar';
import { STEM_WORDS } from '../chart/words';
import { CONCEPTS, PHASES, TEN_GODS } from './words';

/**
 * What findWikiEntry hands to the page. For a page on a concept, facts is empty and about is
 * missing, since the text already explains the concept itself.
 */
export interface WikiEntry {
  language: LanguageEnum;
  title: string;
  /** The term as charts have it. */
  term: string;
  /** A few words each: element, polarity, animal … */
  facts: string[];
  /** Markdown */
  text: string;
  /** What kind of thing the term is, explained after it. */
  about?: { title: string; text: string };
}

/**
 * English has no prefix: a first part that is not found here is read as the section, and the
 * language becomes en.
 */
const LANGUAGES: Record<string, LanguageEnum> = {
  'zh-Hans': 'zh_cn',
  'zh-Hant': 'zh_tw',
  ja: 'ja',
  ko: 'ko',
};

/** By the first part of a page's path: the glossary of its terms, and what they are called together. */
const SECTIONS: Record<string, [glossary: string, concept: string]> = {
  tiangan: ['tiangan', '天干'],
  dizhi: ['dizhi', '地支'],
  shishen: ['shishen', '十神'],
  shensha: ['shensha', '神煞'],
  nayin: ['nayin', '纳音'],
  kongwang: ['kongwang', '空亡'],
  shierchangsheng: ['xingyun', '十二长生'],
  wuxing: ['wuxing', '五行'],
  geju: ['geju', '格局'],
  other_geju: ['', '其他格局'],
};

/** Nothing for an address that no term of the app leads to. */
export function findWikiEntry(path: string): WikiEntry | undefined {
  // For /wiki/ja/shensha/taohua/ this leaves ja, shensha, taohua. Once the language is shifted
  // off, the section is shensha and the slug taohua; empty parts are dropped, so a slash at the
  // end does no harm.
  const parts = path.split('/').filter(Boolean).slice(1); // all but "wiki"
  const language = LANGUAGES[parts[0] ?? ''];
  if (language) parts.shift();
  const [section = ''] = parts;
  const slug = parts.at(-1) ?? '';
  const [glossary, concept] = SECTIONS[section] ?? ['', ''];
  const texts = textsOf(language ?? 'en');

  // Several terms may share their pinyin: the section tells them apart.
  const terms = [...PINYIN_MAPPING].filter(([, page]) => page === slug).map(([term]) => term);
  // A section with a glossary accepts the terms in it. other_geju has none but names a concept, so
  // it accepts whatever term has the slug. An unknown section has neither and accepts nothing,
  // which leaves the concepts.
  const isListed = (term: string) => (glossary ? term in texts.bazi(glossary) : concept !== '');
  const conceptOf = (term: string) => term.replace(/介绍$/, '');
  // Listed terms come first; a concept is the second choice. 天干介绍 is looked up in CONCEPTS as 天干.
  const term = terms.find(isListed) ?? terms.find((one) => conceptOf(one) in CONCEPTS);
  if (term === undefined) return undefined;
  const own = conceptOf(term);
  const isConcept = !isListed(term);
  return {
    language: language ?? 'en',
    title: isConcept ? texts.nameOfConcept(own) : besides(term, texts.nameOf(glossary, term)),
    term: own,
    facts: isConcept ? [] : factsOf(section, term, texts),
    text: isConcept ? texts.concept(own) : texts.term(section, term),
    ...(!isConcept && { about: { title: texts.nameOfConcept(concept), text: texts.concept(concept) } }),
  };
}

/** The name of 甲 is "甲 (Jia)", and the page shows the character already. */
const besides = (term: string, name: string) =>
  name
    .replace(term, '')
    .trim()
    .replace(/^\((.*)\)$/, '$1') || name;

type Texts = ReturnType<typeof textsOf>;

/**
 * Binds the lookups to one language, so that callers need not pass it on. Missing words become an
 * empty string in own, which is why the fallbacks use || rather than ??.
 */
function textsOf(language: LanguageEnum) {
  const { global, dashboard } = mergeTranslations(language);
  const bazi = (group: string) => recordOf(recordOf(global.bazi)[group]);
  const tips = (group: string) => recordOf(bazi('tips')[group]);
  const plain = (value: unknown) => textOf(value).replace('\n', ' ');
  const nameOf = (glossary: string, term: string) => plain(bazi(glossary)[term]) || term;
  const own = (words: Partial<Record<LanguageEnum, string>> | undefined) => words?.[language] ?? '';
  return {
    bazi,
    nameOf,
    yinYang: (isYang: boolean) => plain(recordOf(dashboard.yinyang)[isYang ? '阳' : '阴']),
    nameOfConcept: (concept: string) => {
      const { title } = CONCEPTS[concept] ?? {};
      return own(title) || title?.en || concept;
    },
    // Tries the app's own tip, then the text written in this language, then the dashboard passages
    // named by guide, and last the English text. So a guide comes before English for a reader of
    // another language. The tip for 十二长生 is filed under 星运.
    concept(concept: string): string {
      const { guide = [], text } = CONCEPTS[concept] ?? {};
      const told = textOf(tips('title')[concept === '十二长生' ? '星运' : concept]) || own(text);
      if (told) return told;
      // Each path is walked key by key from the dashboard: shishen.energyDesc.summary goes down
      // three levels. Passages without text are dropped before joining.
      const guided = guide.map((path) => path.split('.').reduce<unknown>(memberOf, dashboard));
      return guided.map(textOf).filter(Boolean).join('\n\n') || (text?.en ?? '');
    },
    term(section: string, term: string): string {
      const tip = tips(section === 'shierchangsheng' ? 'xingyun' : section)[term];
      const told = textOf(isRecord(tip) ? tip.content : tip);
      // The words below are in English, so other languages stop here, even with an empty text.
      if (told || language !== 'en') return told;
      const stem = STEM_WORDS[term];
      if (section === 'tiangan' && stem) {
        // The line break in the poem gets a quote mark of its own, which keeps the second line in
        // the quotation.
        return `${stem.nature[1]}, like ${stem.image[1]}.\n\n> ${stem.poem[1].replace('\n', '\n> ')}`;
      }
      return (section === 'shishen' ? TEN_GODS[term] : PHASES[term]) ?? '';
    },
  };
}

function factsOf(section: string, term: string, texts: Texts): string[] {
  const element = (name: string) => texts.nameOf('wuxing', name);
  switch (section) {
    case 'tiangan': {
      const stem = term as TianGanName; // the section holds no other terms
      // Places count from 0, so even ones are yang and odd ones yin.
      return [element(tianGanWuXingMap[stem]), texts.yinYang(TIAN_GAN_LIST.indexOf(stem) % 2 === 0)];
    }
    case 'dizhi': {
      const branch = term as DiZhiName;
      // The index also picks the animal and the hours, so the order of the list matters. Index 0
      // gives 23:00–1:00, index 1 gives 1:00–3:00 and index 11 gives 21:00–23:00.
      const index = DI_ZHI_LIST.indexOf(branch);
      const hidden = EarthBranch.fromIndex(index).getHiddenStems();
      return [
        element(diZhiWuXingMap[branch]),
        texts.yinYang(index % 2 === 0),
        texts.nameOf('shenxiao', '鼠牛虎兔龙蛇马羊猴鸡狗猪'.charAt(index)),
        `${(index * 2 + 23) % 24}:00–${(index * 2 + 1) % 24}:00`,
        hidden.map((stem) => stem.getName()).join(' '),
      ];
    }
    // Lists the pillars that carry this sound: 海中金 gives 甲子 and 乙丑.
    case 'nayin':
      return cycles((cycle) => cycle.getNayin() === term);
    case 'kongwang':
      // The void branches are joined before comparing, so the term must name them in the same
      // order: 戌亥 gives the ten pillars from 甲子 to 癸酉.
      return cycles(
        (cycle) =>
          cycle
            .getKongWang()
            .map((branch) => branch.getName())
            .join('') === term,
      );
    case 'shensha': {
      const theme = spiritTheme(term);
      return theme ? [texts.nameOf('shensha_tag', theme)] : [];
    }
    default:
      return [];
  }
}

/**
 * Runs through all sixty pillars from index 0, so the names come out in the order of the cycle.
 */
const cycles = (isMeant: (cycle: SixtyCycle) => boolean) =>
  Array.from({ length: 60 }, (_, index) => SixtyCycle.fromIndex(index))
    .filter(isMeant)
    .map((cycle) => cycle.getName());

/**
 * Takes the record first and the key second, as reduce passes them.
 */
const memberOf = (record: unknown, key: string): unknown => recordOf(record)[key];
