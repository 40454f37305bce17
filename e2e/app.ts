// What every browser road stands on: the built app, with a back end of its own for each worker.
import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { serve, type ServerType } from '@hono/node-server';
import { test as base, type Page } from '@playwright/test';
import { createBackend } from '../backend/server';

export { expect } from '@playwright/test';

/** Where the built app looks for its back end. Each worker serves a copy that looks for the worker's own. */
const BUILT_IN_ADDRESS = 'http://127.0.0.1:8787';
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
      await runningBackend.post('/test/seed');
      await use(runningBackend);
    },
    { auto: true },
  ],
  appAddress: [
    async ({ runningBackend }, use) => {
      const { server, address } = await listen((request) => serveBuiltApp(request, runningBackend.address));
      await use(address);
      await close(server);
    },
    { scope: 'worker' },
  ],
  baseURL: ({ appAddress }, use) => use(appAddress),
});

export class Backend {
  address = '';
  private server?: ServerType;
  private readonly backend = createBackend({ testDoors: true, print: () => {} });

  async start() {
    const port = this.address ? Number(new URL(this.address).port) : 0;
    const { server, address } = await listen(this.backend.app.fetch, port);
    Object.assign(this, { server, address });
  }

  async stop() {
    if (this.server) await close(this.server);
    this.server = undefined;
  }

  /** Goes through one of the doors of backend/lib/testDoors.ts, or makes a call of the app. */
  async post(door: string, body: unknown = {}, accessToken?: string) {
    const response = await fetch(this.address + door, {
      method: 'POST',
      headers: {
        'content-type': 'application/json',
        ...(accessToken && { authorization: `Bearer ${accessToken}` }),
      },
      body: JSON.stringify(body),
    });
    return ((await response.json()) as { data: unknown }).data;
  }

  /** The newest code that was sent to an address or a number. */
  async codeFor(to: string) {
    const response = await fetch(`${this.address}/test/outbox?to=${encodeURIComponent(to)}`);
    const { data } = (await response.json()) as { data: { code: string }[] };
    return data[0]?.code ?? '';
  }
}

/** Every address of the app is answered with its one page, as the web server of a single-page app does. */
async function serveBuiltApp(request: Request, backendAddress: string) {
  const { pathname } = new URL(request.url);
  const file = path.join(builtApp, path.normalize(decodeURIComponent(pathname)));
  const extension = path.extname(file) || '.html';
  const content = await readFile(path.extname(file) ? file : path.join(builtApp, 'index.html')).catch(
    () => null,
  );
  if (!content) return new Response(null, { status: 404 });
  const body =
    extension === '.js'
      ? content.toString().replaceAll(BUILT_IN_ADDRESS, backendAddress)
      : new Uint8Array(content);
  return new Response(body, {
    headers: { 'content-type': types[extension] ?? 'application/octet-stream' },
  });
}

function listen(answer: (request: Request) => Response | Promise<Response>, port = 0) {
  return new Promise<{ server: ServerType; address: string }>((ready) => {
    const server = serve({ fetch: answer, hostname: '127.0.0.1', port }, (info) =>
      ready({ server, address: `http://127.0.0.1:${info.port}` }),
    );
  });
}

function close(server: ServerType) {
  return new Promise((closed) => {
    server.close(closed);
    // Open connections would keep it alive.
    if ('closeAllConnections' in server) server.closeAllConnections();
  });
}

/** The splash screen stays for four seconds, and for ten at most. */
export const AFTER_THE_SPLASH = { timeout: 15_000 };

/** Opens the app as Mei, on a device that knows her session and nothing else. Answers with her access token. */
export async function signInAsMei(page: Page, backend: Backend): Promise<string> {
  const { password } = (await backend.post('/test/seed')) as { password: string };
  const credentials = { identifier: 'mei@example.com', password, returnRefreshToken: true, metadata: {} };
  const { accessToken = '', refreshToken = '' } = (await backend.post(
    '/rest/users/login-password',
    credentials,
  )) as Record<string, string>;
  const claims = Buffer.from(accessToken.split('.')[1] ?? '', 'base64url').toString();
  await page.addInitScript(
    (entries) => {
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

/** Errors that the page itself throws make a road fail, also when it reaches its end. */
export function watchForErrors(page: Page) {
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  return errors;
}
