/*
 * Checks the pages of terms from two sides. The first test builds the address that the app would
 * open for each listed term in each language and hands its path straight to the lookup, with no
 * server between. The second asks the test client for whole pages and looks at language, colours
 * and the answer to an unknown address.
 */
import { PINYIN_MAPPING } from '../src/bazi/wikiConfig';
import { LANGUAGE_OPTIONS } from '../src/i18n/languages';
import { mergeTranslations } from '../src/i18n/resources';
import { recordOf } from '../src/core/util/json';
import { mapWikiUrl, WikiContentType } from '../src/profiles/MapWikiUrl';
import { testClient } from './lib/testClient';
import { findWikiEntry } from './wiki/entries';

/**
 * Just the keys are taken, so the English glossary can supply the list of terms for all languages.
 */
const glossary = (name: string) => Object.keys(recordOf(recordOf(mergeTranslations('en').global.bazi)[name]));
/** Every term that the app opens a page of, by the section that it names. */
const SECTIONS: [type: string, terms: string[]][] = [
  [WikiContentType.TIANGAN, [...glossary('tiangan'), '天干介绍']],
  [WikiContentType.DIZHI, [...glossary('dizhi'), '地支介绍']],
  [WikiContentType.SHISHEN, [...glossary('shishen'), '十神介绍']],
  [WikiContentType.SHENSHA, [...glossary('shensha'), '神煞介绍']],
  [WikiContentType.NAYIN, [...glossary('nayin'), '纳音介绍']],
  [WikiContentType.KONGWANG, [...glossary('kongwang'), '空亡介绍']],
  [WikiContentType.SHIERCHANGSHENG, [...glossary('xingyun'), '十二长生介绍']],
  ['wuxing', ['五行介绍']],
  ['geju', [...glossary('geju'), '格局介绍']],
  [WikiContentType.OTHER_GEJU, ['四干纯一', '金神格', '木火通明', '五行俱足']],
  [
    WikiContentType.OTHERITEMS,
    '阴阳 生肖 刑冲合会 身强身弱 喜用神 日柱等级 调候 早晚子时 夏令时 南半球节气'.split(' '),
  ],
];

it('has a page with something to read for every term of the app, in each language', () => {
  const empty: string[] = [];
  for (const { value: language } of LANGUAGE_OPTIONS) {
    for (const [type, terms] of SECTIONS) {
      for (const term of terms) {
        const { pathname } = new URL(mapWikiUrl(language, type, term, 'light'), 'https://wiki');
        const entry = findWikiEntry(pathname);
        const isRight = entry && [term, term.replace('介绍', '')].includes(entry.term);
        // Without an entry this becomes the word "undefined", which is shorter than 40 characters
        // and so counts as empty below, even if isShared compared two missing values.
        const text = `${entry?.text}${entry?.about?.text ?? ''}`;
        // Pages may share an address where the terms mean the same.
        const isShared = PINYIN_MAPPING.get(term) === PINYIN_MAPPING.get(entry?.term ?? '');
        if (!(isRight || isShared) || text.length < 40 || text.includes('undefined')) empty.push(pathname);
      }
    }
  }
  // Paths are collected rather than checked one by one, so a failure lists all the pages
  // concerned.
  expect(empty).toEqual([]);
});

it('shows a page in the language and the colours that the app asks for', async () => {
  const { app } = testClient();
  const page = await app.request('/wiki/ja/shensha/taohua/?theme=dark&embedded=true');
  expect(await page.text()).toMatch(/lang="ja" class="dark"[^]*桃花[^]*<h3>/);
  // The status stays 200 for an unknown page; the 404 is in the code field of the JSON body.
  expect((await app.request('/wiki/shensha/nothing/')).status).toBe(200);
  expect(await (await app.request('/wiki/shensha/nothing/')).json()).toMatchObject({ code: 404 });
});
