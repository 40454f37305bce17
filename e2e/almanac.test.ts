import type { Locator, Page } from '@playwright/test';
import { button, expect, signInAsMei, test, watchForErrors } from './app';

test.use({ locale: 'zh-TW' });

test('months turn under the finger, a date is chosen on wheels, and each region has its own holidays', async ({
  page,
  backend,
}) => {
  const errors = watchForErrors(page);
  await signInAsMei(page, backend);
  await page.goto('/home/almanac');
  await button(page, '切換到月曆模式').click();

  await page.getByRole('button', { name: /^選擇日期/ }).click();
  const [year, month] = [page.getByRole('slider', { name: '年' }), page.getByRole('slider', { name: '月' })];
  await year.press('Tab');
  await expect(month).toBeFocused();
  await turnTo(year, '2027年');
  await turnTo(month, '1月');
  await turnTo(page.getByRole('slider', { name: '日' }), '31日');
  await button(page, '確定').click();
  await expect(day(page, '2027-01-31')).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await swipeLeft(page);
  await expect(day(page, '2027-02-28')).toHaveAttribute('aria-pressed', 'true');

  // Taiwan has announced four days off from the fourth on. In Hong Kong that is an ordinary day.
  await expect(day(page, '2027-02-04')).toHaveAccessibleName('2027-02-04, 農曆新年');
  await button(page, '選擇節假日地區, 台灣').click();
  await page.getByRole('radio', { name: '香港' }).click();
  await expect(day(page, '2027-02-04')).toHaveAccessibleName('2027-02-04, 立春');
  await expect(day(page, '2027-02-06')).toHaveAccessibleName('2027-02-06, 農曆新年');

  await page.reload();
  await expect(button(page, '選擇節假日地區, 香港')).toBeVisible();
  expect(errors).toEqual([]);
});

const day = (page: Page, date: string) => page.getByRole('button', { name: new RegExp(`^${date}, `) });

/** With the keys, a row at a time, from wherever today has put it. */
async function turnTo(wheel: Locator, wanted: string) {
  const shown = (await wheel.getAttribute('aria-valuetext')) ?? '';
  const rows = Number.parseInt(wanted) - Number.parseInt(shown);
  for (let step = 0; step < Math.abs(rows); step++) await wheel.press(rows > 0 ? 'ArrowDown' : 'ArrowUp');
  await expect(wheel).toHaveAttribute('aria-valuetext', wanted);
}

async function swipeLeft(page: Page) {
  await page.mouse.move(300, 400);
  await page.mouse.down();
  await page.mouse.move(100, 400, { steps: 10 });
  await page.mouse.up();
}
