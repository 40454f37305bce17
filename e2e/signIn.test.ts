import type { Page } from '@playwright/test';
import { button, expect, expectNotice, test, typePasswordOfMei, watchForErrors, type Backend } from './app';

const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** Asks for a code, shows the captcha that a person is asking, and reads the message. */
async function receiveCode(page: Page, backend: Backend, to: string) {
  await button(page, 'Get Code').click();
  await page.frameLocator('iframe').getByRole('button', { name: 'Pass' }).click();
  await expectNotice(page, 'Code sent');
  return backend.codeFor(to);
}

test('a new person signs up by e-mail, agrees to the policies, and chooses a password', async ({
  page,
  backend,
}) => {
  const errors = watchForErrors(page);
  await page.goto('/login');
  await button(page, 'Email').click();
  await field(page, 'Email address').fill(' Lan@Example.com');
  const code = await receiveCode(page, backend, 'lan@example.com');
  await field(page, 'Verification code').fill(code);
  await button(page, 'Log In / Sign Up').click();
  await button(page, 'Agree').click();

  await field(page, 'Enter password').fill('1234567');
  await expect(button(page, 'Save')).toBeDisabled();
  await field(page, 'Enter password').fill('12345678');
  await button(page, 'Save').click();
  await expectNotice(page, 'Saved successfully');
  await page.waitForURL('/');

  // Signed in: the sign-in has nothing to offer any more, also after a reload.
  await page.goto('/login');
  await page.waitForURL('/');
  expect(errors).toEqual([]);
});

test('a forgotten password is replaced, and the new one signs in', async ({ page, backend }) => {
  await page.goto('/phoneLogin?mode=password');
  await field(page, 'Phone number').fill('138 0000 0001');
  await field(page, 'Enter password').fill('a wrong password');
  await page.getByRole('link', { name: 'Forgot password?' }).click();
  await expect(field(page, 'New password (min 8 chars)')).toBeVisible();
  const code = await receiveCode(page, backend, '+8613800000001');
  await field(page, 'Verification code').fill(code);
  await field(page, 'New password (min 8 chars)').fill('a new password');
  await field(page, 'Confirm new password').fill('a new password');
  await page.getByRole('checkbox').click();
  await button(page, 'Reset Password').click();
  await expectNotice(page, 'Reset successful, please log in');

  // The screen below has kept what was typed, but for the wrong password.
  await expect(field(page, 'Enter password')).toHaveValue('');
  await field(page, 'Enter password').fill('a new password');
  await page.getByRole('checkbox').click();
  await button(page, 'Log In').click();
  await expectNotice(page, 'Login successful');
});

test('a closed provider page changes nothing, and a chosen account signs in', async ({ page }) => {
  const openGoogle = async () => {
    const popup = page.waitForEvent('popup');
    await button(page, 'Google').click();
    return popup;
  };

  await page.goto('/login');
  await (await openGoogle()).close();
  const google = await openGoogle();
  await google.getByRole('button', { name: /^Ana/ }).click();
  await page.waitForURL('/');
});

test('a sign-in leads back to the screen that asked for it, which stands there once', async ({
  page,
  backend,
}) => {
  await page.goto('/');
  await page.getByRole('link', { name: 'I have an account' }).click();
  await typePasswordOfMei(page, backend);
  const homeScreen = page.getByRole('button', { name: 'Open menu', includeHidden: true });
  await expect(homeScreen).toHaveCount(1);

  // The session ends elsewhere: its owner can sign in again at once.
  await backend.seed();
  const welcome = page.getByRole('heading', { name: /^Welcome/ });
  // The first call that is refused tells. A late one of the home screen may come before this tap.
  await Promise.race([page.getByRole('tab', { name: 'Profiles' }).click(), welcome.waitFor()]);
  await expect(welcome).toBeVisible();

  await page.goto('/me/settings/other');
  await button(page, 'Sign Up/Login').click();
  await typePasswordOfMei(page, backend);
  await expect(button(page, 'Delete Account')).toBeVisible();
  await button(page, 'Back').click();
  await expect(homeScreen).toBeVisible();
});

test('whoever leaves a slow sign-in is not called back from elsewhere', async ({ page, backend }) => {
  let answer = () => {};
  const hasLeft = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/rest/users/login-password', async (route) => {
    await hasLeft;
    await route.continue();
  });
  await page.goto('/');
  await page.getByRole('link', { name: 'I have an account' }).click();
  await typePasswordOfMei(page, backend);
  await expect(button(page, 'Log In')).toHaveAttribute('aria-busy', 'true');
  await page.goBack();
  await page.goBack();
  await button(page, 'General Settings').click();
  await page.waitForURL('/me');
  answer();
  await expectNotice(page, 'Login successful');
  // Being called back would take a moment.
  await page.waitForTimeout(500);
  await expect(page).toHaveURL('/me');
});
