import { button, expect, test, typePasswordOfMei, watchForErrors } from './app';

test('an account is deleted with a code, and its owner is a guest again', async ({ page, backend }) => {
  const errors = watchForErrors(page);
  await page.goto('/me/settings/other');
  await button(page, 'Sign Up/Login').click();
  await typePasswordOfMei(page, backend);

  await button(page, 'Delete Account').click();
  await page.getByRole('radio', { name: /mei@example\.com/ }).click();
  await button(page, 'Delete').click();
  // A second tap must not ask for a second code, which would be refused.
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).dblclick();
  await expect(page.getByText('Verification code sent to mei@example.com')).toBeVisible();
  await expect(page.getByText(/too frequently/)).toBeHidden();

  // The field has the focus by itself, also after a wrong code.
  const code = page.getByRole('textbox', { name: 'Verification code' });
  await expect(code).toBeFocused();
  await page.keyboard.type('wrong 12-34-56');
  await expect(page.getByText('Verification Failed')).toBeVisible();
  await expect(code).toBeFocused();
  await page.keyboard.type(await backend.codeFor('mei@example.com'));

  await expect(page.getByRole('heading', { name: 'We look forward to seeing you again' })).toBeVisible();
  await button(page, 'Return to Home').click();
  await expect(button(page, 'Start')).toBeVisible({ timeout: 15_000 });
  expect(errors).toEqual([]);
});
