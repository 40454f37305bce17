// From a tap to the first screenful, and to the whole page where that is longer, against the emptiest screen of the app:
// in Chromium with a processor slowed four times, and with everything that the screen has loaded before at hand.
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
  /** A button there, which leads on to what is measured. */
  button?: string;
  /** The screen is finished when so many elements of this kind are to be seen. */
  shows: Shows;
  /** 3 if left out. */
  limit?: number;
  /**
   * Of a long page: when so many are there, seen or not, so is all of it. To paint the first screenful first must not make
   * the whole slower: none of the limits is higher than what the page took when it was painted at once.
   */
  whole?: { count: number; limit: number };
}

interface Shows {
  selector: string;
  count: number;
  /** Also counts what lies beyond the edges of the screen. */
  isWhole?: boolean;
}

/** One line for each screen. */
const screens: Record<string, Screen> = {
  'the home screen': {
    route: '(home)',
    shows: { selector: '[role="button"]', count: 14 },
    // All sections down to the banners, and the drawer beside them.
    whole: { count: 44, limit: 6.4 },
  },
  // The days around today come later.
  'the daily guidance': {
    route: 'home/dailyGuidance',
    shows: { selector: '[role="heading"]', count: 4 },
  },
  'the list of 500 profiles': {
    route: 'me/settings/profilesHistory',
    shows: { selector: '[aria-label*="Birth time"]', count: 9 },
  },
  'the chart of a profile': {
    route: 'ai/reports/dashboard',
    shows: { selector: '[role="button"]', count: 21 },
    whole: { count: 116, limit: 12 },
  },
  'the luck of a profile': {
    route: 'ai/reports/dashboard',
    params: { tab: 'fortuneYears' },
    shows: { selector: '[role="button"]', count: 46 },
    whole: { count: 102, limit: 9 },
  },
  'a conversation of 300 messages': {
    route: 'home/chat',
    button: 'Daily Chat',
    shows: { selector: '[aria-label="Copy"]', count: 4 },
    // It begins with ten messages above the last question, more than fit the screen.
    limit: 4,
    whole: { count: 20, limit: 11 },
  },
  'a day of the almanac': {
    route: 'home/almanac',
    shows: { selector: '[role="heading"]', count: 10 },
  },
  'a month of the almanac': {
    route: 'home/almanac',
    button: 'Switch to monthly view',
    shows: { selector: '[aria-pressed]', count: 42 },
  },
  'the list of 500 documents': {
    route: 'home/asset',
    shows: { selector: '[role="button"]', count: 19 },
  },
  'the list of matches': {
    route: 'relationship',
    shows: { selector: '[role="button"]', count: 14 },
    whole: { count: 41, limit: 6 },
  },
  'the report of a match': {
    route: 'relationship',
    button: 'View',
    shows: { selector: '[role="heading"]', count: 3 },
    whole: { count: 7, limit: 5 },
  },
  'the account of the user': {
    route: 'me/index',
    shows: { selector: '[role="button"]', count: 11 },
  },
};

/** The account settings: three rows. */
const emptiest: Screen = { route: 'me/settings/other', shows: { selector: '[role="button"]', count: 4 } };

const measure = (name: string, screen: Screen, limit: number): Measurement => ({
  name: `screens: ${name}`,
  unit: 'milliseconds',
  run: () => open(name, screen),
  yardstick: () => open('the emptiest screen', emptiest),
  limit,
});

export const measurements: Measurement[] = Object.entries(screens).flatMap(([name, screen]) => {
  const { shows, whole } = screen;
  const first = measure(name, screen, screen.limit ?? 3);
  if (!whole) return [first];
  const all = { ...screen, shows: { ...shows, count: whole.count, isWhole: true } };
  return [first, measure(`${name}, the whole page`, all, whole.limit)];
});

const PEOPLE = 500;

let home: Promise<Page> | undefined;
const toClose: (() => Promise<unknown>)[] = [];

export const end = () => Promise.all(toClose.map((close) => close()));

/** Answers with the milliseconds from the tap to the first frame of the finished screen. Then it goes back home. */
async function open(name: string, { button, shows, ...link }: Screen): Promise<number> {
  const page = await (home ??= openHome());
  await page.evaluate(layLink, link);
  if (button) {
    await tapLink(page);
    await page.getByRole('button', { name: button }).first().waitFor();
    await rest(page);
  }
  await page.evaluate(awaitTap, shows);
  await (button ? page.getByRole('button', { name: button }).first().click() : tapLink(page));
  const { milliseconds, found } = await page.evaluate(() => (window as unknown as LinkedWindow).arrival);
  if (found < shows.count) {
    throw new Error(
      `${name}: not finished, ${found} of ${shows.count} elements ${shows.selector} have come.`,
    );
  }
  await page.evaluate(() => (window as unknown as LinkedWindow).goHome());
  await rest(page);
  return milliseconds;
}

const tapLink = (page: Page) => page.mouse.click(5, 5);
/** The next tap must find a page at rest. */
const rest = (page: Page) => page.waitForTimeout(500);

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
  const profileIds: string[] = [];
  for (let number = 1; number < PEOPLE; number++) {
    const solarTime = { year: 1950 + (number % 70), month: 3, day: 5 };
    const profile = { nickname: `Lan ${number}`, gender: 0, solarTime };
    profileIds.push((await backend.post('/rest/profiles', profile, token)).id);
  }
  await backend.post('/test/assets', { count: 500 }, token);
  // They come after the documents: the newest stand first, and the matches among those can't be shown.
  const match = { relationType: 'friend', profileIds: profileIds.slice(0, 2) };
  for (let number = 0; number < 10; number++) {
    await backend.post('/rest/assets/create-relation-match-asset', match, token);
  }
  await page.goto('/');
  await page.getByRole('button', { name: 'Open menu' }).waitFor();
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  // The first visit to each screen fetches its code and its data.
  home = Promise.resolve(page);
  for (const [name, screen] of Object.entries({ 'the emptiest screen': emptiest, ...screens }))
    await open(name, screen);
  return page;
}

interface LinkedWindow {
  arrival: Promise<{ milliseconds: number; found: number }>;
  goHome(): void;
  scheduler: { postTask(task: () => void, options: { priority: 'user-blocking' }): Promise<void> };
}
interface Navigation {
  push(route: string, params?: Record<string, string>): void;
  popToTop(): void;
  getState(): { routeNames: string[] };
}
interface Drawn {
  memoizedProps?: { navigation?: Partial<Navigation> };
  child?: Drawn;
  sibling?: Drawn;
}

/** In the page: a button in its corner that leads to the screen, by the way that the app's own buttons take. */
function layLink({ route, params }: Pick<Screen, 'route' | 'params'>) {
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
  const { push, popToTop } = navigation;

  const link = document.createElement('button');
  link.style.cssText = 'position: fixed; inset: 0 auto auto 0; width: 10px; height: 10px; z-index: 9999';
  link.onclick = () => {
    link.remove();
    push(route, params);
  };
  document.body.append(link);
  (window as unknown as LinkedWindow).goHome = popToTop;
}

/** In the page: waits for the next tap, and then for the screen that it leads to. It gives up after half a minute. */
function awaitTap({ selector, count, isWhole }: Shows) {
  const { scheduler } = window as unknown as LinkedWindow;
  const old = new Set(Array.from(document.querySelectorAll(selector)));
  const isSeen = (element: Element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  };
  (window as unknown as LinkedWindow).arrival = new Promise((arrive) => {
    const watch = ({ timeStamp }: Event) =>
      requestAnimationFrame(function look() {
        // Right after this frame is painted, before anything else.
        void scheduler.postTask(
          () => {
            const milliseconds = performance.now() - timeStamp;
            const elements = Array.from(document.querySelectorAll(selector)).filter((one) => !old.has(one));
            const isEnough = elements.length >= count;
            const found = isWhole || !isEnough ? elements.length : elements.filter(isSeen).length;
            if (found < count && milliseconds < 30_000) requestAnimationFrame(look);
            else arrive({ milliseconds, found });
          },
          { priority: 'user-blocking' },
        );
      });
    window.addEventListener('click', watch, { capture: true, once: true });
  });
}
