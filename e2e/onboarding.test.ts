/*
 * Walks a guest through the questions, from the birth date to the name, and on to the chart and
 * the sign-in. History steps, a reload and small windows are tried on the way. Each step first
 * waits for the heading of its scene through expectScene, so that a click can't land on the scene
 * before. The date wheels are sliders that the tests turn with the arrow keys.
 */
import type { Page } from '@playwright/test';
import { button, expect, test, typePasswordOfMei, watchForErrors } from './app';

const wheel = (page: Page, name: string) => page.getByRole('slider', { name, exact: true });
/**
 * The exact option is ignored for a regular expression, so /Know yourself/ may match a part of a
 * heading while a string must match the whole.
 */
const expectScene = (page: Page, title: string | RegExp) =>
  expect(page.getByRole('heading', { name: title, exact: true })).toBeVisible();

test('a guest answers, looks back, loads the page anew, and takes a chart to the sign-in', async ({
  page,
}) => {
  // Begun before the first page opens, so that errors of the first load count too. The same array
  // is compared at the very end.
  const errors = watchForErrors(page);
  await page.goto('/onboarding');
  await page.getByRole('radio', { name: 'Lunar' }).click();
  // The year goes first: the leap month is on the month wheel only in a year that has one. One
  // step must lead to 2001, as the summary confirms.
  await wheel(page, 'Year').focus();
  await page.keyboard.press('ArrowDown');
  await wheel(page, 'Month').focus();
  // 2001 has a leap month after its fourth.
  await page.keyboard.press('ArrowUp');
  await expect(wheel(page, 'Month')).toHaveAttribute('aria-valuetext', 'Leap M4');
  await button(page, 'Next').click();

  await expectScene(page, 'Your birth time?');
  await expect(page.getByRole('heading', { name: 'Your birth time?' })).toBeFocused();
  await page.getByRole('checkbox', { name: 'Birth time unknown' }).click();
  // A second tap must not skip a question.
  await button(page, 'Next').dblclick();
  await expectScene(page, 'Your gender?');
  await page.getByRole('radio', { name: 'Female' }).click();
  await button(page, 'Next').click();

  await expectScene(page, 'Your birthplace?');
  await page.goBack();
  await expectScene(page, 'Your gender?');
  // Escape has to step back in the history, not open a new entry. Otherwise the goForward after it
  // would have nowhere to go.
  await page.keyboard.press('Escape');
  await expectScene(page, 'Your birth time?');
  await page.goForward();
  await expectScene(page, 'Your gender?');
  // The reload must keep the answers as well as the scene: the summary further down still expects
  // the lunar date, the unknown time and the gender chosen before it.
  await page.reload();
  await expectScene(page, 'Your gender?');
  await button(page, 'Next').click();

  await expectScene(page, 'Your birthplace?');
  await button(page, 'Next').click();
  await expectScene(page, 'Your name?');
  await page.getByRole('textbox', { name: 'Your name?' }).fill('Lan');
  await button(page, 'Next').click();
  await expectScene(page, 'All Set');
  await expect(page.getByText('Birth date: Lunar 2001 Leap M4 Day 15')).toBeVisible();
  await expect(page.getByText('Birth time: Birth time unknown')).toBeVisible();
  await expect(page.getByText('Gender: Female')).toBeVisible();
  await expect(page.getByText('Nickname: Lan')).toBeVisible();
  await button(page, 'Start Journey').click();

  await expectScene(page, 'Chart Ready');
  // 辛巳 甲午 庚子, on the day after 芒种.
  for (const character of ['辛', '甲', '庚', '子']) {
    // Exact, so that a character within a longer text doesn't count. The check is strict too: two
    // elements with the same character would fail it.
    await expect(page.getByText(character, { exact: true })).toBeVisible();
  }
  await button(page, 'Sign in for full reading').click();
  await page.waitForURL('**/login');
  await page.goBack();
  await expectScene(page, 'Chart Ready');
  expect(errors).toEqual([]);
});

test('from the home screen and back to it', async ({ page }) => {
  await page.goto('/');
  await button(page, 'Start').click();
  await expectScene(page, 'Your birth date?');
  await button(page, 'Back').click();
  // Compares the path alone, so a query behind it would not matter.
  await page.waitForURL((url) => url.pathname === '/');
  await expectScene(page, /Know yourself/);
  await button(page, 'Start').click();
  await expectScene(page, 'Your birth date?');
});

test('on a low window both ways on are there at once', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 600 });
  await page.goto('/');
  await expect(button(page, 'Start')).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('link', { name: 'I have an account' })).toBeInViewport({ ratio: 1 });
});

test('after the sign-in the way back leads past the questions', async ({ page, backend }) => {
  await page.goto('/');
  await button(page, 'Start').click();
  // In the order of the scenes. Next is pressed without an answer, so every question must let its
  // preset value pass, and the name may stay untouched.
  for (const question of ['birth date', 'birth time', 'gender', 'birthplace', 'name']) {
    await expectScene(page, `Your ${question}?`);
    await button(page, 'Next').click();
  }
  await button(page, 'Start Journey').click();
  await button(page, 'Sign in for full reading').click();
  await typePasswordOfMei(page, backend);

  // The step back must start from the dashboard, so the test waits for this address first.
  await page.waitForURL('**/dashboard?from=onboarding');
  await expect(button(page, 'Heavenly Stems (天干)')).toBeVisible();
  await page.goBack();
  // The sign-in and the questions have nothing to offer any more.
  await page.waitForURL('/');
  await expect(page.getByText(/^Hello!/)).toBeVisible();
});

test('on a narrow phone the wheels show every label whole, in the size it was given', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 640 });
  await page.goto('/onboarding');
  await page.getByRole('radio', { name: 'Lunar' }).click();
  await wheel(page, 'Year').focus();
  await page.keyboard.press('ArrowDown');
  await wheel(page, 'Month').focus();
  await page.keyboard.press('ArrowUp');
  // Gives the font size in pixels, or words that no expected number matches when the text is wider
  // than its box. Exact, because 'M4' would also find 'Leap M4'.
  const size = (label: string) =>
    page.getByText(label, { exact: true }).evaluate((text) => {
      const isWhole = text.scrollWidth <= text.clientWidth;
      return isWhole ? parseFloat(getComputedStyle(text).fontSize) : 'cut off';
    });
  // The longest label shrinks, and only while it stands large in the middle.
  await expect.poll(() => size('2001')).toBe(22);
  await expect.poll(() => size('Leap M4')).toBeLessThan(22);
  // One step up brings M4 to the middle and moves Leap M4 aside, so the two sizes change places.
  // Polling gives the wheel time to settle.
  await page.keyboard.press('ArrowUp');
  await expect.poll(() => size('Leap M4')).toBe(16);
  await expect.poll(() => size('M4')).toBe(22);
});
