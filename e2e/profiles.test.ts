/*
 * Takes an account with hundreds of profiles through search, two ways of deleting, a change of the
 * own profile and a reload without the backend. It is one long test whose steps build on each
 * other: the rows go from 11 to 10 to 1, and the text left in the search field matters later. The
 * profiles are posted straight to the backend with the token from signInAsMei.
 */
import { button, expect, signInAsMei, test, tickAll, watchForErrors } from './app';

test('among many profiles some are found, deleted and made the own one, and all outlive the network', async ({
  page,
  backend,
}) => {
  const errors = watchForErrors(page);
  const token = await signInAsMei(page, backend);
  for (let number = 1; number <= 300; number++) {
    // The years repeat after 70 profiles: number 295 leaves 15, which gives 1965.
    const solarTime = { year: 1950 + (number % 70), month: 3, day: 5 };
    await backend.post('/rest/profiles', { nickname: `Lan ${number}`, gender: 0, solarTime }, token);
  }
  const rows = page.getByRole('button', { name: /Birth time/ });
  // The full stop ends the nickname, so 'Lan 12' doesn't find 'Lan 120'.
  const row = (nickname: string) => page.getByRole('button', { name: new RegExp(`^${nickname}\\.`) });
  const search = page.getByRole('textbox', { name: 'Enter nickname to search' });

  await page.goto('/profiles');
  await expect(rows.first()).toHaveAccessibleName(/^Mei\. Female\. Me\./);
  // Case doesn't count. Lan 29 and Lan 290 to 299 match, which makes 11.
  await search.fill('lan 29');
  await expect(rows).toHaveCount(11);

  // A row is pulled aside, off its delete button.
  const place = await row('Lan 295').boundingBox();
  if (!place) throw new Error('The row is nowhere');
  await page.mouse.move(300, place.y + 36);
  await page.mouse.down();
  // In ten steps, so that the page sees a drag of 180 pixels to the left and not a single jump.
  await page.mouse.move(120, place.y + 36, { steps: 10 });
  await page.mouse.up();
  await button(page, 'Delete').click();
  // The second tap must not open the row behind the question.
  await button(page, 'Confirm').dblclick();
  await expect(rows).toHaveCount(10);
  await expect(row('Lan 295')).toHaveCount(0);

  await button(page, 'More').click();
  await page.getByRole('menuitem', { name: 'Batch delete' }).click();
  await tickAll(page);
  // Takes the tick off again: nine of the ten rows go, and Lan 290 stays.
  await page.getByRole('checkbox', { name: /^Lan 290/ }).click();
  await button(page, 'Delete').click();
  await button(page, 'Confirm').click();
  await expect(rows).toHaveCount(1);

  // Another profile becomes her own. The list behind is still searched for something else.
  await page.getByRole('tab', { name: 'Ideas' }).click();
  await button(page, 'Open menu').click();
  await button(page, 'Switch').click();
  await expect(page.getByRole('dialog')).toBeVisible();
  // The way back closes the dialog, and not the drawer under it.
  await page.keyboard.press('Escape');
  await button(page, 'Switch').click();
  await page.getByRole('dialog').getByRole('textbox').fill('Lan 12');
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /^Lan 12\./ })
    .click();
  await expect(button(page, 'Lan 12')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.keyboard.press('Escape');
  await page.getByRole('tab', { name: 'Profiles' }).click();
  await expect(row('Lan 290')).toBeVisible();
  await expect(rows).toHaveCount(1);
  await search.fill('');
  await expect(rows.first()).toHaveAccessibleName(/^Lan 12\. Female\. Me\./);

  await backend.stop();
  // A reload empties the memory of the page, so with the backend stopped the profiles must come
  // from what the device has kept.
  await page.reload();
  await expect(rows.first()).toHaveAccessibleName(/^Lan 12\. Female\. Me\./);
  await backend.start();
  expect(errors).toEqual([]);
});
