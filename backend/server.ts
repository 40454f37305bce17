// The local back end: stands in for the maker's own while the app is developed and tested. Rules that are simple are
// real here; the rest is canned.
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { account } from './account';
import { agents } from './agents';
import { assetHost } from './assetHost';
import { captcha } from './captcha';
import { codes } from './codes';
import { diagrams } from './diagrams';
import { documents } from './documents';
import { reportExports } from './exports';
import { ok, Refusal, refusal, type Env, type Tools } from './lib/call';
import { Store } from './lib/store';
import { testDoors } from './lib/testDoors';
import { logs } from './logs';
import { luckCycles } from './luckCycles';
import { oauth } from './oauth';
import { places } from './places';
import { profiles } from './profiles';
import { reports } from './reports';
import { signIn } from './signIn';
import { wiki } from './wiki';

/** Every group of calls has a file of its own, named here. */
const groups = [
  documents, // start-up configuration, policy pages
  wiki, // what the terms of a chart mean
  diagrams, // the script that draws diagrams
  captcha, // the script before each code
  codes, // send-sms-code, send-email-code
  signIn, // login-…, exchange-token, logout
  oauth, // the pages of Google and Naver
  account, // me, set-password, reset-password, bind-…, accept-invite, account-deactivation-…
  profiles, // people and their charts, birth data read out of a text
  luckCycles, // what a decade, a year, down to two hours brings
  reports, // long texts about a profile
  reportExports, // the same as a file
  assetHost, // the styles of generated documents
  places, // suggestions for a birth place
  agents, // agents and their skills, threads, messages
  logs, // uploads of logs and crash reports
];

interface Options extends Partial<Pick<Tools, 'print' | 'accessTokenSeconds' | 'appScheme'>> {
  /** Where everything is kept; in memory only, if left out. */
  dataFile?: string;
  testDoors?: boolean;
}

export function createBackend(options: Options = {}) {
  const tools: Tools = {
    store: new Store(options.dataFile),
    outbox: [],
    print: options.print ?? console.log,
    accessTokenSeconds: options.accessTokenSeconds ?? Infinity,
    appScheme: options.appScheme ?? 'quilmarapp',
  };
  const app = new Hono<Env>();
  // Whatever headers the app sends are welcome. Errors carry the permission too, or a browser would hide them.
  app.use(cors({ origin: (origin) => origin, maxAge: 600 }));
  app.use(async (c, next) => {
    for (const [name, tool] of Object.entries(tools)) c.set(name as keyof Tools, tool);
    const began = Date.now();
    await next();
    tools.print(
      `${c.req.method} ${c.req.path} ${c.var.envelopeCode ?? c.res.status} (${Date.now() - began} ms)`,
    );
    tools.store.save();
  });
  app.get('/health', (c) => ok(c));
  if (options.testDoors) app.route('/', testDoors());
  for (const group of groups) app.route('/', group);

  app.notFound((c) => refusal(c, new Refusal(404, `No such call: ${c.req.method} ${c.req.path}`)));
  app.onError((error, c) => {
    if (error instanceof Refusal) return refusal(c, error);
    tools.print(`${c.req.method} ${c.req.path} failed: ${error.stack}`);
    return c.json(
      { code: 500, data: null, errorMessage: 'The back end failed', message: error.message },
      500,
    );
  });
  return { app, ...tools };
}
