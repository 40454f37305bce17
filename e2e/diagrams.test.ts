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
