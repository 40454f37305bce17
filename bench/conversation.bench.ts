// What a step of a growing answer costs below a long past, against the same step below a short one: in Chromium with a
// processor slowed four times.
import path from 'node:path';
import { chromium, type CDPSession, type Page } from '@playwright/test';
import { Backend, serveBuiltApp } from '../e2e/app';
import { serveLocally } from '../src/testing/serveLocally';
import { exported } from './exported';
import type { Measurement } from './measurement';

export const measurements: Measurement[] = [
  {
    name: 'conversation: a step of an answer below 2,000 messages, against 20',
    unit: 'milliseconds',
    run: () => answerBelow(2000),
    yardstick: () => answerBelow(20),
    limit: 1.2,
  },
];

const MEASURED_MS = 1500;

let opened: Promise<{ page: Page; devTools: CDPSession }> | undefined;
const toClose: (() => Promise<unknown>)[] = [];

export const end = () => Promise.all(toClose.map((close) => close()));

/** Answers with the milliseconds that the page works for one step. */
async function answerBelow(rows: number): Promise<number> {
  const { page, devTools } = await (opened ??= openBrowser());
  await page.goto(`/conversation?rows=${rows}`);
  await page.getByText('Question 2', { exact: true }).waitFor();
  await page.getByLabel('Question').fill('What does my chart say?');
  await page.keyboard.press('Enter');
  await page.getByText('Your day master is').last().waitFor();

  const read = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics');
    const work = metrics.find(({ name }) => name === 'TaskDuration')?.value ?? NaN;
    return {
      work,
      drawn: await page.evaluate(() => (globalThis as unknown as Counting).drawnMessages.count),
    };
  };
  const before = await read();
  await page.waitForTimeout(MEASURED_MS);
  const after = await read();
  return (1000 * (after.work - before.work)) / (after.drawn - before.drawn);
}

interface Counting {
  drawnMessages: { count: number };
}

async function openBrowser() {
  exported(path.join(__dirname, '..'), 'web', 'dist/web');
  const backend = new Backend();
  await backend.start();
  const app = await serveLocally((request) => serveBuiltApp(request, backend.address));
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH ?? '/usr/bin/chromium' });
  toClose.push(() => browser.close(), app.close, backend.stop);
  const page = await browser.newPage({ baseURL: app.address, viewport: { width: 390, height: 844 } });
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable');
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  return { page, devTools };
}
