import { gzipSync } from 'node:zlib';
import { button, expect, signInAsMei, test, typePasswordOfMei, watchForErrors } from './app';

test('without its back end the app starts all the same, and completes itself when that returns', async ({
  page,
  context,
  backend,
}) => {
  const errors = watchForErrors(page);
  await signInAsMei(page, backend);
  await backend.stop();
  await page.goto('/');
  const menu = button(page, 'Open menu');
  const greeting = page.getByText('Hello! Mei');
  await expect(menu).toBeVisible();
  await expect(greeting).toBeHidden();
  await page.getByRole('tab', { name: 'Profiles' }).click();
  await expect(page).toHaveURL(/\/profiles$/);
  await page.getByRole('tab', { name: 'Ideas' }).click();

  await backend.start();
  // The device is in a network again. Without that sign the app would ask less and less.
  await context.setOffline(true);
  await context.setOffline(false);
  await expect(greeting).toBeVisible();
  await menu.click();
  const conversations = button(page, 'Recent Conversations');
  await conversations.click();
  await page.waitForURL('/home/chat');
  await page.goBack();
  await expect(greeting).toBeVisible();
  await expect(conversations).toBeHidden();
  expect(errors).toEqual([]);
});

test('a page that is opened or loaded anew comes back after the splash screen', async ({ page }) => {
  const address = '/me/settings/profilesHistory?from=a%26b';
  const title = page.getByRole('heading', { name: 'Profile Management' });
  await Promise.all([page.waitForURL(/\/splash/), page.goto(address)]);
  // Impatient people do it twice.
  await page.reload();
  await expect(title).toBeVisible();
  await expect(page).toHaveURL(address);

  await page.goto('/no/such/place');
  await page.getByRole('link', { name: 'Go back to Home screen!' }).click();
  await expect(page.getByRole('button', { name: 'Start' })).toBeVisible();
});

test('a screen that is opened in a gap of the network comes when that is over', async ({ page, context }) => {
  await page.goto('/');
  const signIn = page.getByRole('link', { name: 'I have an account' });
  await expect(signIn).toBeVisible();
  await context.setOffline(true);
  await signIn.click();
  await page.waitForURL('/login');
  await context.setOffline(false);
  await expect(page.getByRole('heading', { name: /^Welcome/ })).toBeVisible();
});

test('while the code of a screen is on its way, something turns', async ({ page }) => {
  // Never answered.
  await page.route(/allRoutes/, () => {});
  await page.goto('/');
  await page.getByRole('link', { name: 'I have an account' }).click();
  await page.waitForURL('/login');
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeVisible();
});

test('screens that need an account lead guests home, or to the sign-in and back', async ({
  context,
  backend,
}) => {
  const addresses = ['/me/settings/deleteAccountSuccess', '/setPassword', '/me/settings/bindEmail'];
  const open = async (address: string) => {
    const page = await context.newPage();
    await page.goto(address);
    return page;
  };
  const [goodbye, password, email] = await Promise.all(addresses.map(open));
  await expect(goodbye!.getByRole('button', { name: 'Start' })).toBeVisible();
  await expect(password!.getByRole('heading', { name: /^Welcome/ })).toBeVisible();
  await expect(email!.getByRole('heading', { name: /^Welcome/ })).toBeVisible();
  await typePasswordOfMei(email!, backend);
  await expect(email!).toHaveURL('/me/settings/bindEmail');
});

test('the first screen stands on the code that the page names, and that is less than 800 KB', async ({
  page,
  request,
}) => {
  const html = await (await request.get('/')).text();
  const scripts: string[] = html.match(/[^"]+\.js(?=")/g) ?? [];
  const code = await Promise.all(scripts.map(async (script) => (await request.get(script)).body()));
  expect(code.reduce((sum, script) => sum + gzipSync(script).length, 0)).toBeLessThan(800_000);

  await page.route(/\.js$/, (route) =>
    scripts.includes(new URL(route.request().url()).pathname) ? route.continue() : route.abort(),
  );
  await page.goto('/');
  await expect(button(page, 'Start')).toBeVisible();
});
