import { expect, signInAsMei, test } from './app';

test('the names of elements stay inside their seals', async ({ page, backend }) => {
  await signInAsMei(page, backend);
  await page.goto('/home/dailyGuidance');
  const names = page.locator('svg[viewBox="0 0 64 64"] + *');
  await expect(names.first()).toBeVisible();
  /** Between the words and the edge of the seal, where its ring is drawn. */
  const leastRoom = () =>
    names.evaluateAll((texts) =>
      Math.min(
        ...texts.map((text) => {
          const words = document.createRange();
          words.selectNodeContents(text);
          const seal = text.parentElement!.getBoundingClientRect();
          return words.getBoundingClientRect().left - seal.left;
        }),
      ),
    );
  await expect.poll(leastRoom).toBeGreaterThan(5);
});
