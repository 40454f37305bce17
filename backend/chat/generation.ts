// A reply that an agent is making. It belongs to its thread: whoever listens may go away, and it is made all the same.
// What it brings is stored before anybody hears of it, so that whoever hears may look at once.
import { randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import type { MessageResource } from '../../src/chat/engine/types';
import type { Store } from '../lib/store';
import { addMessage, messages, threads, type Message, type Thread } from './threads';

/** What goes to the app in one piece; any combination. */
export interface StreamEvent {
  accepted?: boolean;
  /** Names the reply to the call that stops it. */
  traceId?: string;
  stoppable?: boolean;
  /** What the agent is busy with. */
  process?: string;
  /** The next piece of text. */
  t?: string;
  /** The whole text, in place of all pieces so far. */
  message?: string;
  resource?: MessageResource;
  /** What the person might ask next. */
  questions?: string[];
  done?: boolean;
  error?: { code?: number; errorCode?: string; errorMessage?: string };
}

/** Events, each `after` so many milliseconds. */
export type Reply = Iterable<{ after?: number; event: StreamEvent }>;

export interface Listener {
  tell(event: StreamEvent): void;
  /** No more will come. */
  end(): void;
}

export const NOBODY: Listener = { tell: () => {}, end: () => {} };

const generations = new WeakMap<Store, Map<string, Generation>>();

/** By the id of their thread, which has one at a time. */
function running(store: Store): Map<string, Generation> {
  const known = generations.get(store) ?? new Map<string, Generation>();
  generations.set(store, known);
  return known;
}

export const isBusy = (store: Store, threadId: string) => running(store).has(threadId);

/** The thread as it stands at this moment. What is under way isn't stored: it would survive a restart of the server. */
export function live(store: Store, thread: Thread): Thread {
  const generation = running(store).get(thread.id);
  if (!generation) return thread;
  const { traceId, stoppable } = generation;
  return { ...thread, status: 'PROCESSING', traceId, stoppable, questions: [] };
}

/** Keeps what has been said so far. False if there is no such reply, or if it must be finished. */
export function stopReply(store: Store, threadId: string, traceId: string): boolean {
  const generation = running(store).get(threadId);
  if (generation?.traceId !== traceId || !generation.stoppable) return false;
  generation.finish();
  return true;
}

/** For a conversation that is being deleted: nothing more of the reply is kept. */
export const abandonReply = (store: Store, threadId: string) => running(store).get(threadId)?.abandon();

interface ReplyOptions {
  listener?: Listener;
  stoppable?: boolean;
  acceptAfter?: number;
  /** In which the agent speaks. */
  locale?: string;
}

/** Begins at once; `acceptAfter` only keeps the listener waiting. The thread must not be busy. */
export function startReply(
  store: Store,
  thread: Thread,
  reply: Reply,
  { listener = NOBODY, stoppable = true, acceptAfter = 0, locale }: ReplyOptions = {},
): void {
  const generation = new Generation(store, thread, { stoppable, locale }, listener);
  running(store).set(thread.id, generation);
  void generation.run(reply, acceptAfter);
}

class Generation {
  readonly traceId = `tr_${randomUUID()}`;
  readonly stoppable: boolean;
  private readonly agent: Pick<Message, 'from' | 'locale'>;
  private readonly over = new AbortController();
  /** What was said since the last message that was stored. */
  private text = '';
  private questions: string[] = [];
  /** Where each resource stands, which may change while the reply goes on. */
  private readonly rows = new Map<string, Message>();

  constructor(
    private readonly store: Store,
    private readonly thread: Thread,
    { stoppable, locale }: { stoppable: boolean; locale?: string },
    private readonly listener: Listener,
  ) {
    this.stoppable = stoppable;
    this.agent = { from: 'AI', locale };
    thread.questions = [];
  }

  async run(reply: Reply, acceptAfter: number): Promise<void> {
    try {
      await this.pause(acceptAfter);
      this.listener.tell({ accepted: true, traceId: this.traceId, stoppable: this.stoppable });
      for (const { after = 0, event } of reply) {
        await this.pause(after);
        this.say(event);
        if (this.over.signal.aborted) return;
      }
      this.finish();
    } catch (error) {
      if (!this.over.signal.aborted) this.say({ error: { code: 500, errorMessage: String(error) } });
    }
  }

  finish(): void {
    this.say({ done: true });
  }

  abandon(): void {
    this.text = '';
    this.finish();
  }

  private say(event: StreamEvent): void {
    // An account or the whole store may have been emptied meanwhile.
    const isWanted = threads(this.store).get(this.thread.id) === this.thread;
    if (isWanted) this.keep(event);
    const isLast = event.done || event.error || !isWanted;
    if (isLast) this.release();
    this.listener.tell(event);
    if (isLast) this.listener.end();
  }

  private keep({ t = '', message, resource, questions, done, error }: StreamEvent): void {
    this.text = message?.trim() ? message : this.text + t;
    // A reply that fails takes back what it was saying.
    if (error) this.text = '';
    if (resource?.type || questions || done) this.keepText();
    if (resource?.type) this.keepResource(resource);
    this.questions = questions ?? this.questions;
  }

  private keepText(): void {
    const text = this.text.trim();
    this.text = '';
    if (text) addMessage(this.store, this.thread, { ...this.agent, type: 'TEXT', text });
  }

  private keepResource(resource: MessageResource): void {
    const key = `${resource.type} ${resource.id}`;
    const row = this.rows.get(key);
    if (row && messages(this.store).has(row.id)) {
      Object.assign(row, { resource: { ...row.resource, ...resource }, updatedAt: new Date().toISOString() });
    } else {
      this.rows.set(key, addMessage(this.store, this.thread, { ...this.agent, type: 'RESOURCE', resource }));
    }
  }

  private release(): void {
    this.over.abort();
    if (running(this.store).get(this.thread.id) === this) running(this.store).delete(this.thread.id);
    // Messages that follow each other closely have times that are a little ahead.
    const newest = Math.max(Date.now(), Date.parse(this.thread.updatedAt));
    Object.assign(this.thread, { questions: this.questions, updatedAt: new Date(newest).toISOString() });
    this.store.save();
  }

  private async pause(milliseconds: number): Promise<void> {
    // A pause keeps no process alive.
    if (milliseconds > 0) await wait(milliseconds, undefined, { signal: this.over.signal, ref: false });
  }
}
