import { isDedicatedAgent, QUILMAR_AGENT_ID } from '../src/chat/engine/AgentIds';
import type { Agent, AgentMessage, AgentThread, Skill } from '../src/chat/engine/types';
import { testClient } from './lib/testClient';

it('offers agents in the language of the app, with skills that exist', async () => {
  const { app, post } = testClient();
  const agentsIn = async (locale: string): Promise<Agent[]> => {
    const headers = { 'x-locale': locale };
    return (await (await app.request('/rest/agents/search', { method: 'POST', headers })).json()).data
      .results;
  };
  const agents = await agentsIn('zh-TW');
  expect(agents[0]).toMatchObject({ id: QUILMAR_AGENT_ID, name: '嵐衡' });
  expect(agents.filter(({ id }) => isDedicatedAgent(id))).toHaveLength(2);
  expect((await agentsIn('fr'))[0]?.name).toBe('Quilmar');

  const offered = agents.flatMap(({ quilmarSkills = [], fastOperators = [] }) => [
    ...quilmarSkills,
    ...fastOperators.flatMap((one) => (one.type === 'QUILMAR_SKILL' ? one.quilmarSkillId : [])),
  ]);
  const query = { filter: { id: { $in: offered } } };
  const { results } = (await post('/rest/agents/quilmar-skills/search', query)).data;
  expect(new Set(results.map(({ id }: Skill) => id))).toEqual(new Set(offered));
});

describe('conversations', () => {
  const { post, app, signInByCode } = testClient();
  let mei: string;
  let jun: string;
  beforeEach(async () => {
    await post('/test/seed');
    mei = (await signInByCode('mei@example.com')).accessToken;
    jun = (await signInByCode('jun@example.com')).accessToken;
  });

  const newest = (field: string) => [{ field, order: -1 }];
  const threads = async (token: string, filter = {}): Promise<AgentThread[]> =>
    (await post('/rest/agents/search-threads', { filter, sort: newest('updatedAt') }, token)).data.results;
  const messages = async (token: string, { id, agentId }: AgentThread, limit: number, before = {}) => {
    const query = { filter: { threadId: id, ...before }, sort: newest('createdAt') };
    const path = `/rest/agents/${agentId}/messages/search`;
    const { data } = await post(path, { ...query, pagination: { offset: 0, limit } }, token);
    return data as { results: AgentMessage[]; pagination: { total: number } };
  };

  it('pages back through a long thread without losing a message', async () => {
    const [thread] = await threads(mei, { agentId: 'quilmar' });
    const { results: all } = await messages(mei, thread!, 1000);
    expect(all.length).toBeGreaterThan(30);
    expect(all[0]!.updatedAt).toBe(thread!.updatedAt);
    const paged: AgentMessage[] = [];
    for (let oldest: string | undefined = '9'; oldest; oldest = paged.at(-1)!.createdAt) {
      const { results } = await messages(mei, thread!, 7, { createdAt: { $lt: oldest } });
      if (results.length === 0) break;
      paged.push(...results);
    }
    expect(paged).toEqual(all);
  });

  it('belong to the person who had them', async () => {
    const [thread] = await threads(mei);
    const { id, agentId } = thread!;
    expect((await messages(jun, thread!, 10)).results).toEqual([]);
    await post('/rest/agents/delete-messages', { agentId, threadId: { $in: [id] } }, jun);
    await post('/rest/agents/delete-threads', { id: { $in: [id] } }, jun);
    const renamed = await app.request(`/rest/agents/${agentId}/threads/${id}`, {
      method: 'PATCH',
      headers: { authorization: `Bearer ${jun}` },
      body: '{"title":"mine"}',
    });
    expect(await renamed.json()).toMatchObject({ code: 404 });
    expect((await threads(mei))[0]).toEqual(thread);
    expect((await messages(mei, thread!, 10)).results).toHaveLength(10);
    expect(await post('/rest/agents/search-threads')).toMatchObject({ code: 401 });
  });

  it('lose what is deleted and nothing else', async () => {
    const [thread, other, ...rest] = await threads(mei);
    const count = async (of: AgentThread) => (await messages(mei, of, 1)).pagination.total;
    const before = await count(thread!);
    const { results } = await messages(mei, thread!, 1);
    const selector = { agentId: thread!.agentId, threadId: { $in: [thread!.id] } };
    await post('/rest/agents/delete-messages', { ...selector, id: results[0]!.id }, mei);
    expect(await count(thread!)).toBe(before - 1);
    await post('/rest/agents/delete-messages', selector, mei);
    expect([await count(thread!), await count(other!)]).toEqual([0, 3]);

    // A selector that names nothing must not select everything.
    for (const nothing of [{}, { id: {} }]) {
      expect(await post('/rest/agents/delete-threads', nothing, mei)).toMatchObject({ code: 400 });
    }
    await post('/rest/agents/delete-threads', { id: { $in: [other!.id] } }, mei);
    expect(await threads(mei)).toEqual([thread, ...rest]);
    expect(await count(other!)).toBe(0);
  });
});
