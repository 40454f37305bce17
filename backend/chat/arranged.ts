// What tests have arranged for conversations: replies word by word, and the bad days of servers and networks.
import { z } from 'zod';
import { isRecord } from '../../src/core/util/json';
import type { Reply, StreamEvent } from './generation';
import type { Message } from './threads';

const STREAMS = ['stream', 'stream-chat', 'edit', 'stream-instruction'] as const;
const SEARCHES = ['search', 'search-threads', 'search-messages'] as const;
const CALLS = [...STREAMS, ...SEARCHES, 'stop'] as const;
export type ChatCall = (typeof CALLS)[number];

/** Which calls each fault can strike; the first if a test names none. */
const FAULTS = {
  /** The first event comes after `ms`. The question is stored at once, unless `stored` is false. */
  'accept-late': STREAMS,
  /** Nothing is stored, nothing is said, and the connection stays open. */
  lost: STREAMS,
  /** The connection breaks after so many events. The reply goes on. */
  drop: STREAMS,
  /** The same, but the answer ends as if it were whole. */
  'end-early': STREAMS,
  /** From then on only comments come. */
  silence: STREAMS,
  /** The agent fails after so many events; after none, the question isn't stored either. */
  'error-event': STREAMS,
  /** A refusal with the HTTP `status`, before anything is done. */
  http: STREAMS,
  /** An ordinary answer in place of the events. The reply is made, unless `stored` is false. */
  'json-200': STREAMS,
  /** Broken events between the sound ones. */
  garbage: STREAMS,
  /** The answer is cut after every so many `bytes`. */
  chunks: STREAMS,
  /** Nobody is told how to stop the reply. */
  'no-trace': STREAMS,
  /** The edited question becomes a new message. */
  'new-id': ['edit'],
  /** Searches show the old messages for `ms` after an edit. */
  'edit-lag': ['edit'],
  'stop-refused': ['stop'],
  'stop-slow': ['stop'],
  'search-fail': SEARCHES,
  'search-slow': SEARCHES,
} as const satisfies Record<string, readonly ChatCall[]>;
type FaultName = keyof typeof FAULTS;

/** A little more than the app waits in each case. */
const USUAL_MS: Partial<Record<FaultName, number>> = {
  'accept-late': 35_000,
  'edit-lag': 5_000,
  'stop-slow': 12_000,
  'search-slow': 11_000,
};

export const chatFault = z
  .strictObject({
    fault: z.enum(Object.keys(FAULTS) as FaultName[]), // whose names they are
    on: z.enum(CALLS).optional(),
    /** How many calls it strikes; all until it is taken back, if left out. */
    times: z.int().min(1).default(Infinity),
    /** Events that are sent before. */
    after: z.int().min(0).default(0),
    ms: z.int().min(0).optional(),
    status: z.int().min(400).max(599).default(500),
    bytes: z.int().min(1).default(7),
    stored: z.boolean().default(true),
  })
  .transform((given) => ({ on: FAULTS[given.fault][0], ms: USUAL_MS[given.fault] ?? 0, ...given }))
  .refine(({ fault, on }) => FAULTS[fault].some((call) => call === on), 'This fault never strikes that call');
type Fault = z.output<typeof chatFault>;
export type Struck = Partial<Record<FaultName, Fault>>;

/** The events that follow the acceptance. The last one needs no `done`. */
export const scriptedReply = z.strictObject({
  events: z.array(
    z.strictObject({ after: z.int().min(0).default(0), event: z.custom<StreamEvent>(isRecord) }),
  ),
  times: z.int().min(1).default(1),
});

export class Arranged {
  private faults: Fault[] = [];
  private replies: z.output<typeof scriptedReply>[] = [];
  /** By the id of the thread. */
  private readonly lags = new Map<string, { until: number; rows: Message[] }>();

  addFault = (fault: Fault) => void this.faults.push(fault);
  addReply = (reply: z.output<typeof scriptedReply>) => void this.replies.push(reply);

  forget(): void {
    this.faults = [];
    this.replies = [];
    this.lags.clear();
  }

  /** The faults that strike a call, which goes by several names. Each is used up by it. */
  strike(...calls: ChatCall[]): Struck {
    const struck: Struck = {};
    for (const fault of this.faults) {
      if (fault.times < 1 || struck[fault.fault] || !calls.includes(fault.on)) continue;
      fault.times -= 1;
      struck[fault.fault] = fault;
    }
    return struck;
  }

  nextReply(): Reply | undefined {
    const reply = this.replies.find(({ times }) => times > 0);
    if (reply) reply.times -= 1;
    return reply?.events;
  }

  /** Searches will find these rows of the thread for a while, and no others. */
  lag(threadId: string, rows: Message[], milliseconds: number): void {
    this.lags.set(threadId, { until: Date.now() + milliseconds, rows });
  }

  /** All messages of the store, as a search finds them. */
  asFound(messages: Iterable<Message>): Message[] {
    const lags = new Map([...this.lags].filter(([, { until }]) => until > Date.now()));
    const upToDate = [...messages].filter(({ threadId }) => !lags.has(threadId));
    return [...upToDate, ...[...lags.values()].flatMap(({ rows }) => rows)];
  }
}
