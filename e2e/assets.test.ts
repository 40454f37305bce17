import { button, expect, signInAsMei, test, tickAll, watchForErrors } from './app';

test('what agents have made is found from the drawer, made again, searched among hundreds and deleted', async ({
  page,
  backend,
}) => {
  const errors = watchForErrors(page);
  const token = await signInAsMei(page, backend);
  await backend.post('/test/assets', { count: 500 }, token);
  const card = (name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) });
  const kind = (name: string) => page.getByRole('radio', { name, exact: true });

  await page.goto('/');
  await button(page, 'Open menu').click();
  await button(page, 'My Content').click();
  await expect(page.getByText('521 items')).toBeVisible();

  // Made again while its sheet is open, which then goes by itself.
  await card('Good days for moving house, Generation failed').click();
  await button(page, 'Retry').click();
  await expect(page.getByRole('heading', { name: 'Regenerating' })).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(card('Good days for moving house')).toHaveCount(2);

  // The answer for the first kind comes after that for the second.
  let letGo = () => {};
  const isWanted = new Promise<void>((resolve) => (letGo = resolve));
  await page.route('**/assets/search', async (route) => {
    if (route.request().postData()?.includes('RELATION_MATCH')) await isWanted;
    await route.continue();
  });
  const late = page.waitForResponse((answer) => !!answer.request().postData()?.includes('RELATION_MATCH'));
  await kind('Matches').click();
  await kind('Pictures').click();
  await expect(page.getByText('521 items')).toBeHidden();
  await expect(card('Dawn in the east')).toBeVisible();
  letGo();
  await (await late).finished();
  await expect(card('Dawn in the east')).toBeVisible();
  await kind('All').click();

  // The sheet makes room for the question first.
  await card('No. 40, Generation failed').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await button(page, 'Confirm').click();
  await expect(page.getByText('520 items')).toBeVisible();

  await page.getByRole('textbox', { name: 'Profile name' }).pressSequentially('olivia');
  await expect(page.getByText('100 items')).toBeVisible();
  await card('No. 4$').scrollIntoViewIfNeeded();
  await button(page, 'Delete').click();
  await tickAll(page);
  await button(page, 'Delete').click();
  await button(page, 'Confirm').click();
  await expect(page.getByText('50 items')).toBeVisible();
  await expect(card('No. 4$')).toHaveCount(0);
  expect(errors).toEqual([]);
});

test('a picture fills the width of its viewer', async ({ page, backend }) => {
  await signInAsMei(page, backend);
  await page.goto('/home/asset');
  await page.getByRole('button', { name: /^Dawn in the east/ }).click();
  const picture = page.getByRole('dialog').locator('img').first();
  await expect.poll(async () => (await picture.boundingBox())?.width).toBeGreaterThan(340);
});
