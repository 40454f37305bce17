/*
 * Reads the home screen's document through the app's own parser and holds it against the agents
 * and pictures the same server offers. Then it switches the variants one after another; each stays
 * in force until the next is set, so every switch is followed by a fresh read.
 */
import { parseHomeFeatureConfig } from '../src/home/featureConfig/homeFeatureConfig';
import { findRecommendedSkillAgent } from '../src/home/recommended/homeRecommendationBundle';
import { testClient } from './lib/testClient';

test('the home screen gets what the agents can do, and whatever a test wants', async () => {
  const { app, get, post } = testClient();
  const read = async () => parseHomeFeatureConfig((await get('/rest/misc/home/feature-config')).data);
  const config = await read();
  const { results: agents } = (await post('/rest/agents/search')).data;
  // A skill without an agent to offer it would be a dead end on the home screen.
  for (const { skillId } of config!.hotSkillGroups.flatMap(({ items }) => items)) {
    expect(findRecommendedSkillAgent({ quilmarSkillId: skillId, agentId: '' }, agents)).toBeDefined();
  }
  // One picture of each kind is fetched, to show that the addresses lead to real images.
  const pictures = [config!.quickActions[0], config!.featureCarousel[0], config!.hotSkillGroups[0]?.items[0]];
  for (const address of [...pictures.map((item) => item!.imageUrl), agents[0].avatarLarge]) {
    expect((await app.request(address)).headers.get('content-type')).toMatch(/^image/);
  }

  await post('/test/home-config', { variant: 'too-new' });
  expect((await read())?.quickActions[0]?.minAppVersion).toEqual({ ios: '99.0', android: '99.0' });
  await post('/test/home-config', { variant: 'no-actions' });
  expect((await read())?.quickActions).toEqual([]);
  await post('/test/home-config', { variant: 'invalid' });
  // One wrong field costs the whole document, not just a part of it.
  expect(await read()).toBeUndefined();
});
