/*
 * Checks how the home screen's configuration is read: the document from the server, the list of
 * quick actions that the app brings along, and where a quick action leads when it is tapped. The
 * fixtures at the top form one valid document; the tests spread a single damaged part over it, so
 * that each refusal has one cause.
 */
import { AssetHostUrl } from '@/core/config/RuntimeConfig';
import { getFeatureHotSkillGroups, parseHomeFeatureConfig } from './homeFeatureConfig';
import {
  getHomeQuickActionClickEvent,
  getLocalizedHomeQuickActionText,
  parseHomeQuickActionsPayload,
  resolveHomeQuickAction,
} from './homeQuickActions';

/**
 * The spaces show that texts are trimmed. The key "zh-CN" isn't one that the server's document is
 * read by, so "zh" stays empty in the result.
 */
const title = { en: ' A ', 'zh-CN': 'not read' };
const action = { id: 1, type: 'skill', skillId: 's', agentId: 'a', title, imageUrl: 'icon' };
/**
 * An empty minimum counts as none: only ios is expected to remain. A link without any text is
 * accepted.
 */
const banner = { title, link: {}, minAppVersion: { android: '', ios: '2.0' } };
const skill = { skillId: 's', title, subtitle: { ja: 'B' }, imageUrl: 'picture' };
/**
 * All three groups are valid to the parser, but only the first is shown: the second has no items
 * and the third no title.
 */
const document = {
  schemaVersion: 1,
  quickActions: [action],
  featureCarousel: [banner],
  hotSkillGroups: [
    { title, items: [skill] },
    { title, items: [] },
    { title: {}, items: [skill] },
  ],
};

test('a document is read as a whole, and its stored form again', () => {
  const config = parseHomeFeatureConfig(document);
  const texts = { zh: '', en: 'A', ja: '', ko: '', 'zh-TW': '', vi: '' };
  expect(config).toMatchObject({
    version: '',
    quickActions: [{ ...action, title: texts }],
    featureCarousel: [{ imageUrl: '', title: texts, minAppVersion: { ios: '2.0' } }],
  });
  // What was parsed must survive JSON and a second parse unchanged, or a stored copy would be
  // refused or altered when read back.
  expect(parseHomeFeatureConfig(JSON.parse(JSON.stringify(config)))).toEqual(config);
  // Vietnamese has no text here, so the title falls back to English and the subtitle to Japanese,
  // the only one it has.
  expect(getFeatureHotSkillGroups(config!, 'vi')).toEqual([
    {
      title: 'A',
      items: [
        { title: 'A', subtitle: 'B', quilmarSkillId: 's', agentId: '', images: { thumbnail: 'picture' } },
      ],
    },
  ]);
});

type Damage = [name: string, damage: object];
// Each damaged action stands behind a sound one, which proves that one bad entry is enough to
// refuse the whole list.
test.each<Damage>([
  ['another version', { schemaVersion: '1' }],
  ['a missing list', { featureCarousel: undefined }],
  ...[
    { id: 0 },
    { id: 1.5 },
    { type: 'Skill' },
    { skillId: ' ' },
    { agentId: '' },
    { imageUrl: '' },
    { title: 'A' },
  ].map((damage): Damage => [JSON.stringify(damage), { quickActions: [action, { ...action, ...damage }] }]),
  ['a version of one number', { featureCarousel: [{ ...banner, minAppVersion: { android: '2' } }] }],
  ['a skill without a picture', { hotSkillGroups: [{ title, items: [{ ...skill, imageUrl: '' }] }] }],
])('%s spoils the document', (_, damage) => {
  expect(parseHomeFeatureConfig({ ...document, ...damage })).toBeUndefined();
});

test('the list that the app brings along is held to more', () => {
  const titles = { 'zh-cn': '一', 'zh-tw': '一', en: 'A', ja: 'A', ko: 'A', vi: 'A' };
  const entry = { ...action, title: titles, url: `https://files.example.com/a.webp` };
  const parse = (...entries: object[]) => parseHomeQuickActionsPayload({ 'home-quick-actions': entries });
  // Given as 2, 1 and expected as 1, 2: the entries are sorted by id.
  expect(parse({ ...entry, id: 2 }, entry)?.map(({ id }) => id)).toEqual([1, 2]);
  // The last damage gives both entries the id 2, so duplicates are refused as well.
  for (const damage of [
    { url: 'ftp://a/b' },
    { url: '/a.webp' },
    { title: { ...titles, vi: '' } },
    { id: 2 },
  ]) {
    expect(parse({ ...entry, id: 2 }, { ...entry, ...damage })).toBeUndefined();
  }
  expect(parse()).toBeUndefined();
  expect(AssetHostUrl).toMatch(/\/$/);
  expect(getLocalizedHomeQuickActionText({ ja: 'J', vi: '' }, 'vi')).toBe('J');
});

// The columns are type, skillId, functionName, agentId, the expected target and the expected
// event. "constructor" is a name that every plain object inherits, so it must not pass for a known
// function. The long agent id shows how names are made fit for an event: runs of other signs
// become one underscore, those at the start go, and the rest is cut to 20 characters.
test.each([
  ['skill', 'liuyao', undefined, 'quilmar', 'agentChat', 'HOME_CLICK_LIU_YAO'],
  ['skill', 'abc', undefined, 'quilmar', 'agentChat', 'HOME_CLICK_SKILL_ABC_1A47E90B'],
  ['skill', undefined, undefined, 'quilmar', undefined, undefined],
  [
    'skill',
    '起名',
    undefined,
    'a',
    'agentChat',
    expect.stringMatching(/^HOME_CLICK_SKILL_OTHER_[0-9A-F]{8}$/),
  ],
  ['function', undefined, 'birthTime', 'quilmar', 'agentChat', 'HOME_CLICK_BIRTH_TIME'],
  ['function', undefined, 'baziMatch', '', 'relationshipMatch', 'HOME_CLICK_BAZI_MATCH'],
  ['function', undefined, undefined, 'quilmar', 'relationshipMatch', 'HOME_CLICK_BAZI_MATCH'],
  ['function', undefined, undefined, 'quilmar-wuxing', 'agentChat', 'HOME_CLICK_XI_YONG_SHEN'],
  [
    'function',
    undefined,
    'constructor',
    '-a.very--long-agents-name-',
    'agentChat',
    expect.stringMatching(/^HOME_CLICK_AGENT_A_VERY_LONG_AGENTS_N_/),
  ],
  ['function', undefined, undefined, '', undefined, undefined],
] as const)('%s %s, %s of %s', (type, skillId, functionName, agentId, target, event) => {
  const tapped = { type, skillId, functionName, agentId };
  expect([resolveHomeQuickAction(tapped), getHomeQuickActionClickEvent(tapped)]).toEqual([target, event]);
});
