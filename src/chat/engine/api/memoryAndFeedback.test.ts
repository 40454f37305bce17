// Small calls for the settings, over a real connection.
import { startTestServer, type Answer } from '@/testing/testServer';
import { withConfiguration } from '@/testing/withConfiguration';

test('what the agents remember is always whole, and feedback is sent once, by people who have signed in', async () => {
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  let answer: Answer = {};
  const server = await startTestServer(() => answer);
  const app = withConfiguration(
    { API_BASE_URL_DEFAULT: server.url, API_BASE_URL_BACKUP: server.url },
    () => ({
      ...jest.requireActual<typeof import('./userMemory')>('./userMemory'),
      ...jest.requireActual<typeof import('./feedback')>('./feedback'),
      ...jest.requireActual<typeof import('@/core/session/useAuthStore')>('@/core/session/useAuthStore'),
    }),
  );
  for (const [body, memory] of [
    [
      { code: 1, data: { disabled: true, memory: ['Likes tea'] } },
      { disabled: true, memory: ['Likes tea'] },
    ],
    [
      { code: 1, data: { memory: 'none' } },
      { disabled: false, memory: [] },
    ],
    [
      { code: 1, data: null, disabled: true },
      { disabled: true, memory: [] },
    ],
  ] as const) {
    answer = { body };
    expect(await app.getUserMemory()).toEqual(memory);
    expect(await app.patchUserMemory({ disabled: true })).toEqual(memory);
  }
  answer = { body: { code: 0, data: null } };
  await expect(app.getUserMemory()).rejects.toMatchObject({ code: 0 });

  const before = server.received.length;
  const guest = app.createFeedback({ text: 'Hello' }, { requireAccessToken: false });
  await expect(guest).rejects.toMatchObject({ code: 'AUTHENTICATION_REQUIRED' });
  expect(server.received).toHaveLength(before);
  await app.useAuthStore.getState().setTokens('token', '', '{}');
  answer = 'hang up';
  await expect(app.createFeedback({ text: 'Hello' })).rejects.toMatchObject({ code: 'NETWORK_ERROR' });
  expect(server.received).toHaveLength(before + 1);
  await server.close();
});
