import { expect, test, watchForErrors } from './app';

test('an account is deleted with a code, and its owner is a guest again', async ({ page, backend }) => {
  const errors = watchForErrors(page);
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const { password } = (await backend.post('/test/seed')) as { password: string };
  await page.goto('/me/settings/other');
  await button('Sign Up/Login').click();
  await button('Email').click();
  await page.getByRole('tab', { name: 'Use a password' }).click();
  await page.getByRole('textbox', { name: 'Email address' }).fill('mei@example.com');
  await page.getByRole('textbox', { name: 'Enter password' }).fill(password);
  await page.getByRole('checkbox').click();
  await button('Log In').click();

  await button('Delete Account').click();
  await page.getByRole('radio', { name: /mei@example\.com/ }).click();
  await button('Delete').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();

  // The field has the focus by itself, also after a wrong code.
  const code = page.getByRole('textbox', { name: 'Verification code' });
  await expect(code).toBeFocused();
  await page.keyboard.type('wrong 12-34-56');
  await expect(page.getByText('Verification Failed')).toBeVisible();
  await expect(code).toBeFocused();
  await page.keyboard.type(await backend.codeFor('mei@example.com'));

  await expect(page.getByRole('heading', { name: 'We look forward to seeing you again' })).toBeVisible();
  await button('Return to Home').click();
  await expect(button('Start')).toBeVisible({ timeout: 15_000 });
  expect(errors).toEqual([]);
});
