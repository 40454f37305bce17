import { readFile } from 'node:fs/promises';
import type { Page, Route } from '@playwright/test';
import { button, expect, expectNotice, signInAsMei, test, watchForErrors } from './app';

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
/** Tabs that were open before are still there, hidden. */
const text = (page: Page, content: string | RegExp) => page.getByText(content).filter({ visible: true });
const person = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name}\\.`) });
const expectReportOf = (page: Page, name: string) =>
  expect(page.getByRole('heading', { name: `${name}'s Report`, exact: true })).toBeVisible();

test('a person is made of a sentence, read, corrected, left and found again, and taken along on paper', async ({
  page,
  backend,
}) => {
  const errors = watchForErrors(page);
  // Without one of its fonts the picture would still be a picture.
  page.on('response', (response) => {
    if (response.url().endsWith('.woff2') && !response.ok()) errors.push(`Missing: ${response.url()}`);
  });
  await signInAsMei(page, backend);
  await page.goto('/profiles');
  await choose(page, 'Add Bazi Chart');
  await describeLan(page);
  // The second tap must not make a second person.
  await button(page, 'Start Exploring').dblclick();
  await expectReportOf(page, 'Lan');
  await expect(text(page, /^Solar: 1995-03-03 10:30/)).toBeVisible();
  // The hour of the monkey comes in the afternoon.
  await expect(text(page, '申 (Shen)')).toHaveCount(0);

  await tab(page, 'Personality').click();
  await button(page, 'Generate Report').dblclick();
  // The next tab has such a button too, and comes a moment after the tap on its name.
  await expect(text(page, /^AI is carefully analyzing/)).toBeVisible();
  await tab(page, 'Deep Analyze').click();
  await button(page, 'Generate Report').dblclick();
  await expect(text(page, /^AI is carefully analyzing/)).toBeVisible();

  // While they are being written, her mother remembers that it was the afternoon.
  await tab(page, 'Basic').click();
  await button(page, 'Edit Profile').click();
  await page.getByRole('button', { name: /^Birth time/ }).click();
  await page.getByRole('slider', { name: 'Hour' }).focus();
  for (let hour = 10; hour < 15; hour++) await page.keyboard.press('ArrowDown');
  await expect(page.getByRole('slider', { name: 'Hour' })).toHaveAttribute('aria-valuetext', '15');
  await button(page, 'Confirm').click();
  await button(page, 'Save').dblclick();
  await expect(text(page, /^Solar: 1995-03-03 15:30/)).toBeVisible();
  await expect(text(page, '申 (Shen)').first()).toBeVisible();

  // Somebody else in the middle of it all. His reports are his own: he has none.
  await page.goBack();
  await page.goBack();
  await person(page, 'Jun').click();
  await expectReportOf(page, 'Jun');
  await tab(page, 'Personality').click();
  await expect(button(page, 'Generate Report')).toBeVisible();
  await page.goBack();

  await person(page, 'Lan').click();
  await expectReportOf(page, 'Lan');
  await tab(page, 'Deep Analyze').click();
  await expect(page.getByRole('tab', { name: 'Wealth' })).toBeVisible();
  await tab(page, 'Wealth').click();
  // The last of them to be finished. The one that was open before it may be seen for a moment longer.
  await expect(page.getByRole('heading', { name: 'What Money Is in Your Chart' })).toBeVisible();

  await choose(page, 'Download');
  const download = page.getByRole('link', { name: 'click to download' });
  // In one piece, as the ground behind it.
  expect(await download.evaluate((link) => link.getClientRects().length)).toBe(1);
  const paper = await downloaded(page, () => download.click());
  expect(paper.name).toBe('Lan_report.pdf');
  expect(paper.content.subarray(0, 5).toString()).toBe('%PDF-');
  await button(page, 'Cancel').click();

  await tab(page, 'Basic').click();
  const picture = await downloaded(page, () => choose(page, 'Share Bazi'));
  expect(picture.name).toMatch(/\.png$/);
  expect(picture.content.subarray(1, 4).toString()).toBe('PNG');

  expect(errors).toEqual([]);
});

test('an answer that comes late changes nothing about the person who is shown by then', async ({
  page,
  backend,
}) => {
  const errors = watchForErrors(page);
  await signInAsMei(page, backend);
  await page.goto('/profiles');

  // Her chart is still on its way when the next one is opened.
  const chart = await holdAnswers(page, 'GET', /\/rest\/profiles\/[^/]+$/);
  await person(page, '外婆').click();
  await chart.isAsked;
  await button(page, 'Back').click();
  await person(page, 'Jun').click();
  await expectReportOf(page, 'Jun');
  await chart.letThrough();
  await expect(text(page, /^Solar: 1994-02-04/)).toBeVisible();
  await button(page, 'Back').click();

  const saving = await holdAnswers(page, 'PATCH', /\/rest\/profiles\//);
  await person(page, 'Mei').click();
  await button(page, 'Edit Profile').click();
  await page.getByRole('switch').first().click();
  await button(page, 'Save').click();
  await saving.isAsked;
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click();
  await button(page, 'Back').click();
  await person(page, 'Jun').click();
  await expect(text(page, /^Solar: 1994-02-04/)).toBeVisible();
  await saving.letThrough();
  await expectToStay(page, 'Jun');
  await button(page, 'Back').click();

  const deleting = await holdAnswers(page, 'POST', /\/rest\/profiles\/delete$/);
  await person(page, '小龙').click();
  await choose(page, 'Delete report');
  await button(page, 'Confirm').click();
  await deleting.isAsked;
  await button(page, 'Back').click();
  await person(page, 'Jun').click();
  await expect(text(page, /^Solar: 1994-02-04/)).toBeVisible();
  await deleting.letThrough();
  await expectToStay(page, 'Jun');
  await button(page, 'Back').click();
  await expect(person(page, '小龙')).toHaveCount(0);

  const creating = await holdAnswers(page, 'POST', /\/rest\/profiles$/);
  await choose(page, 'Add Bazi Chart');
  await describeLan(page);
  await button(page, 'Start Exploring').click();
  await creating.isAsked;
  await button(page, 'Back').click();
  await person(page, 'Jun').click();
  await expect(text(page, /^Solar: 1994-02-04/)).toBeVisible();
  await creating.letThrough();
  await expectToStay(page, 'Jun');
  await button(page, 'Back').click();
  await expect(person(page, 'Lan')).toBeVisible();
  expect(errors).toEqual([]);
});

test('what was refused or lost is told, and done when it is asked for again', async ({ page, backend }) => {
  const errors = watchForErrors(page);
  const fail = (path: string, how: object) => backend.post('/test/faults', { path, times: 1, ...how });
  const token = await signInAsMei(page, backend);
  await page.goto('/profiles');
  await choose(page, 'Add Bazi Chart');
  await describeLan(page);
  await fail('/rest/profiles', { status: 503 });
  await button(page, 'Start Exploring').click();
  await expectFailureTold(page);
  // What was entered is still there.
  await button(page, 'Start Exploring').click();
  await expectReportOf(page, 'Lan');
  await expect(text(page, /^Solar: 1995-03-03/)).toBeVisible();

  // A reload in the middle comes back to her.
  await page.reload();
  await expectReportOf(page, 'Lan');
  await expect(text(page, /^Solar: 1995-03-03/)).toBeVisible();

  await tab(page, 'Personality').click();
  // It is begun, and the word of it is lost: there is nothing to ask for again.
  const loseAnswer = async (route: Route) => {
    await route.fetch();
    await route.abort();
  };
  await page.route('**/create-free-personality-report', loseAnswer, { times: 1 });
  await button(page, 'Generate Report').click();
  await expect(text(page, /^(AI is carefully analyzing|Content generated by AI)/).first()).toBeVisible();
  await page.reload();
  await tab(page, 'Personality').click();
  await expect(page.getByRole('heading', { name: 'The Character That Is You' })).toBeVisible();

  await page.goto('/profiles');
  await expect(person(page, 'Lan')).toHaveCount(1);
  // Of his report only a failure is left. The call for the list, which may still be under way, isn't meant to fail.
  const { results } = await backend.post('/rest/profiles/search', {}, token);
  const { id } = results.find(({ nickname }: { nickname: string }) => nickname === '小龙');
  await fail(`/rest/profiles/${id}`, { code: 500 });
  await person(page, '小龙').click();
  await button(page, 'Retry').click();
  await expect(text(page, /^Solar: 1986-07-20/)).toBeVisible();
  await tab(page, 'Personality').click();
  await fail('/rest/reports/fix', { data: { result: false } });
  await button(page, 'Retry').click();
  await expectFailureTold(page);
  await button(page, 'Retry').click();
  await expect(text(page, /^AI is carefully analyzing/)).toBeVisible();
  expect(errors).toEqual([]);
});

async function describeLan(page: Page) {
  await page.getByRole('textbox', { name: /^Please paste/ }).fill('Lan, female, 3 March 1995, 10:30, Hanoi');
  await button(page, 'AI Parse').click();
  await expect(page.getByRole('combobox')).toHaveValue('Hanoi');
}

/** Being led elsewhere would take a moment. */
async function expectToStay(page: Page, name: string) {
  await page.waitForTimeout(1000);
  await expectReportOf(page, name);
  await expect(page.getByRole('tab', { name: 'Basic' })).toBeVisible();
}

/** The first call of its kind does its work, and its answer waits until it is let through. */
async function holdAnswers(page: Page, method: string, path: RegExp) {
  let letThrough = () => {};
  const isLetThrough = new Promise<void>((resolve) => (letThrough = resolve));
  let hasAsked = () => {};
  const isAsked = new Promise<void>((resolve) => (hasAsked = resolve));
  let hasArrived = () => {};
  const isThere = new Promise<void>((resolve) => (hasArrived = resolve));
  let isFirst = true;
  await page.route(path, async (route) => {
    if (!isFirst || route.request().method() !== method) return route.fallback();
    isFirst = false;
    const response = await route.fetch();
    hasAsked();
    await isLetThrough;
    await route.fulfill({ response });
    hasArrived();
  });
  return {
    isAsked,
    letThrough: () => {
      letThrough();
      return isThere;
    },
  };
}

/** While the message is there, a button that has just been pressed may still be locked. */
async function expectFailureTold(page: Page) {
  await expectNotice(page, 'System error');
  await expect(page.getByText(/^System error/)).toHaveCount(0);
}

async function choose(page: Page, entry: string) {
  await button(page, 'More').click();
  await page.getByRole('menuitem', { name: entry, exact: true }).click();
}

async function downloaded(page: Page, ask: () => Promise<unknown>) {
  const [download] = await Promise.all([page.waitForEvent('download', { timeout: 0 }), ask()]);
  return { name: download.suggestedFilename(), content: await readFile(await download.path()) };
}
