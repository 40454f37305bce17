// A conversation with an agent: what is asked, answered, stopped, changed and deleted, as the server has it in the end.
import { askAgent, button, expect, says, signInAsMei, test, watchForErrors } from './app';

test('a question is answered, another one stopped; one is asked anew, and one deleted', async ({
  page,
  backend,
}) => {
  const errors = watchForErrors(page);
  const accessToken = await signInAsMei(page, backend);
  await page.goto('/');
  await button(page, 'Ask').last().click();

  await backend.post('/test/replies', says('You are **water** in winter.'));
  await askAgent(page, 'Who am I?');
  await expect(page.getByText('You are water in winter.')).toBeVisible();
  await expect(button(page, 'Send')).toBeVisible();

  // What has come of an answer is read while the rest is on its way, and stays when nobody waits for that.
  await backend.post('/test/replies', says('Let me begin with the moon', 'and end with the sun'));
  await askAgent(page, 'Tell me everything');
  await expect(page.getByText('Let me begin with the moon')).toBeVisible();
  // Until the server has heard of the stop, it takes no other question.
  const stopped = page.waitForResponse(/\/stop$/);
  await button(page, 'Stop the reply').click();
  await stopped;
  await expect(button(page, 'Send')).toBeVisible();
  await expect(page.getByText('Let me begin with the moon')).toBeVisible();

  // The first question asked anew takes the place of all that came after it.
  await button(page, 'Edit').first().click();
  await backend.post('/test/replies', says('You will be a river.'));
  await page.getByRole('textbox', { name: 'Message text to edit' }).fill('Who will I be?');
  await button(page, 'Send').click();
  await expect(page.getByText('You will be a river.')).toBeVisible();
  await expect(page.getByText('Who am I?')).toHaveCount(0);
  await expect(page.getByText('Tell me everything')).toHaveCount(0);

  // An answer can be deleted once it is whole.
  await expect(button(page, 'Delete')).toHaveCount(2);
  await button(page, 'Delete').last().click();
  await expect(page.getByText('You will be a river.')).toHaveCount(0);

  const [thread] = (await backend.post('/rest/agents/search-threads', newest, accessToken)).results;
  const search = { ...newest, filter: { threadId: thread.id } };
  const said = async () => {
    const { results } = await backend.post('/rest/agents/quilmar/messages/search', search, accessToken);
    return results.map(({ text }: { text: string }) => text);
  };
  await expect.poll(said).toEqual(['Who will I be?']);
  expect(errors).toEqual([]);
});

test('the chart beside a conversation leads to another one', async ({ page, backend }) => {
  await signInAsMei(page, backend);
  await page.goto('/');
  await button(page, 'Reading of Jun').click();
  await button(page, "Jun's Bazi Chart").click();
  await button(page, 'Find Favorable Elements').click();
  await expect(button(page, 'Find my favorable elements')).toBeVisible();
});

const newest = { sort: [{ field: 'updatedAt', order: -1 }], pagination: { offset: 0, limit: 10 } };
