// Starts the local back end with the settings of the environment:
//   BACKEND_PORT, BACKEND_HOST      where it listens: 8787 on this machine only; 0.0.0.0 lets phones in
//   BACKEND_DATA                    the file that keeps everything; empty: nothing outlives the process
//   BACKEND_TEST_DOORS=1            opens the doors of lib/testDoors.ts
//   BACKEND_ACCESS_TOKEN_SECONDS    shorter access tokens, to watch the app renew them
//   BACKEND_REPLY_PACE              how long agents take for a reply: 0 at once, 1 natural, 3 three times as long
//   DEEP_LINK_SCHEME                the app's own, if it isn't the usual one
import { join } from 'node:path';
import { serve } from '@hono/node-server';
import { users } from './lib/users';
import { seed } from './seed';
import { createBackend } from './server';

const PORT_TAKEN = 98;
/** The app renews a token three minutes before its end: a shorter one would be renewed without a pause. */
const LEAST_TOKEN_SECONDS = 200;

const { env } = process;
const host = env.BACKEND_HOST || '127.0.0.1';
const port = wholeNumber('BACKEND_PORT', 0, 65_535) ?? 8787;
const testDoors = env.BACKEND_TEST_DOORS === '1';
const backend = open();

const server = serve({ fetch: backend.app.fetch, hostname: host, port }, async (address) => {
  // Tests bring their own people.
  if (!testDoors && users(backend.store).size === 0) await inviteSomePeople();
  console.log(`back end at http://${host}:${address.port}`);
});
server.on('error', (error: NodeJS.ErrnoException) =>
  error.code === 'EADDRINUSE' ? fail(`Port ${port} is taken`, PORT_TAKEN) : fail(error.message),
);
for (const signal of ['SIGTERM', 'SIGINT', 'SIGHUP'] as const) {
  process.on(signal, () => {
    backend.store.saveNow();
    process.exit(0);
  });
}

function open() {
  try {
    return createBackend({
      dataFile: env.BACKEND_DATA ?? join(__dirname, '../.expo/backend.json'),
      testDoors,
      accessTokenSeconds: wholeNumber('BACKEND_ACCESS_TOKEN_SECONDS', LEAST_TOKEN_SECONDS, Infinity),
      replyPace: wholeNumber('BACKEND_REPLY_PACE', 0, 100),
      appScheme: env.DEEP_LINK_SCHEME || undefined,
    });
  } catch (error) {
    return fail(`The data file can't be read; BACKEND_DATA names another (${error})`);
  }
}

async function inviteSomePeople() {
  const { password, mei, jun } = await seed(backend.store);
  backend.store.save();
  console.log(`people to try the app with: ${mei.email} with the password ${password}; ${jun.email} by code`);
}

function wholeNumber(name: string, least: number, most: number): number | undefined {
  if (!env[name]) return undefined;
  const number = Number(env[name]);
  if (Number.isInteger(number) && number >= least && number <= most) return number;
  return fail(`${name} must be a whole number from ${least} to ${most}`);
}

function fail(message: string, exitCode = 1): never {
  console.error(message);
  process.exit(exitCode);
}
