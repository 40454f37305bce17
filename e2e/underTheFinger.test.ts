// What people are about to touch, or have chosen, stays as it is.
import type { Locator, Page } from '@playwright/test';
import { button, expect, middleOf, signInAsMei, test } from './app';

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
  const { x, y } = await middleOf(female);
  await page.mouse.click(x, y);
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

for (const [pointer, address] of Object.entries({ mouse: '/', finger: '/home/chat' })) {
  test(`a double press by ${pointer} on a conversation at ${address} deletes nothing in it`, async ({
    page,
  }) => {
    await page.goto(address);
    const conversation = page.getByRole('button', { name: /^Reading of Jun/ });
    const deletion = button(page, 'Delete');
    await conversation.click();
    const { x, y } = await centreOf(deletion.last());
    await page.goBack();
    const place = { x, y: (await centreOf(conversation)).y };
    // The end of the conversation comes to lie where its row is.
    await page.setViewportSize({ width: 390, height: Math.round(844 - y + place.y) });

    const press = await reportPresses(page, pointer, place);
    await press({ at: 0 });
    await centreOf(deletion.last());
    await press({ at: 200, clickCount: 2 });
    // A mouse tells that this one still belongs to them.
    if (pointer === 'mouse') await press({ at: 600, clickCount: 3 });
    const message = page.getByRole('heading', { name: 'Xin metal: a jewel' });
    await expect(message).toBeVisible();
    await press({ at: 1400 });
    await expect(message).toHaveCount(0);
  });
}

test('the menu of a long press stays when the finger is lifted', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: /^Reading of Jun/ }).click();
  const place = await centreOf(button(page, 'Delete').last());
  const press = await reportPresses(page, 'finger', { x: place.x, y: place.y - 50 });
  await press({ at: 0, until: () => expect(page.getByRole('menu')).toBeVisible() });
  await page.getByRole('menu').getByRole('button', { name: 'Copy' }).click();
  await expect(page.getByRole('menu')).toHaveCount(0);
});

async function centreOf(control: Locator) {
  // Waits until it has come to rest.
  await control.scrollIntoViewIfNeeded();
  return middleOf(control);
}

/** As the system does, with the time of each: on a busy machine they would come too late to belong together. */
async function reportPresses(page: Page, pointer: string, place: { x: number; y: number }) {
  const input = await page.context().newCDPSession(page);
  const start = Date.now() / 1000;
  return async ({ at = 0, clickCount = 1, until = async () => {} }) => {
    const timestamp = start + at / 1000;
    if (pointer === 'mouse') {
      const press = { ...place, button: 'left', clickCount, timestamp } as const;
      await input.send('Input.dispatchMouseEvent', { type: 'mousePressed', ...press });
      await input.send('Input.dispatchMouseEvent', { type: 'mouseReleased', ...press });
    } else {
      await input.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [place], timestamp });
      await until();
      await input.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
    }
  };
}
