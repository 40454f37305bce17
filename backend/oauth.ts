// Sign-in pages of Google and Naver with a few made-up people, and the check of what these pages hand out.
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { html, raw } from 'hono/html';
import { z } from 'zod';
import { refuse, type Call, type Env } from './lib/call';
import { page } from './lib/page';
import type { Store } from './lib/store';
import { readToken, signToken } from './lib/tokens';

const GOOD_FOR_SECONDS = 300;

interface Person {
  id: string;
  name: string;
  email: string;
  verified?: boolean;
}

const googlePeople: Person[] = [
  { id: 'google-ana', name: 'Ana Lim', email: 'ana@example.com', verified: true },
  { id: 'google-ben', name: 'Ben Roth, address not verified', email: 'ben@example.com', verified: false },
];
const naverPeople: Person[] = [
  { id: 'naver-seoyeon', name: 'Kim Seo-yeon', email: 'seoyeon@example.com' },
  { id: 'naver-minjun', name: 'Park Min-jun, no address', email: '' },
];

export const oauth = new Hono<Env>()
  .get('/o/oauth2/v2/auth', (c) => c.html(choice('Google', googlePeople)))
  .post('/o/oauth2/v2/auth', async (c) => {
    const person = await chosen(c, googlePeople);
    const { state = '', nonce, client_id: aud } = c.req.query();
    if (!person) return toRelay(c, 'google', '#', { error: 'access_denied', state });
    const claims = {
      iss: 'GOOGLE',
      sub: person.id,
      aud,
      nonce,
      email: person.email,
      email_verified: person.verified,
    };
    const idToken = await signToken(c.var.store, 'identity', claims, GOOD_FOR_SECONDS);
    return toRelay(c, 'google', '#', { id_token: idToken, state });
  })

  .get('/oauth2.0/authorize', (c) => c.html(choice('Naver', naverPeople)))
  .post('/oauth2.0/authorize', async (c) => {
    const person = await chosen(c, naverPeople);
    const { state = '', redirect_uri: redirectUri = '' } = c.req.query();
    if (!person) return toRelay(c, 'naver', '?', { error: 'access_denied', state });
    const code = randomUUID();
    const goodUntil = Date.now() + GOOD_FOR_SECONDS * 1000;
    naverCodes(c.var.store).set(code, { personId: person.id, redirectUri, goodUntil });
    return toRelay(c, 'naver', '?', { code, state });
  })

  // Hands the answer to the app: to the window that opened this one, or else through a link that opens the app.
  .get('/oauth/relay/:provider{google|naver}', (c) => {
    const link = `${c.var.appScheme}://oauth/${c.req.param('provider')}`;
    return c.html(
      page(
        'Back to the app',
        html`<a>Open the app</a>
          <script>
            const link = ${raw(JSON.stringify(link))} + location.search + location.hash;
            document.querySelector('a').href = link;
            if (window.opener) window.opener.postMessage(link, '*');
            else location.replace(link);
          </script>`,
      ),
    );
  });

/** Who stands behind a credential of a provider; a credential that isn't good ends the call. */
export async function readCredential(store: Store, target: 'GOOGLE' | 'NAVER' | 'APPLE', credential: string) {
  if (target === 'NAVER') {
    const { code, redirectUri } = parseNaverCredential(credential);
    const held = naverCodes(store).get(code);
    naverCodes(store).delete(code);
    const person = naverPeople.find(({ id }) => id === held?.personId);
    if (!held || !person || held.redirectUri !== redirectUri || held.goodUntil < Date.now()) {
      return refuse(401, 'The credential is unknown, used or too old');
    }
    return { providerId: `NAVER:${person.id}`, email: person.email };
  }
  // Apple has no page here, so no token ever names it: real ones are refused like any that wasn't signed here.
  const token = await readToken(store, 'identity', credential);
  if (token?.iss !== target) return refuse(401, 'The credential is not a good identity token');
  if (!token.email_verified) return refuse(401, 'The e-mail address is not verified');
  return { providerId: `${target}:${token.sub}`, email: String(token.email) };
}

const naverCodes = (store: Store) =>
  store.table<{ personId: string; redirectUri: string; goodUntil: number }>('naverCodes');

function parseNaverCredential(credential: string) {
  try {
    return z.object({ code: z.string(), redirectUri: z.string() }).parse(JSON.parse(credential));
  } catch {
    return refuse(401, 'The credential is not {code, state, redirectUri}');
  }
}

function choice(provider: string, people: Person[]) {
  return page(
    `Sign in with ${provider}`,
    html`<p>A stand-in for ${provider}'s own page. These people are made up.</p>
      <form method="post">
        ${people.map(({ id, name, email }) => html`<button name="person" value="${id}">${name} ${email}</button>`)}
        <button name="person" value="">Cancel</button>
      </form>`,
  );
}

async function chosen(c: Call, people: Person[]) {
  const { person } = await c.req.parseBody();
  return people.find(({ id }) => id === person);
}

/** Answers go through the relay whatever address the app named, so that no foreign page can ask for one. */
function toRelay(c: Call, provider: string, sign: '#' | '?', answer: Record<string, string>) {
  return c.redirect(`/oauth/relay/${provider}${sign}${new URLSearchParams(answer)}`, 303);
}
