import type { AgentMessage, AgentThread, MessagePart } from '../src/chat/engine/types';
import { localBackend } from '../src/testing/localBackend';
import type { StreamEvent } from './chat/generation';
import { topicOf } from './chat/replies';
import { TOPICS } from './chat/replies/topics';
import { BIG5 } from './lib/charsets';
import { later } from './lib/testClient';
import { sayIn } from './chart/words';

const backend = localBackend();
const { post } = backend;
let token: string;
let thread: AgentThread;
beforeEach(async () => {
  await post('/test/seed');
  token = (await backend.signInByCode('mei@example.com')).accessToken;
  thread = (await post('/rest/agents/quilmar/threads', { title: 'Talk' }, token)).data;
});

const text = (question: string): MessagePart[] => [{ type: 'TEXT', text: question }];
const say = (t: string, after = 0) => ({ after, event: { t } });
const script = (...events: { after?: number; event: StreamEvent }[]) => post('/test/replies', { events });
const strike = (fault: string, more = {}) =>
  post('/test/stream-faults', { fault, times: 1, ...more }).then(({ code }) => expect(code).toBe(1));

function open(body: object, { call = 'stream-chat', locale = 'en', ...init }: Record<string, unknown> = {}) {
  return fetch(`${backend.url}/rest/agents/quilmar/${call}`, {
    method: 'POST',
    headers: { authorization: `Bearer ${token}`, 'x-locale': String(locale) },
    body: JSON.stringify({ threadId: thread.id, ...body }),
    ...init,
  });
}

/** Calls `heard` with each event until the answer ends, and says how it ended. */
async function hear(answer: Response, heard: (event: StreamEvent) => unknown = () => {}) {
  const events: StreamEvent[] = [];
  let rest = '';
  const decoder = new TextDecoder();
  const reader = answer.body!.getReader();
  try {
    for (;;) {
      const { done, value } = await reader.read();
      if (done) return { events, end: 'whole', rest };
      const blocks = (rest + decoder.decode(value, { stream: true })).split('\n\n');
      rest = blocks.pop()!;
      for (const block of blocks) {
        if (block.startsWith(':')) continue;
        const event = parse(block.replace(/^data: /, ''));
        events.push(event);
        await heard(event);
      }
    }
  } catch {
    return { events, end: 'broken', rest };
  }
}
function parse(data: string): StreamEvent {
  try {
    return JSON.parse(data);
  } catch {
    return { process: data };
  }
}
const ask = async (question: string, more = {}, how = {}) =>
  hear(await open({ messages: text(question), ...more }, how));

async function state(): Promise<AgentThread> {
  const query = { filter: { id: thread.id } };
  return (await post('/rest/agents/search-threads', query, token)).data.results[0];
}
async function rows(): Promise<AgentMessage[]> {
  const query = { filter: { threadId: thread.id }, sort: [{ field: 'createdAt', order: 1 }] };
  return (await post('/rest/agents/quilmar/messages/search', query, token)).data.results;
}
const shown = async () => (await rows()).map(({ text: said, resource }) => said ?? resource?.type);
async function untilIdle() {
  while ((await state()).status !== 'IDLE') await new Promise((pass) => setTimeout(pass, 10));
}

it('keeps a conversation as the app hears it', async () => {
  await script(
    { event: { process: 'Thinking' } },
    say(' Look at'),
    say(' this:'),
    { event: { resource: { type: 'PROFILE', id: 'p1' } } },
    say('Well?'),
    { event: { questions: ['Why?'] } },
  );
  const parts = [{ type: 'RESOURCE', resource: { type: 'PROFILE', id: 'p0' } }, ...text(' Who am I? ')];
  const { events } = await hear(await open({ messages: parts }));
  const all = ['PROFILE', ' Who am I? ', 'Look at this:', 'PROFILE', 'Well?'];
  expect(await shown()).toEqual(all);
  expect(events.map((event) => Object.keys(event)[0])).toEqual(
    'accepted process t t resource t questions done'.split(' '),
  );
  expect(await state()).toMatchObject({ status: 'IDLE', questions: ['Why?'] });
  expect(await state()).not.toHaveProperty('traceId');
  expect(new Set((await rows()).map(({ createdAt }) => createdAt)).size).toBe(all.length);
});

it('keeps with a match what its card shows', async () => {
  const query = { filter: { type: 'RELATION_MATCH', 'data.relationType': 'lover' } };
  const [match] = (await post('/rest/assets/search', query, token)).data.results;
  const parts = [{ type: 'RESOURCE', resource: { type: 'ASSET', id: match.id } }, ...text('Do we fit?')];
  await hear(await open({ messages: parts }));
  const { title, relationType, participants } = match.data;
  const data = { assetType: 'RELATION_MATCH', title, relationType, participants };
  expect((await rows())[0]?.resource).toEqual({ type: 'ASSET', id: match.id, data });
});

it('refuses with an HTTP status what it can’t answer, and renames nothing meanwhile', async () => {
  const status = async (...given: Parameters<typeof open>) => (await open(...given)).status;
  expect(await status({ messages: text('?'), threadId: 'none' })).toBe(404);
  expect(await status({ messages: text('?'), replaceMessageId: 'none' })).toBe(404);
  expect(await status({ messages: text(' ') })).toBe(400);
  expect(await status({ messages: text('?') }, { headers: {} })).toBe(401);
  expect(await rows()).toEqual([]);

  await script(say('One'), say(' two', 60_000));
  await hearOne(await open({ messages: text('Count') }));
  expect(await status({ messages: text('Again') })).toBe(409);
  const renamed = await backend.app.request(`/rest/agents/quilmar/threads/${thread.id}`, {
    method: 'PATCH',
    headers: { authorization: `Bearer ${token}` },
    body: '{"title":"New"}',
  });
  expect(await renamed.json()).toMatchObject({ code: 409 });
  expect(await shown()).toEqual(['Count']);
});

/** Leaves after the first event, as an app does that is closed. */
async function hearOne(answer: Response): Promise<StreamEvent> {
  const reader = answer.body!.getReader();
  const { value } = await reader.read();
  await reader.cancel();
  return parse(
    new TextDecoder()
      .decode(value)
      .split('\n\n')[0]!
      .replace(/^data: /, ''),
  );
}

it('goes on when nobody listens, until it is stopped; then it keeps what was said', async () => {
  await script(say('Half', 50), say(' and half', 50));
  await hearOne(await open({ messages: text('First') }));
  await untilIdle();
  expect(await shown()).toEqual(['First', 'Half and half']);

  await script(say('Only this'), say(' never this', 60_000));
  const { traceId } = await hearOne(await open({ messages: text('Second') }));
  expect(await state()).toMatchObject({ status: 'PROCESSING', stoppable: true, questions: [] });
  const stop = async (trace = traceId) =>
    (await post(`/rest/agents/quilmar/threads/${thread.id}/stop`, { traceId: trace }, token)).data.result;
  await strike('stop-refused');
  expect([await stop(), await stop('another'), await stop(), await stop()]).toEqual([
    false,
    false,
    true,
    false,
  ]);
  expect(await shown()).toEqual(['First', 'Half and half', 'Second', 'Only this']);
  expect((await state()).status).toBe('IDLE');
});

it('forgets a reply whose conversation is deleted', async () => {
  const selector = { agentId: 'quilmar', threadId: { $in: [thread.id] } };
  await script(say('Gone'), say(' too', 60_000));
  await hearOne(await open({ messages: text('Delete me') }));
  await post('/rest/agents/delete-messages', selector, token);
  expect([(await state()).status, await rows()]).toEqual(['IDLE', []]);
});

describe('an edit', () => {
  beforeEach(async () => {
    await ask('Before');
    const person = { type: 'RESOURCE', resource: { type: 'PROFILE', id: 'p0' } };
    await hear(await open({ messages: [person, ...text('Old')] }));
    await ask('After');
  });

  it.each([false, true])('replaces a turn and all that follows it (as a new message: %s)', async (asNew) => {
    if (asNew) await strike('new-id');
    const before = await rows();
    const place = before.findIndex((row) => row.text === 'Old');
    const question = before[place]!;
    await script(say('Answer'));
    const person = { type: 'RESOURCE', resource: { type: 'PROFILE', id: 'p9' } };
    const body = { messages: [person, ...text('New')], replaceMessageId: question.id };
    expect((await hear(await open(body))).events[0]).toMatchObject({ accepted: true });
    const after = await rows();
    expect(after.slice(0, place - 1)).toEqual(before.slice(0, place - 1));
    expect(after.slice(place - 1).map((row) => row.text ?? row.resource?.id)).toEqual([
      'p9',
      'New',
      'Answer',
    ]);
    const edited = after.at(-2)!;
    expect([edited.id === question.id, edited.createdAt === question.createdAt]).toEqual([!asNew, !asNew]);
  });

  it('shows late, if a test wants it so', async () => {
    const before = await rows();
    await strike('edit-lag', { ms: 60_000 });
    const replaceMessageId = before.findLast(({ from }) => from === 'USER')!.id;
    await ask('New', { replaceMessageId });
    expect(await rows()).toEqual(before);
    const backToNow = later(60_000);
    const found = await shown();
    backToNow();
    expect(found).toContain('New');
  });
});

describe('faults', () => {
  beforeEach(() => script(say('命盘'), say('很美。', 30)));
  const whole = ['Q', '命盘很美。'];

  it.each([
    ['drop', { after: 2 }, 2, 'broken', whole],
    ['drop', { after: 0 }, 0, 'broken', whole],
    ['end-early', { after: 1 }, 1, 'whole', whole],
    ['error-event', { after: 0 }, 1, 'whole', []],
    ['error-event', { after: 2 }, 3, 'whole', ['Q']],
    ['garbage', {}, 8, 'whole', whole],
    ['chunks', { bytes: 1 }, 4, 'whole', whole],
    ['chunks', { bytes: 500 }, 4, 'whole', whole],
    ['no-trace', {}, 4, 'whole', whole],
    ['accept-late', { ms: 60 }, 4, 'whole', whole],
    ['accept-late', { ms: 60, stored: false }, 4, 'whole', whole],
    ['json-200', {}, 0, 'whole', whole],
    ['json-200', { stored: false }, 0, 'whole', []],
  ])('%s %j', async (fault, more, count, end, stored) => {
    await strike(fault, more);
    const heard = await ask('Q').catch(() => ({ events: [], end: 'broken' }));
    expect([heard.events.length, heard.end]).toEqual([count, end]);
    await untilIdle();
    expect(await shown()).toEqual(stored);
    const said = heard.events.map(({ t = '' }) => t).join('');
    if (count === 4) expect(said).toBe('命盘很美。');
    if (fault === 'no-trace') expect(heard.events[0]).toEqual({ accepted: true });
  });

  it.each([
    ['lost', [], 0],
    ['silence', whole, 1],
  ])('%s leaves the connection open', async (fault, stored, count) => {
    await strike(fault, { after: 1 });
    const listener = new AbortController();
    const heard = hear(await open({ messages: text('Q') }, { signal: listener.signal }));
    await untilIdle();
    // Its end would take a moment.
    await new Promise((pass) => setTimeout(pass, 100));
    listener.abort();
    expect(await heard).toMatchObject({ end: 'broken', events: { length: count } });
    expect(await shown()).toEqual(stored);
  });

  it('strike only the calls that they are meant for', async () => {
    await strike('http', { status: 429, on: 'stream-instruction' });
    await strike('search-fail', { on: 'search-messages' });
    expect((await ask('Q')).events).toHaveLength(4);
    expect((await state()).status).toBe('IDLE');
    expect(await post('/rest/agents/quilmar/messages/search', {}, token)).toMatchObject({ code: 500 });
    expect(await shown()).toEqual(whole);
    const run = { instruction: 'child-name', message: 'A name' };
    expect((await open(run, { call: 'stream-instruction' })).status).toBe(429);
    expect(await post('/test/stream-faults', { fault: 'edit-lag', on: 'stop' })).toMatchObject({ code: 400 });
  });
});

const simplified = (said: string) => said.match(/[\u4e00-\u9fff]/g)?.filter((one) => !BIG5.has(one)) ?? [];

describe('agents', () => {
  it('tell of the day that is asked about, not of its year', async () => {
    const { events } = await ask('Please interpret my daily fortune for 2027-01-03.');
    expect(events.map(({ t = '' }) => t).join('')).toContain('2027-01-03 is a **');
  });

  it.each(['en', 'zh', 'zh-TW', 'ja', 'ko', 'vi'])('answer their own suggestions in "%s"', async (locale) => {
    const kinds = [];
    for (const topic of TOPICS) {
      const asked = sayIn(locale)(...topic.question);
      expect(topicOf(asked)).toBe(topic);
      const { events } = await ask(asked, {}, { locale });
      const said = events.map(({ t = '' }) => t).join('');
      expect(said).not.toMatch(/undefined|NaN|\[object/);
      if (locale === 'zh-TW') expect(simplified(said)).toEqual([]);
      kinds.push(events.find(({ resource }) => resource)?.resource?.type);
      if (said.includes('|---|')) kinds.push('table');
      if (said.includes('```mermaid')) kinds.push('diagram');
      expect(events.at(-2)?.questions).toHaveLength(3);
    }
    expect(kinds).toEqual(expect.arrayContaining(['PROFILE', 'ASSET', 'INSTRUCTION', 'table', 'diagram']));
  });

  it('write documents on request, and say why when they can’t', async () => {
    const run = async (body: object) => hear(await open(body, { call: 'stream-instruction' }));
    const { events } = await run({ instruction: 'child-name', message: 'Name her', data: { surname: '林' } });
    expect(events[0]).toMatchObject({ accepted: true, stoppable: false });
    const states = events.flatMap(({ resource }) => (resource ? [[resource.id, resource.status]] : []));
    const id = states[0]![0];
    expect(states).toEqual([
      [id, 'PROCESSING'],
      [id, 'SUCCESS'],
    ]);
    const [asked, made, said] = await rows();
    expect([asked!.text, made!.resource!.status, said!.from]).toEqual(['Name her', 'SUCCESS', 'AI']);
    expect(said!.locale).toBe('en');
    const { data: assets } = await backend.get('/test/stored/assets');
    const written = { id, status: 'SUCCESS', appScreen: expect.stringContaining('| 林') };
    expect(assets).toContainEqual(expect.objectContaining(written));

    const tooEarly = { instruction: 'annual-report', message: 'My year', data: { year: 1900 } };
    expect((await run(tooEarly)).events).toMatchObject([
      { error: { errorCode: 'ANNUAL_REPORT_YEAR_BEFORE_BIRTH' } },
    ]);
    expect(await rows()).toHaveLength(3);
  });

  it('show how a document stands that they could not finish', async () => {
    await strike('error-event', { on: 'stream-instruction', after: 2 });
    await hear(
      await open({ instruction: 'child-name', message: 'Name her' }, { call: 'stream-instruction' }),
    );
    const document = async () => (await rows()).at(-1)?.resource;
    const failed = await document();
    expect(failed).toMatchObject({ status: 'FAILED', retryable: true });
    await post('/rest/assets/retry', { id: failed?.id }, token);
    expect(await document()).toMatchObject({ status: 'PROCESSING', retryCount: 1 });
  });
});
