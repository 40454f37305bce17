// What every browser road stands on: the built app, with a back end of its own for each worker.
import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { expect, test as base, type Locator, type Page } from '@playwright/test';
import { testClient } from '../backend/lib/testClient';
import { serveLocally } from '../src/testing/serveLocally';

export { expect };

/** Where the built app looks for its back end. Each worker serves a copy that looks for the worker's own. */
const BUILT_IN_ADDRESS = '//127.0.0.1:8787';
const builtApp = path.join(__dirname, '../dist/web');
const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css',
  '.json': 'application/json',
};

export const test = base.extend<{ backend: Backend }, { runningBackend: Backend; appAddress: string }>({
  runningBackend: [
    async ({}, use) => {
      const backend = new Backend();
      await backend.start();
      await use(backend);
      await backend.stop();
    },
    { scope: 'worker' },
  ],
  backend: [
    async ({ runningBackend }, use) => {
      await runningBackend.seed();
      await use(runningBackend);
    },
    { auto: true },
  ],
  appAddress: [
    async ({ runningBackend }, use) => {
      const { address, close } = await serveLocally((request) =>
        serveBuiltApp(request, runningBackend.address),
      );
      await use(address);
      await close();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ appAddress }, use) => use(appAddress),
  context: async ({ context }, use) => {
    await context.addInitScript(keepNotices);
    await use(context);
  },
});

export class Backend {
  address = '';
  /** Of everybody whom a road finds at its beginning. */
  password = '';
  private readonly client = testClient();

  async start() {
    const port = this.address ? Number(new URL(this.address).port) : 0;
    ({ address: this.address, close: this.stop } = await serveLocally(this.client.app.fetch, port));
  }

  /** Until the next `start`, which listens at the same address. */
  stop = async (): Promise<unknown> => undefined;

  async seed() {
    ({ password: this.password } = await this.post('/test/seed'));
  }

  /** Goes through one of the doors of backend/lib/testDoors.ts, or makes a call of the app. */
  async post(path: string, body?: object, accessToken?: string) {
    return (await this.client.post(path, body, accessToken)).data;
  }

  /** The newest code that was sent to an address or a number. */
  async codeFor(to: string): Promise<string> {
    const { data } = await this.client.get(`/test/outbox?to=${encodeURIComponent(to)}`);
    return data[0]?.code ?? '';
  }
}

/** Every address of the app is answered with its one page, as the web server of a single-page app does. */
export async function serveBuiltApp(request: Request, backendAddress: string) {
  const { pathname } = new URL(request.url);
  const file = path.join(builtApp, path.normalize(decodeURIComponent(pathname)));
  const extension = path.extname(file) || '.html';
  const content = await readFile(path.extname(file) ? file : path.join(builtApp, 'index.html')).catch(
    () => null,
  );
  if (!content) return new Response(null, { status: 404 });
  const body =
    extension === '.js'
      ? content.toString().replaceAll(BUILT_IN_ADDRESS, backendAddress.replace('http:', ''))
      : new Uint8Array(content);
  return new Response(body, {
    headers: { 'content-type': types[extension] ?? 'application/octet-stream' },
  });
}

/** Opens the app as Mei, on a device that knows her session and nothing else. Answers with her access token. */
export async function signInAsMei(page: Page, backend: Backend): Promise<string> {
  const credentials = { identifier: 'mei@example.com', password: backend.password };
  const request = { ...credentials, returnRefreshToken: true, metadata: {} };
  const { accessToken, refreshToken } = await backend.post('/rest/users/login-password', request);
  const claims = Buffer.from(accessToken.split('.')[1], 'base64url').toString();
  await page.addInitScript(
    (entries) => {
      // The pages inside the app's have no storage.
      if (window !== top) return;
      for (const [name, value] of entries) sessionStorage.setItem(`secure:app.quilmar.ios/${name}`, value);
    },
    [
      ['access_token', accessToken],
      ['refresh_token', refreshToken],
      ['token_claims', claims],
    ] as const,
  );
  return accessToken;
}

/** Signs in as Mei by hand, from the choice of the ways to sign in on. */
export async function typePasswordOfMei(page: Page, { password }: Backend) {
  await button(page, 'Email').click();
  await page.getByRole('tab', { name: 'Use a password' }).click();
  await page.getByRole('textbox', { name: 'Email address' }).fill('mei@example.com');
  await page.getByRole('checkbox').click();
  const field = page.getByRole('textbox', { name: 'Enter password' });
  await field.fill(password);
  await field.press('Enter');
}

/** In the page: what the app tells in passing is gone after two seconds, and a busy machine may look later. */
function keepNotices() {
  const notices: string[] = [];
  Object.assign(window, { notices });
  const shown = new WeakMap<Element, string | null>();
  new MutationObserver((changes) => {
    for (const { target } of changes) {
      if (!(target instanceof Element) || !target.ariaLive) continue;
      const text = target.textContent;
      if (text && text !== shown.get(target)) notices.push(text);
      shown.set(target, text);
    }
  }).observe(document, { childList: true, subtree: true });
}

/** Waits for a notice that has come after those that were waited for before. It may be gone already. */
export const expectNotice = (page: Page, text: string) =>
  page.waitForFunction((wanted) => {
    const notices = Reflect.get(window, 'notices') as string[];
    const place = notices.findIndex((notice) => notice.includes(wanted));
    return place >= 0 && notices.splice(0, place + 1);
  }, text);

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

export async function middleOf(place: Locator) {
  const box = await place.boundingBox();
  if (!box) throw new Error('It is nowhere on the page');
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** In the bar under a list whose entries are being deleted. */
export async function tickAll(page: Page) {
  const all = page.getByRole('checkbox', { name: 'Select all' });
  // A click into a bar that is still coming up would first scroll the page, and then miss.
  await expect(all).toBeInViewport({ ratio: 1 });
  await all.click();
}

/** In an open conversation. */
export async function askAgent(page: Page, question: string) {
  const field = page.getByRole('textbox', { name: 'Ask' });
  await field.fill(question);
  await field.press('Enter');
}

/** A reply for the door `/test/replies`. What follows its beginning never comes: who waits for that stops it. */
export const says = (beginning: string, rest?: string) => ({
  events: [{ event: { t: beginning } }, ...(rest ? [{ after: NEVER_MS, event: { t: rest } }] : [])],
});

/** Longer than any road takes. */
const NEVER_MS = 3_600_000;

/** Errors that the page itself throws make a road fail, also when it reaches its end. */
export function watchForErrors(page: Page) {
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  return errors;
}
