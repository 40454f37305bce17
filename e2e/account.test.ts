import { button, expect, expectNotice, test, typePasswordOfMei, watchForErrors } from './app';

test('an account is deleted with a code, and its owner is a guest again', async ({ page, backend }) => {
  const errors = watchForErrors(page);
  await page.goto('/me/settings/other');
  await button(page, 'Sign Up/Login').click();
  await typePasswordOfMei(page, backend);

  await button(page, 'Delete Account').click();
  await page.getByRole('radio', { name: /mei@example\.com/ }).click();
  await button(page, 'Delete').click();
  // While the question fades, what lies under the finger is the screen behind it.
  const hitAfterCancel = page
    .getByRole('dialog')
    .getByRole('button', { name: 'Cancel' })
    .evaluate(pressAndHit);
  expect(await hitAfterCancel).toBe('screen');
  const question = page.getByRole('dialog');
  await expect(question).toBeHidden();
  // Too soon after the first one, a press counts as its double.
  await expect(async () => {
    if (!(await question.isVisible())) await button(page, 'Delete').click({ timeout: 1000 });
    expect(await question.isVisible()).toBe(true);
  }).toPass();
  // A second tap must not ask for a second code, which would be refused.
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).dblclick();
  await expect(page.getByText('Verification code sent to mei@example.com')).toBeVisible();
  await expect(page.getByText(/too frequently/)).toBeHidden();

  // The field has the focus by itself, also after a wrong code.
  const code = page.getByRole('textbox', { name: 'Verification code' });
  await expect(code).toBeFocused();
  await page.keyboard.type('wrong 12-34-56');
  await expectNotice(page, 'Verification Failed');
  await expect(code).toBeFocused();
  await page.keyboard.type(await backend.codeFor('mei@example.com'));

  await expect(page.getByRole('heading', { name: 'We look forward to seeing you again' })).toBeVisible();
  await button(page, 'Return to Home').click();
  await expect(button(page, 'Start')).toBeVisible();
  expect(errors).toEqual([]);
});

/** Presses the button of a dialog, and tells what another press at the same place would reach. */
async function pressAndHit(button: HTMLElement | SVGElement) {
  const { x, y, width, height } = button.getBoundingClientRect();
  button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  await Promise.resolve();
  const hit = document.elementFromPoint(x + width / 2, y + height / 2);
  return hit?.closest('[aria-modal]') ? 'dialog' : 'screen';
}
