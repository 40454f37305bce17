// The local back end: stands in for the maker's own while the app is developed and tested. Rules that are simple are
// real here; the rest is canned.
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { account } from './account';
import { agents } from './agents';
import { assetExports } from './assetExports';
import { assetHost } from './assetHost';
import { assets } from './assets';
import { assetFiles } from './assets/files';
import { captcha } from './captcha';
import { Arranged } from './chat/arranged';
import { chatStreams } from './chatStreams';
import { codes } from './codes';
import { daily } from './daily';
import { diagrams } from './diagrams';
import { documents } from './documents';
import { reportExports } from './exports';
import { feeds } from './feeds';
import { holidayCalendars } from './holidayCalendars';
import { home } from './home';
import { ok, Refusal, refusal, type Env, type Tools } from './lib/call';
import { Store } from './lib/store';
import { testDoors } from './lib/testDoors';
import { logs } from './logs';
import { luckCycles } from './luckCycles';
import { memory } from './memory';
import { matches } from './matches';
import { oauth } from './oauth';
import { places } from './places';
import { profiles } from './profiles';
import { questions } from './questions';
import { reports } from './reports';
import { signIn } from './signIn';
import { uploads } from './uploads';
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
  daily, // what a day brings somebody
  luckCycles, // what a decade, a year, down to two hours brings
  reports, // long texts about a profile
  matches, // how two or three people fit together; before the documents, among which they are kept
  assets, // documents and pictures that agents have made
  assetFiles, // what they look like
  assetExports, // annual reports as a file; before the other exports, whose addresses begin alike
  reportExports, // reports about a profile as a file
  assetHost, // the styles of generated documents
  holidayCalendars, // holidays as governments announce them
  places, // suggestions for a birth place
  home, // quick actions, banners and recommended skills of the home screen
  agents, // agents and their skills, threads, messages
  chatStreams, // replies of agents, event by event
  memory, // what the agents remember of somebody
  feeds, // what the agents post
  questions, // questions to begin with, and what people tell the makers
  uploads, // pictures and files for the agents
  logs, // uploads of logs and crash reports
];

interface Options extends Partial<Pick<Tools, 'print' | 'accessTokenSeconds' | 'appScheme' | 'replyPace'>> {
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
    replyPace: options.replyPace ?? 1,
    arranged: new Arranged(),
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
