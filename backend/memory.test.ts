import { testClient } from './lib/testClient';

it('remembers what people leave in it', async () => {
  const { post, signInByCode } = testClient();
  const { accessToken } = await signInByCode('a@example.com');
  const change = async (body: object) =>
    (await post('/rest/agents/patch-user-memory', body, accessToken)).data;
  await change({ disabled: false, memory: ['Likes tea', 'Has a cat'] });
  expect(await change({ disabled: true })).toEqual({ disabled: true, memory: ['Likes tea', 'Has a cat'] });
  await change({ disabled: true, memory: [] });
  const { data } = await post('/rest/agents/get-user-memory', {}, accessToken);
  expect(data).toEqual({ disabled: true, memory: [] });
});
