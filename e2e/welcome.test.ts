import { expect, test } from './app';

test('the app says when its back end is gone, and recovers by itself', async ({ page, backend }) => {
  await page.goto('/');
  const status = page.getByRole('status');
  await expect(page.getByRole('heading', { name: 'Welcome to Quilmar AI' })).toBeVisible();
  await expect(status).toHaveText(/Traditional Culture/);

  await backend.stop();
  await expect(status).toHaveText(/try again later/);

  await backend.start();
  await expect(status).toHaveText(/Traditional Culture/);
});
