/*
 * Checks which shortcuts become banners and how a chat link is taken apart. Each row of the table
 * changes one shortcut or one known fact and says whether a banner remains.
 */
import { bannersOf, chatLink } from './banners';

const known = { language: 'en', agents: [{ id: 'yue' }], profileId: 'p' } as const;
/**
 * `more` is spread last, so a row can replace the picture or the title.
 */
const banner = (link: string | object, more = {}) => ({ img: 'picture', title: 'A', link, ...more });

test.each([
  ['a route', banner('/relationship'), {}, true],
  ['no route', banner(''), {}, true],
  ['no picture', banner('/a', { img: '' }), {}, false],
  ['the chart of somebody', banner('/ai/reports/dashboard?tab=1'), {}, true],
  ['the chart of nobody', banner('/ai/reports/dashboard'), { profileId: undefined }, false],
  ['a known agent', banner('/ai/reports/agentChat?agent=yue'), {}, true],
  ['an unknown agent', banner('/ai/reports/agentChat?agent=shan'), {}, false],
  ['Vietnamese for English readers', banner({ vi: '/a' }, { title: { vi: 'A' } }), {}, false],
  ['Vietnamese', banner({ vi: '/a' }, { title: { vi: 'A' } }), { language: 'vi' }, true],
  ['the app’s name of Chinese', banner('', { title: { zh_cn: 'A' } }), { language: 'zh_cn' }, true],
] as const)('%s', (_, shortcut, change, isShown) => {
  expect(bannersOf([shortcut], { ...known, ...change })).toHaveLength(isShown ? 1 : 0);
});

test('a link brings a question along', () => {
  // Only what stands between the first and the second question mark is read, so `?x` is dropped.
  // `+` becomes a space, and `%26` an ampersand that doesn't end the question.
  expect(chatLink('/ai/reports/agentChat?agent=yue&skill=s&q=%E6%90%AC%E5%AE%B6+%26?x')).toEqual({
    agentId: 'yue',
    skillId: 's',
    question: '搬家 &',
  });
});
