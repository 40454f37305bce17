// From a tap to the finished screen, against the emptiest screen of the app: in Chromium with a processor slowed four
// times, and with everything that the screen has loaded before at hand.
import path from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { Backend, serveBuiltApp, signInAsMei } from '../e2e/app';
import { serveLocally } from '../src/testing/serveLocally';
import { exported } from './exported';
import type { Measurement } from './measurement';

interface Screen {
  /** As the root navigator calls it. */
  route: string;
  params?: Record<string, string>;
  /** The screen is finished when so many more elements of this kind are there. */
  shows: { selector: string; count: number };
}

/** One line for each screen. */
const screens: Record<string, Screen> = {
  // All sections down to the banners, and the drawer beside them.
  'the home screen': {
    route: '(home)',
    shows: { selector: '[role="button"]', count: 35 },
  },
  // The whole page of today. Those of the days around it come later.
  'the daily guidance': {
    route: 'home/dailyGuidance',
    shows: { selector: '[role="heading"]', count: 6 },
  },
  'the list of 500 profiles': {
    route: 'me/settings/profilesHistory',
    shows: { selector: '[role="button"][aria-label*="Birth time"]', count: 9 },
  },
  // Up to the table of the pillars, which reaches beyond the screen.
  'the chart of a profile': {
    route: 'ai/reports/dashboard',
    shows: { selector: '[role="button"]', count: 55 },
  },
  'the luck of a profile': {
    route: 'ai/reports/dashboard',
    params: { tab: 'fortuneYears' },
    shows: { selector: '[role="button"]', count: 95 },
  },
};

/** The account settings: three rows. */
const emptiest: Screen = { route: 'me/settings/other', shows: { selector: '[role="button"]', count: 4 } };

export const measurements: Measurement[] = Object.entries(screens).map(([name, screen]) => ({
  name: `screens: ${name}`,
  unit: 'milliseconds',
  run: () => open(screen),
  yardstick: () => open(emptiest),
  limit: 3,
}));

const PEOPLE = 500;

let home: Promise<Page> | undefined;
const toClose: (() => Promise<unknown>)[] = [];

export const end = () => Promise.all(toClose.map((close) => close()));

/** Answers with the milliseconds from the tap to the first frame of the finished screen. Then it goes back home. */
async function open(screen: Screen): Promise<number> {
  const page = await (home ??= openHome());
  await page.evaluate(layLink, screen);
  await page.mouse.click(5, 5);
  return page.evaluate(() => (window as unknown as LinkedWindow).arrival);
}

async function openHome(): Promise<Page> {
  exported(path.join(__dirname, '..'), 'web', 'dist/web');
  const backend = new Backend();
  await backend.start();
  await backend.seed();
  const app = await serveLocally((request) => serveBuiltApp(request, backend.address));

  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH ?? '/usr/bin/chromium' });
  toClose.push(() => browser.close(), app.close, backend.stop);
  const page = await browser.newPage({ baseURL: app.address, viewport: { width: 390, height: 844 } });
  // A helper of the script compiler, which what is run in the page asks for.
  await page.addInitScript({ content: 'globalThis.__name = (named) => named' });
  const token = await signInAsMei(page, backend);
  for (let number = 1; number < PEOPLE; number++) {
    const solarTime = { year: 1950 + (number % 70), month: 3, day: 5 };
    await backend.post('/rest/profiles', { nickname: `Lan ${number}`, gender: 0, solarTime }, token);
  }
  await page.goto('/');
  // The dashboard shows the profile that was opened last.
  const menu = page.getByRole('button', { name: 'Open menu' });
  await menu.click();
  await page.getByRole('button', { name: 'Mei', exact: true }).click();
  await page.getByRole('button', { name: 'Edit Profile' }).waitFor();
  await page.goBack();
  await menu.waitFor();
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  // The first visit to each screen fetches its code and its data.
  home = Promise.resolve(page);
  for (const screen of [emptiest, ...Object.values(screens)]) await open(screen);
  return page;
}

interface LinkedWindow {
  arrival: Promise<number>;
}
interface Navigation {
  push(route: string, params?: Record<string, string>): void;
  pop(): void;
  getState(): { routeNames: string[] };
}
interface Drawn {
  memoizedProps?: { navigation?: Partial<Navigation> };
  child?: Drawn;
  sibling?: Drawn;
}

/** In the page: a button in its corner that leads to the screen, by the way that the app's own buttons take. */
function layLink({ route, params, shows }: Screen) {
  const root = document.getElementById('root') as unknown as Record<string, Drawn>;
  const key = Object.keys(root).find((name) => name.startsWith('__reactContainer')) ?? '';
  const queue = [(root[key] as unknown as { stateNode: { current: Drawn } }).stateNode.current];
  let navigation: Navigation | undefined;
  for (const drawn of queue) {
    const found = drawn.memoizedProps?.navigation;
    if (found?.push && found.getState?.().routeNames.includes(route)) {
      navigation = found as Navigation;
      break;
    }
    for (let child = drawn.child; child; child = child.sibling) queue.push(child);
  }
  if (!navigation) throw new Error(`No navigator knows ${route}.`);
  const { push, pop } = navigation;
  const wanted = document.querySelectorAll(shows.selector).length + shows.count;

  const link = document.createElement('button');
  link.style.cssText = 'position: fixed; inset: 0 auto auto 0; width: 10px; height: 10px; z-index: 9999';
  document.body.append(link);
  (window as unknown as LinkedWindow).arrival = new Promise((arrive) => {
    link.onclick = ({ timeStamp }) => {
      push(route, params);
      requestAnimationFrame(function look() {
        if (document.querySelectorAll(shows.selector).length < wanted) return requestAnimationFrame(look);
        return requestAnimationFrame(() => {
          const milliseconds = performance.now() - timeStamp;
          link.remove();
          pop();
          // The next tap must find a page at rest.
          setTimeout(() => arrive(milliseconds), 500);
        });
      });
    };
  });
}
