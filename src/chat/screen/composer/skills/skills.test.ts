/*
 * These tests cover the pure steps of the skill lists and the cache of drawings. An intent goes
 * through wantedSkills, then skillIdsOf gives the ids to search, and arrangeSkills puts what was
 * found back in the wanted order. The drawing test replaces transport.send, so no network is
 * touched. The cache lives as long as the module, so the order of the asks matters.
 */
import { transport, type TransportAnswer } from '@/platform/transport';
import type { ChatEntryIntent } from '../../../engine/ChatEntryIntent';
import { arrangeSkills, skillIdsOf, wantedSkills } from './skillLists';
import { cachedSvgContent, fetchSvgContentWithCache, inCurrentColor, isSvgAddress } from './svgContents';

test('the skills stand where the agent wants them, as far as the server knows them', () => {
  const wanted = wantedSkills({
    content: '',
    skillId: ' s3 ',
    quilmarSkills: ['s2', ' ', 'gone', 's1'],
    fastOperators: [
      { type: 'TEXT', text: 'Hello' },
      { type: 'QUILMAR_SKILL', quilmarSkillId: 's1' },
      { type: 'TEXT', text: '  ' },
      { type: 'QUILMAR_SKILL', quilmarSkillId: 'gone' },
    ],
  });
  // Menu ids come first, then those of the operators, then the trimmed shortcut. s1 and gone are
  // wanted twice but asked for once.
  expect(skillIdsOf(wanted)).toEqual(['s2', 'gone', 's1', 's3']);

  const ids = (found: string[]) => {
    const lists = arrangeSkills(
      wanted,
      found.map((id) => ({ id })),
    );
    return [lists.attachMenu.map(({ id }) => id), lists.quickRail.map(({ id }) => id), lists.shortcut?.id];
  };
  // The question's id carries its place among the operators, here 0, and gone drops out of both
  // lists.
  expect(ids(['s1', 's2', 's3'])).toEqual([['s2', 's1'], ['fast-text-0-Hello', 's1'], 's3']);
  expect(ids([])).toEqual([[], ['fast-text-0-Hello'], undefined]);
  expect(
    skillIdsOf(wantedSkills({ content: '', fastOperators: null } as unknown as ChatEntryIntent)),
  ).toEqual([]);
});

test('a drawing is asked for once, however many icons want it, and again after a failure', async () => {
  const answers = [
    { status: 500, text: async () => '' },
    { status: 200, text: async () => ' ' },
    { status: 200, text: async () => '<svg/>' },
  ];
  const send = jest
    .spyOn(transport, 'send')
    .mockImplementation(async () => answers.shift() as TransportAnswer);
  const ask = () => Promise.all([1, 2, 3].map(() => fetchSvgContentWithCache('https://a/i.svg')));
  // Three icons asking together share one request, so each round uses up one answer: first the
  // 500, then the blank text, then the drawing. The fourth round is served from the cache.
  expect(await ask()).toEqual([null, null, null]);
  expect(await ask()).toEqual([null, null, null]);
  expect(cachedSvgContent('https://a/i.svg')).toBeNull();
  expect(await ask()).toEqual(['<svg/>', '<svg/>', '<svg/>']);
  expect(await ask()).toEqual(['<svg/>', '<svg/>', '<svg/>']);
  expect(send).toHaveBeenCalledTimes(3);
});

test('a drawing takes the colour of its place, but not where it has none', () => {
  // The match ignores case, so FILL is replaced as well and currentcolor counts as already set.
  expect(
    inCurrentColor('<svg fill="none"><path FILL="#333" stroke="red" d=""/><a fill="currentcolor"/></svg>'),
  ).toBe(
    '<svg fill="none"><path FILL="currentColor" stroke="currentColor" d=""/><a fill="currentcolor"/></svg>',
  );
  expect(['a.SVG?v=1', 'a.svg', 'a.svg#x', 'a.png?b.svgs'].map(isSvgAddress)).toEqual([
    true,
    true,
    false,
    false,
  ]);
});
