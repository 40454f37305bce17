import type { Page } from '@playwright/test';
import { expect, test, watchForErrors, type Backend } from './app';

/** The splash screen stays for four seconds, and for ten at most. */
const AFTER_THE_SPLASH = { timeout: 15_000 };

test('without its back end the app starts all the same, and completes itself when that returns', async ({
  page,
  backend,
}) => {
  const errors = watchForErrors(page);
  await signIn(page, backend);
  await backend.stop();
  await page.goto('/');
  const greeting = page.getByRole('button', { name: /^Hello!/ });
  await expect(greeting).toBeVisible(AFTER_THE_SPLASH);
  await expect(greeting).not.toHaveAccessibleName(/Mei/);
  await page.getByRole('tab', { name: 'Profiles' }).click();
  await expect(page).toHaveURL(/\/profiles$/);
  await page.getByRole('tab', { name: 'Ideas' }).click();

  await backend.start();
  await expect(greeting).toHaveAccessibleName(/Mei/, { timeout: 25_000 });
  await greeting.click();
  await expect(page.getByRole('button', { name: 'Recent Conversations' })).toBeVisible({ timeout: 25_000 });
  expect(errors).toEqual([]);
});

test('a page that is opened or loaded anew comes back after the splash screen', async ({ page }) => {
  const address = '/me/settings/profilesHistory?from=a%26b';
  const title = page.getByRole('heading', { name: 'Profile Management' });
  await page.goto(address);
  await page.waitForURL(/\/splash/);
  // Impatient people do it twice.
  await page.reload();
  await expect(title).toBeVisible(AFTER_THE_SPLASH);
  await expect(page).toHaveURL(address);

  await page.goto('/no/such/place');
  await page.getByRole('link', { name: 'Go back to Home screen!' }).click(AFTER_THE_SPLASH);
  await expect(page.getByRole('button', { name: 'Start' })).toBeVisible(AFTER_THE_SPLASH);
});

/** Mei, on a device that knows her session and nothing else. */
async function signIn(page: Page, backend: Backend) {
  const { password } = (await backend.post('/test/seed')) as { password: string };
  const credentials = { identifier: 'mei@example.com', password, returnRefreshToken: true, metadata: {} };
  const tokens = (await backend.post('/rest/users/login-password', credentials)) as Record<string, string>;
  const claims = Buffer.from(tokens.accessToken?.split('.')[1] ?? '', 'base64url').toString();
  await page.addInitScript(
    (entries) => {
      for (const [name, value] of entries) sessionStorage.setItem(`secure:app.quilmar.ios/${name}`, value);
    },
    [
      ['access_token', tokens.accessToken ?? ''],
      ['refresh_token', tokens.refreshToken ?? ''],
      ['token_claims', claims],
    ] as const,
  );
}
