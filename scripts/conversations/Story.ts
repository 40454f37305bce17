import type { Thread } from '../../backend/chat/threads';
import { testClient } from '../../backend/lib/testClient';
import type { AgentMessage } from '../../src/chat/engine/types';
import { drawFault, drawReply, drawWeather } from './badDays';
import { compare, findDoubled, findHeldUp } from './checks';
import { FastTime } from './FastTime';
import { Network } from './Network';
import { Person } from './Person';
import { Phone, type App, type Session } from './Phone';
import { randomFrom } from './random';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const PAUSES = [0, 0.1, 1, 3, 8, 30, 120];
/** Longer than anything in the app or on the server may take. */
const CALM = 20 * MINUTE;

/**
 * What somebody does with the chat while network, server and phone have a bad day, and how things stand after it. All of it
 * follows from the seed.
 */
export class Story {
  /** Told as it went, to be read when something is wrong in the end. */
  readonly steps: string[] = [];
  readonly failures: string[] = [];
  /** Messages that the server has in the end. Without any a story proves nothing. */
  stored = 0;
  private readonly random;
  private readonly time = new FastTime();
  private readonly server = testClient();
  private readonly network = new Network(this.time, (request) => this.server.app.fetch(request));
  private readonly phone: Phone;
  private readonly person: Person;
  /** To sign in with. */
  private readonly sessions: Session[] = [];
  private beganAt = 0;
  private replies = 0;

  constructor(seed: number, load: () => App) {
    const { time, network, sessions, tell } = this;
    const random = (this.random = randomFrom(seed));
    const phone = (this.phone = new Phone(time, network, load));
    this.person = new Person({ random, time, phone, network, sessions, tell });
  }

  async run(): Promise<void> {
    const { random, time, phone, person } = this;
    const { fetch } = globalThis;
    const undo = [silence(), replaceRandom(randomFrom(random.upTo(1e9)).next), this.listen()];
    time.install();
    this.beganAt = time.now();
    try {
      await this.within(CALM, this.begin());
      for (let left = 5 + random.upTo(15); left > 0; left--) {
        if (random.chance(0.5)) await this.spoilTheDay();
        await this.within(CALM, person.takeStep());
        await time.pass(random.pick(PAUSES) * SECOND * random.next());
        this.failures.push(...findDoubled(phone.state.messages));
      }
      await this.calm();
    } catch (error) {
      this.failures.push(describe(error));
    } finally {
      await phone.kill();
      time.uninstall();
      globalThis.fetch = fetch;
      for (const end of undo) end();
    }
  }

  private async begin(): Promise<void> {
    const { server, phone, random, network, sessions } = this;
    for (const name of ['mei', 'jun', 'mei', 'mei']) {
      const { accessToken, refreshToken } = await server.signInByCode(`${name}@example.com`);
      const { id: userId } = (await server.post('/rest/users/me', {}, accessToken)).data;
      sessions.push({ name, userId, accessToken, refreshToken });
      // Nobody gets two codes in one minute.
      await this.time.wait(MINUTE);
    }
    const [session] = sessions.splice(0, 1);
    if (random.chance(0.3)) await server.post('/rest/profiles', PERSON, session!.accessToken);
    await phone.launch();
    await phone.signIn(session!);
    network.weather = drawWeather(random);
    phone.openChat({ newChat: random.chance(0.5) });
  }

  private async spoilTheDay(): Promise<void> {
    const { random, server, network } = this;
    await server.post('/test/replies', { events: drawReply(random, ++this.replies) });
    if (random.chance(0.2)) network.weather = drawWeather(random);
    if (random.chance(0.2)) await server.post('/test/faults', REFUSED_DELETION);
    if (random.chance(0.4)) return;
    const fault = drawFault(random);
    this.tell(JSON.stringify(fault));
    await server.post('/test/stream-faults', fault);
  }

  /** All is well again, and has been for a while. */
  private async calm(): Promise<void> {
    const { server, network, phone, person, time } = this;
    for (const faults of ['faults', 'stream-faults'])
      await server.app.request(`/test/${faults}`, { method: 'DELETE' });
    network.clear();
    this.tell('all is well again');
    await time.pass(CALM);
    this.stored = (await this.read('messages')).length;

    const { threadId } = phone.state;
    this.check('open', await this.storedMessages(threadId));
    while (phone.goBack()) {
      await time.pass(MINUTE);
      this.check('below', await this.storedMessages(phone.state.threadId));
    }
    for (const work of person.running) this.failures.push(`without an end: ${work}`);
    this.failures.push(...this.findSentTwice(), ...(await this.findLost()));

    const threadIds = (await this.read<Thread>('threads')).map(({ id }) => id);
    const others = threadIds.filter((id) => id !== threadId && phone.findLocks(id).length > 0);
    // An edit is settled where people see it.
    for (const id of [threadId, ...others]) {
      phone.openChat({ threadId: id });
      await time.pass(id === threadId ? MINUTE : CALM);
      this.check('opened again', await this.storedMessages(phone.state.threadId));
    }
    for (const id of threadIds) this.failures.push(...phone.findLocks(id));
  }

  private check(when: string, server: AgentMessage[]): void {
    const { state } = this.phone;
    const found = [...findHeldUp(state), ...compare(state.messages, server)];
    this.failures.push(...found.map((what) => `${when}: ${what}`));
  }

  /** The server hears of a question once for each time that the person has sent it. */
  private findSentTwice(): string[] {
    const heard = new Map<string, number>();
    for (const { path, body } of this.network.sent) {
      if (!path.endsWith('/stream-chat')) continue;
      const { text } = JSON.parse(body).messages.at(-1);
      // Of a question whose words were deleted only the people are left.
      if (text) heard.set(text, (heard.get(text) ?? 0) + 1);
    }
    const { asked, beginnings } = this.person;
    const made = this.network.sent.filter(({ path }) => path.endsWith('/threads')).length;
    return [
      ...(made > beginnings ? [`${made} threads made for ${beginnings} beginnings`] : []),
      ...[...heard].flatMap(([text, times]) =>
        times > (asked.get(text) ?? 0) ? `sent ${times} times: ${text}` : [],
      ),
    ];
  }

  /** Whatever was asked is on the server, or the app says that it isn't. */
  private async findLost(): Promise<string[]> {
    const stored = await this.read<AgentMessage>('messages');
    const known = new Set([...stored.map(({ text }) => text), ...this.phone.unsentTexts]);
    return [...this.person.written.keys()].filter((text) => !known.has(text)).map((text) => `lost: ${text}`);
  }

  private async read<T>(table: string): Promise<T[]> {
    return (await this.server.get(`/test/stored/${table}`)).data;
  }

  private async storedMessages(threadId: string): Promise<AgentMessage[]> {
    const messages = await this.read<AgentMessage & { createdAt: string }>('messages');
    return messages
      .filter((message) => message.threadId === threadId)
      .sort((a, b) => (a.createdAt < b.createdAt ? -1 : 1));
  }

  private readonly tell = (step: string): void => {
    const seconds = ((this.time.now() - this.beganAt) / SECOND).toFixed(1);
    this.steps.push(`${seconds.padStart(8)}  ${step}`);
  };

  private async within(ms: number, work: Promise<unknown>): Promise<void> {
    let isOver = false;
    const end = () => void (isOver = true);
    work.then(end, end);
    for (let left = ms; !isOver && left > 0; left -= 50) await this.time.pass(50);
    if (!isOver) throw new Error('This has no end');
    await work;
  }

  private listen(): () => void {
    const hear = (reason: unknown) => void this.failures.push(`nobody caught: ${describe(reason)}`);
    process.on('unhandledRejection', hear);
    return () => process.off('unhandledRejection', hear);
  }
}

const REFUSED_DELETION = { path: '/rest/agents/delete-messages', times: 1, data: { result: false } };

const PERSON = { nickname: 'Mei', gender: 0, solarTime: { year: 1990, month: 5, day: 17 } };

const describe = (error: unknown) => (error instanceof Error ? String(error.stack) : JSON.stringify(error));

function replaceRandom(next: () => number): () => void {
  const { random } = Math;
  Math.random = next;
  return () => void (Math.random = random);
}

/** The app tells its log of every lost request. */
function silence(): () => void {
  const { log, info, warn, error, debug } = console;
  for (const name of ['log', 'info', 'warn', 'error', 'debug'] as const) console[name] = () => {};
  return () => void Object.assign(console, { log, info, warn, error, debug });
}
