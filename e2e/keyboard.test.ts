/*
 * Works the app by key presses and checks where the focus stands after links, the way back, a
 * suggestion list and a deletion. The last test reads a chart through its table roles instead.
 * Tests that need an account call signInAsMei before opening their page. Locators are resolved
 * anew at every use, so one made before a step can show what has become of its element after it.
 */
import { expect, signInAsMei, test } from './app';

test('links open with the Enter key, and the focus goes along and comes back', async ({ page }) => {
  await page.goto('/');
  const signIn = page.getByRole('link', { name: 'I have an account' });
  await signIn.press('Enter');
  await expect(signIn).toBeHidden();
  // Takes main itself or something within it. Only one element holds the focus, so at most one
  // matches.
  await expect(page.locator('main:focus, main :focus')).toBeVisible();
  await page.goBack();
  await expect(signIn).toBeFocused();
});

test('between the matches, too, the focus goes along and comes back', async ({ page, backend }) => {
  await signInAsMei(page, backend);
  await page.goto('/relationship');
  const view = page.getByRole('button', { name: 'View' }).first();
  await view.press('Enter');
  await expect(page.getByRole('heading', { name: 'Compatibility Report' })).toBeFocused();
  await page.goBack();
  await expect(view).toBeFocused();
});

test('who puts the suggested places away goes on from the field', async ({ page, backend }) => {
  await signInAsMei(page, backend);
  await page.goto('/ai/home');
  const place = page.getByRole('combobox');
  await place.pressSequentially('bei');
  await expect(page.getByRole('option').first()).toBeVisible();
  await page.getByRole('button', { name: 'Cancel' }).press('Enter');
  await expect(place).toBeFocused();
  await expect(page.getByRole('option')).toHaveCount(0);
});

test('who deletes a match goes on from the next one', async ({ page, backend }) => {
  await signInAsMei(page, backend);
  await page.goto('/relationship');
  const bins = page.getByRole('button', { name: /^Delete the record for/ });
  // Read before the deletion: afterwards first() finds whichever button has moved up, and it must
  // bear this name.
  const next = (await bins.nth(1).getAttribute('aria-label')) ?? '';
  await bins.first().press('Enter');
  await page.getByRole('button', { name: 'Delete record', exact: true }).press('Enter');
  await expect(bins.first()).toHaveAccessibleName(next);
  await expect(bins.first()).toBeFocused();
});

test('a chart is a table, whose columns are the pillars', async ({ page, backend }) => {
  await signInAsMei(page, backend);
  await page.goto('/profiles');
  await page.getByRole('button', { name: /^Jun\./ }).press('Enter');
  const stems = page.getByRole('row', { name: /^Heavenly Stems/ }).filter({ visible: true });
  const pillars = page.getByRole('columnheader').filter({ visible: true });
  await expect(pillars).toHaveText(['Year', 'Month', 'Day', 'Hour']);
  // Cells count from 0, so 2 lies under Day in Year, Month, Day, Hour.
  await expect(stems.getByRole('cell').nth(2)).toContainText('Day Master');

  await page.getByRole('tab', { name: 'Fortune Years' }).press('Enter');
  await expect(pillars).toHaveText(['Annual', 'Decade', 'Year', 'Month', 'Day', 'Hour']);
  // Annual and Decade now stand in front, so Day has moved from 2 to 4.
  await expect(
    page
      .getByRole('row', { name: /^Master Star/ })
      .getByRole('cell')
      .nth(4),
  ).toHaveText('Day Master');
});
