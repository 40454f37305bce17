import type { Locator } from '@playwright/test';
import { expect, middleOf, test } from './app';

test('wheels turn by the notch, under the mouse and under a finger, and keep the row that they rest on', async ({
  page,
  context,
}) => {
  await page.goto('/onboarding');
  const wheel = (name: string) => page.getByRole('slider', { name });
  const [year, month, day] = [wheel('Year'), wheel('Month'), wheel('Day')];
  await expectAtRest(year, '2000');
  await expectAtRest(month, 'May');
  await expectAtRest(day, '15');

  await year.hover();
  await page.mouse.wheel(0, 120);
  await expectAtRest(year, '2001');

  const [july, monthBand] = [await middleOf(rowOf(month, 'Jul')), await middleOf(month)];
  await page.mouse.move(july.x, july.y);
  await page.mouse.down();
  await page.mouse.move(monthBand.x, monthBand.y, { steps: 8 });
  // Held still at the end, it isn't flung.
  await page.waitForTimeout(150);
  await page.mouse.up();
  await expectAtRest(month, 'Jul');

  const finger = await context.newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints });
  const [thirteenth, dayBand] = [await middleOf(rowOf(day, '13')), await middleOf(day)];
  await touch('touchStart', thirteenth);
  for (let share = 1 / 8; share <= 1; share += 1 / 8) {
    await touch('touchMove', { x: dayBand.x, y: thirteenth.y + (dayBand.y - thirteenth.y) * share });
    await page.waitForTimeout(16);
  }
  await page.waitForTimeout(150);
  await touch('touchEnd');
  await expectAtRest(day, '13');

  // What a wheel only shows is gone with the page; what it has chosen comes back.
  const kept = () => page.evaluate(() => Object.values(sessionStorage).join());
  await expect.poll(kept).toContain('"month":7,"day":13');
  await page.reload();
  await expectAtRest(year, '2001');
  await expectAtRest(month, 'Jul');
  await expectAtRest(day, '13');
});

test('a wheel reaches its row, however late the browser draws it', async ({ page }) => {
  await page.goto('/onboarding');
  const year = page.getByRole('slider', { name: 'Year' });
  await expectAtRest(year, '2000');
  await page.evaluate(() => {
    let now = performance.now();
    performance.now = () => now;
    window.requestAnimationFrame = (draw) => {
      const next = now + 40;
      return window.setTimeout(() => draw((now = Math.max(now, next))), 400);
    };
    window.cancelAnimationFrame = window.clearTimeout;
  });
  await year.press('ArrowDown');
  await expectAtRest(year, '2001');
});

const rowOf = (wheel: Locator, text: string) => wheel.getByText(text, { exact: true });

async function expectAtRest(wheel: Locator, text: string) {
  await expect(wheel).toHaveAttribute('aria-valuetext', text);
  const fromTheMiddle = async () => (await middleOf(rowOf(wheel, text))).y - (await middleOf(wheel)).y;
  await expect.poll(async () => Math.abs(await fromTheMiddle())).toBeLessThan(2);
}
