// What people are about to touch, or have chosen, stays as it is.
import { button, expect, signInAsMei, test } from './app';

test.beforeEach(({ page, backend }) => signInAsMei(page, backend));

test('who asks about a day comes back to that day', async ({ page }) => {
  await page.goto('/home/dailyGuidance');
  const days = page.getByRole('button', { pressed: true });
  await expect(days).toHaveAccessibleName(/^Today/);
  await button(page, 'Ask Quilmar').click();
  await expect(page.getByRole('textbox', { name: 'Ask' })).toBeVisible();
  await page.goBack();
  await expect(button(page, 'Ask Quilmar')).toBeVisible();
  await expect(days).toHaveAccessibleName(/^Today/);
});

test('a chosen decade stays under the finger, however high the chart above it grows', async ({ page }) => {
  await page.goto('/profiles');
  await page.getByRole('button', { name: /^Jun\./ }).click();
  await page.getByRole('tab', { name: 'Fortune Years' }).click();
  const decades = page.getByRole('radiogroup', { name: 'Decade' }).getByRole('radio');
  const chart = page.getByRole('table').filter({ visible: true });
  await decades.nth(4).click();
  const [before, height] = [await decades.nth(5).boundingBox(), (await chart.boundingBox())?.height];
  await decades.nth(5).click();
  await expect.poll(async () => (await chart.boundingBox())?.height).not.toBe(height);
  expect((await decades.nth(5).boundingBox())?.y).toBe(before?.y);
});

test('what is pressed looks so', async ({ page }) => {
  await page.goto('/');
  await button(page, 'Bazi Chart').hover();
  await page.mouse.down();
  await expect(button(page, 'Bazi Chart')).toHaveCSS('opacity', '0.72');
});

test('a tap beside a list of places only puts it away', async ({ page }) => {
  await page.goto('/ai/home');
  await page.getByRole('combobox').pressSequentially('beij');
  const places = page.getByRole('option');
  await expect(places).toHaveText(/^Beijing/);
  const female = page.getByRole('radio', { name: 'Female' });
  const { x = 0, y = 0 } = (await female.boundingBox()) ?? {};
  await page.mouse.click(x + 5, y + 5);
  await expect(places).toHaveCount(0);
  await expect(female).not.toBeChecked();
  await female.click();
  await expect(female).toBeChecked();
});

test('a screen that another one has covered is just as it was', async ({ page }) => {
  await page.goto('/');
  const action = await button(page, 'Find Birth Time').elementHandle();
  await button(page, 'Bazi Chart').click();
  await expect(page.getByRole('heading', { name: 'Add Bazi Chart' })).toBeVisible();
  await page.goBack();
  await expect(button(page, 'Bazi Chart')).toBeVisible();
  expect(await action?.isVisible()).toBe(true);
});

test('the end of a list rests when the next page brings nothing', async ({ page }) => {
  let asked = 0;
  page.on('request', (request) => {
    if (request.postData()?.includes('"offset":10')) asked++;
  });
  await page.goto('/relationship');
  // One of the eleven matches can't be shown.
  await button(page, 'Load more').scrollIntoViewIfNeeded();
  await expect.poll(() => asked).toBe(1);
  await expect(button(page, 'Load more')).toBeVisible();
  await page.evaluate(async () => {
    for (let frame = 0; frame < 30; frame++) await new Promise(requestAnimationFrame);
  });
  expect(asked).toBe(1);
});
