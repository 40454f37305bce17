// People who read in a conversation are left where they are, whatever comes in above or below.
import type { Page } from '@playwright/test';
import { askAgent, button, expect, says, signInAsMei, test } from './app';

test('an answer grows and older messages come in, and what is being read stays', async ({ page }) => {
  await page.goto('/conversation?rows=40');
  await ask(page, 'What does my chart say?');
  const asked = page.getByText('What does my chart say?');
  // The question has the screen to itself, and its answer grows below it.
  await expect(page.getByText('Three things to keep in mind').last()).toBeInViewport();
  await expect(asked).toBeInViewport();

  const list = page.getByRole('log');
  await list.hover();
  await page.mouse.wheel(0, -300);
  // The wheel call returns before the scrolling is done. Measuring waits until the question has
  // moved down past 300.
  await expect.poll(() => topOf(page, 'What does my chart say?')).toBeGreaterThan(300);
  const place = await topOf(page, 'What does my chart say?');
  // Later parts of the answer may well stand below the view, so they need only be attached. Once
  // they are there the answer has grown, and the question may have moved by less than 8 pixels.
  await expect(page.getByText('A tree does not hurry').last()).toBeAttached();
  await expect(page.getByText('Which of the three').last()).toBeAttached();
  expect(Math.abs((await topOf(page, 'What does my chart say?')) - place)).toBeLessThan(8);

  // Up to the oldest message, which makes the list fetch more.
  const oldest = page.getByText('Question 40', { exact: true });
  // How many turns it takes depends on the heights of the messages, so the loop scrolls and looks
  // until the oldest one shows. The short timeout keeps a failed look from holding up the next
  // turn.
  await expect(async () => {
    await page.mouse.wheel(0, -900);
    await expect(oldest).toBeInViewport({ timeout: 200 });
  }).toPass();
  await expect(page.getByText('142 messages')).toBeVisible();
  // Checked again after the count has appeared: messages put in above must not push this one out
  // of view.
  await expect(oldest).toBeInViewport();

  await expect(page.getByRole('button', { name: 'And my work?' })).toBeAttached();
  // Asked from far up in the list, where the question would otherwise be added out of sight.
  await ask(page, 'And briefly?');
  await expect(page.getByText('And briefly?')).toBeInViewport();
});

test('the phone is turned, and the same lines are read on', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 500 });
  await page.goto('/conversation?rows=40');
  // A cell of a table: from now on answers have their final height.
  await expect(page.getByText('ideas that come at night', { exact: true }).last()).toBeAttached();
  // Of an answer that fills the view. All that stands above takes fewer lines on a wide screen.
  const line = page.locator('[id="message:id_message_15"]').getByText('A tree does not hurry');
  await page.getByRole('log').hover();
  // Small steps with a look after each, so that the line isn't passed unseen. Nine tenths of it
  // must show before the phone is turned.
  await expect(async () => {
    await page.mouse.wheel(0, -100);
    await expect(line).toBeInViewport({ ratio: 0.9, timeout: 200 });
  }).toPass();
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(line).toBeInViewport();
  // Turned back as well: the text above first takes fewer lines and then more again, and the place
  // must hold both ways.
  await page.setViewportSize({ width: 390, height: 500 });
  await expect(line).toBeInViewport();
});

test('the end of an answer stays in view, whether it is the first, the next, or one to a question sent again', async ({
  page,
  backend,
}) => {
  await signInAsMei(page, backend);
  await page.goto('/home/dailyGuidance');
  const answer = async (name: string, begin: () => Promise<void>) => {
    // Twenty paragraphs, 'Daily 0' to 'Daily 19' for the first call. Each call has a name of its
    // own, so lines of an earlier answer can't match.
    const text = Array.from({ length: 20 }, (_, line) => `${name} ${line}`).join('\n\n');
    // The reply is laid ready before begin, which sets off the request for it.
    await backend.post('/test/replies', says(text, 'the end'));
    await begin();
    await expect(page.getByText(`${name} 19`)).toBeInViewport();
    // Listens before the click, since a quick response could otherwise be missed. With the stop
    // answered and Send back, the next question can follow.
    const stopped = page.waitForResponse(/\/stop$/);
    await button(page, 'Stop the reply').click();
    await stopped;
    await expect(button(page, 'Send')).toBeVisible();
  };

  await answer('Daily', () => button(page, 'Ask Quilmar').click());
  await answer('Next', () => askAgent(page, 'And then?'));
  await button(page, 'New conversation').click();
  // Fails once only, so the first try ends at the Retry button and the second gets through to the
  // reply that answer lays ready.
  await backend.post('/test/stream-faults', { fault: 'http', times: 1 });
  await askAgent(page, 'What is my element?');
  await answer('Again', () => page.getByRole('button', { name: /Retry/ }).click());
});

test('nothing moves while a message is being deleted', async ({ page, backend }) => {
  await signInAsMei(page, backend);
  await page.goto('/');
  await button(page, 'Ask').last().click();
  await backend.post('/test/replies', says('You are water.'));
  await askAgent(page, 'What is my element?');
  await expect(button(page, 'Delete')).toHaveCount(2);
  const place = await topOf(page, 'You are water.');
  // Set only now, so that the question and its answer above are not touched by it.
  await backend.post('/test/faults', { path: '/rest/agents/*', silent: true });
  await button(page, 'Delete').last().click();
  await expect(button(page, 'Delete')).toHaveCount(0);
  expect(await topOf(page, 'You are water.')).toBe(place);
});

async function ask(page: Page, question: string) {
  await page.getByLabel('Question').fill(question);
  await page.getByLabel('Question').press('Enter');
}

/**
 * Distance from the top of the viewport. An element that isn't visible has no box, and NaN is
 * never greater than 300, so the poll above goes on waiting.
 */
const topOf = async (page: Page, text: string) => (await page.getByText(text).boundingBox())?.y ?? NaN;
