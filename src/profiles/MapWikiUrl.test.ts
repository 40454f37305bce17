import { EarthBranch, HeavenStem, SixtyCycle } from '@/bazi/rules';
import { TIAN_GAN_LIST, DI_ZHI_LIST, WU_XING_LIST } from '@/bazi/Bazi';
import { gods } from '@/bazi/rules/gods';
import { withConfiguration } from '@/testing/withConfiguration';
import { keyToPinyin, WikiContentType } from './MapWikiUrl';

const { mapWikiUrl } = withConfiguration({ WIKI_BASE_URL: 'https://wiki.test/' }, () =>
  jest.requireActual<typeof import('./MapWikiUrl')>('./MapWikiUrl'),
);

test.each([
  ['zh_cn', WikiContentType.TIANGAN, '甲', 'zh-Hans/tiangan/jia'],
  ['zh_tw', WikiContentType.OTHERITEMS, '夏令时', 'zh-Hant/other_words_explanations/dst'],
  ['en', 'wuxing', '五行介绍', 'wuxing/wuxing_intro'],
  ['vi', 'wuxing', '五行介绍', 'wuxing/wuxing_intro'],
  ['ja', WikiContentType.SHISHEN, '食神', 'ja/shishen'],
  ['ko', WikiContentType.KONGWANG, '空亡', 'ko/kongwang'],
])('in %s, %s %s is explained at %s', (language, type, term, path) => {
  expect(mapWikiUrl(language, type, term, 'light')).toBe(
    `https://wiki.test/wiki/${path}/?theme=light&embedded=true`,
  );
});

test.each(['', '甲 ', '无名格', 'constructor'])('the term "%s" has no page', (term) => {
  expect(mapWikiUrl('en', WikiContentType.OTHER_GEJU, term, 'light')).toBe('');
});

test('forms of one thing share a page, namesakes do not', () => {
  expect(keyToPinyin('从杀格·假')).toBe(keyToPinyin('从杀格'));
  expect(keyToPinyin('泉中水')).toBe(keyToPinyin('井泉水'));
  expect(keyToPinyin('进神')).not.toBe(keyToPinyin('金神'));
});

test('every term that a chart can hold has a page', () => {
  const pillars = Array.from({ length: 60 }, (_, index) => SixtyCycle.fromIndex(index));
  const stems = TIAN_GAN_LIST.map((name) => HeavenStem.fromName(name));
  const branches = DI_ZHI_LIST.map((name) => EarthBranch.fromName(name));
  const terms = new Set<string>([
    ...[...TIAN_GAN_LIST, ...DI_ZHI_LIST, ...WU_XING_LIST],
    ...pillars.flatMap((pillar) => [
      pillar.getNayin(),
      pillar
        .getKongWang()
        .map((branch) => branch.getName())
        .join(''),
    ]),
    ...stems.flatMap((stem) => stems.map((other) => stem.getTenGod(other))),
    ...stems.flatMap((stem) => branches.map((branch) => stem.getStarFortune(branch))),
    ...[...gods.definitions.keys()].map((key) => key.replace(/\d$/, '')),
  ]);
  expect([...terms].filter((term) => keyToPinyin(term) === '')).toEqual([]);
});
