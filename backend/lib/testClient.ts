// A back end of its own for each test, asked as the app would ask.
import { createBackend } from '../server';

export function testClient() {
  const printed: string[] = [];
  const { app } = createBackend({ testDoors: true, replyPace: 0, print: (line) => printed.push(line) });

  async function ask(path: string, method: string, body?: object, accessToken?: string) {
    const headers = accessToken ? { Authorization: `Bearer ${accessToken}` } : undefined;
    const answer = await app.request(path, { method, headers, body: body && JSON.stringify(body) });
    return answer.json();
  }
  const get = (path: string, accessToken?: string) => ask(path, 'GET', undefined, accessToken);
  const post = (path: string, body: object = {}, accessToken?: string) =>
    ask(path, 'POST', body, accessToken);

  /** Asks for a code after a captcha, and reads it as the person who receives it. */
  async function receiveCode(to: string, purpose: string, accessToken?: string): Promise<string> {
    const captcha = (await post('/captcha/tickets')).data.ticket;
    const [path, address] = to.includes('@')
      ? ['send-email-code', { email: to }]
      : ['send-sms-code', { phone: to }];
    const sent = await post(`/rest/users/${path}`, { ...address, purpose, captcha }, accessToken);
    if (sent.code !== 1) throw new Error(`No code for ${to}: ${sent.errorMessage}`);
    return (await get(`/test/outbox?to=${encodeURIComponent(to)}`)).data[0].code;
  }

  async function signInByCode(email: string) {
    const code = await receiveCode(email, 'LOGIN');
    return (await post('/rest/users/login-email-code', { email, code })).data;
  }

  return { app, printed, get, post, receiveCode, signInByCode };
}

/** Moves the clock; the returned function moves it back. */
export function later(milliseconds: number) {
  const { now } = Date;
  Date.now = () => now() + milliseconds;
  return () => {
    Date.now = now;
  };
}
