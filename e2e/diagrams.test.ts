import { expect, test } from './app';

test('a long flowchart is as wide as its text, however high it becomes', async ({ page }) => {
  const steps = Array.from({ length: 20 }, (_, step) => `S${step}[Step ${step}] --> S${step + 1}`);
  await page.goto('/texts');
  await page
    .getByRole('textbox', { name: 'Text' })
    .fill(`\`\`\`mermaid\nflowchart TD\n${steps.join('\n')}\n\`\`\``);
  const frame = page.getByTestId('drawn').locator('iframe');
  const drawing = frame.contentFrame().locator('#mmd svg');
  await expect(drawing).toBeVisible();
  const { width = 0, height = 0 } = (await drawing.boundingBox()) ?? {};
  expect(width).toBeGreaterThan(320);
  expect(height).toBeGreaterThan(2000);
  await expect.poll(async () => (await frame.boundingBox())?.height).toBeGreaterThan(height);
});

test('the slices of a pie stand out from their ground', async ({ page }) => {
  await page.goto('/texts');
  await page
    .getByRole('textbox', { name: 'Text' })
    .fill('```mermaid\npie\n"Wood" : 3\n"Fire" : 2\n"Metal" : 1\n```');
  const drawn = page.getByTestId('drawn').locator('iframe').contentFrame();
  await expect(drawn.locator('.pieCircle')).toHaveCount(3);
  const differences = await drawn.locator('.pieCircle').evaluateAll((slices) => {
    const parts = (colour: string) => colour.match(/\d+/g)?.map(Number) ?? [];
    const ground = parts(getComputedStyle(document.body).backgroundColor);
    return slices.map((slice) => {
      const fill = parts(getComputedStyle(slice).fill);
      return Math.max(...ground.map((part, index) => Math.abs(part - (fill[index] ?? part))));
    });
  });
  expect(Math.min(...differences)).toBeGreaterThan(40);
});
