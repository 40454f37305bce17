import type { EventStream, StreamEvents } from '@/core/http/eventStream';
import type { SearchResultPage } from '@/core/http/search';
import type { ApiEnvelope } from '@/core/http/types';
import { Reveal } from '@/rich-text/typewriter/Reveal';
import { chatWorld, type ChatWorld } from '../ChatWorld';
import type { ChatScreenPort } from '../ports';
import type { AgentStreamEvent } from '../stream/streamEvents';
import type { StreamDisplay } from '../sending';
import type { AgentMessage, AgentThread } from '../types';

/**
 * For tests: a server that has what the test gives it and says what the test lets it say, and the phone around the
 * conversation. Time is that of Jest's faked clock.
 */
export class ScriptedChat {
  threads: AgentThread[] = [];
  /** Oldest first. */
  messages: AgentMessage[] = [];
  /** Every connection for a reply, in the order in which they were opened. */
  readonly streams: ScriptedStream[] = [];
  userId = 'user';
  private appState = 'active';
  private readonly appListeners = new Set<() => void>();
  private readonly networkListeners = new Set<() => void>();

  /** A test may put calls of its own in place of these. What isn't played here fails. */
  readonly world: ChatWorld = {
    ...chatWorld,
    appState: () => this.appState,
    onAppStateChange: (listener) => {
      this.appListeners.add(listener);
      return () => void this.appListeners.delete(listener);
    },
    onNetworkReturn: (listener) => {
      this.networkListeners.add(listener);
      return () => void this.networkListeners.delete(listener);
    },
    userId: () => this.userId,
    calls: {
      ...chatWorld.calls,
      searchAgentThreads: async ({ filter }) => {
        const wanted = filter?.id;
        const id = typeof wanted === 'object' ? wanted?.$eq : wanted;
        return answer(pageOf(this.threads.filter((thread) => id === undefined || thread.id === id)));
      },
      agentsMessage: async (_agent, { filter, sort, pagination }) => {
        const found = this.messages.filter(({ threadId }) => threadId === filter?.threadId);
        if (sort?.[0]?.order === -1) found.reverse();
        const data = answer(pageOf(found.slice(0, pagination?.limit)));
        return { data, status: 200, statusText: '', headers: {}, config: {}, code: 1 };
      },
      stopStreamChat: async () => answer({ result: true }),
      agentChatStream: async (_agent, body) => this.open(body),
      agentStreamInstruction: async (_agent, body) => this.open(body),
    },
  };

  get stream(): ScriptedStream {
    const newest = this.streams.at(-1);
    if (!newest) throw new Error('Nothing was sent');
    return newest;
  }

  private open(body: object): EventStream {
    const stream = new ScriptedStream(body);
    this.streams.push(stream);
    return stream;
  }

  bringNetworkBack(): void {
    this.networkListeners.forEach((listener) => listener());
  }

  setAppState(appState: string): void {
    this.appState = appState;
    this.appListeners.forEach((listener) => listener());
  }
}

type Listeners = { [T in keyof StreamEvents]: ((event: StreamEvents[T]) => void)[] };

/** One connection, with what was asked on it. */
export class ScriptedStream implements EventStream {
  isClosed = false;
  private readonly listeners: Listeners = { open: [], message: [], error: [], close: [] };

  constructor(readonly body: object) {}

  addEventListener<T extends keyof StreamEvents>(type: T, listener: (event: StreamEvents[T]) => void): void {
    this.listeners[type].push(listener);
  }

  /** Events, or data that is none. */
  say(...events: (AgentStreamEvent | string)[]): void {
    for (const event of events)
      this.emit('message', { data: typeof event === 'string' ? event : JSON.stringify(event) });
  }

  /** Without a status the connection breaks. */
  fail(xhrStatus?: number): void {
    this.emit('error', { xhrStatus });
  }

  end(): void {
    this.emit('close', {});
  }

  private emit<T extends keyof StreamEvents>(type: T, event: StreamEvents[T]): void {
    for (const listener of this.listeners[type]) if (!this.isClosed) listener(event);
  }

  close(): void {
    this.isClosed = true;
  }
}

/** For tests: a chat screen that shows nothing. */
export const quietScreen: ChatScreenPort = {
  getText: () => '',
  setText: () => {},
  focusField: () => {},
  dismissKeyboard: () => {},
  translate: (key) => key,
  toast: () => {},
  stream: () => null,
  isNearBottom: () => true,
  stickToBottom: () => {},
  prepareForSend: () => {},
  requestSmoothScrollToBottom: () => {},
  animateNextLayout: () => {},
  trackEvent: () => {},
};

/** Types like the one of the chat's list. */
export function scriptedTypewriter(
  onShown: (text: string) => void = () => {},
): StreamDisplay & { leave(): void } {
  const reveal = new Reveal();
  reveal.configure({ intervalMs: 90, charsPerTick: 3, onDisplayTextChange: onShown });
  return {
    start: () => reveal.reset(),
    append: (chunk) => reveal.append(chunk),
    end: () => reveal.end(),
    clear: () => reveal.reset(),
    /** Its view is taken from the screen. */
    leave: () => reveal.stop(),
  };
}

const answer = <T>(data: T): ApiEnvelope<T> => ({ code: 1, data });
const pageOf = <T>(results: T[]): SearchResultPage<T> => ({
  results,
  pagination: { offset: 0, limit: results.length, total: results.length },
});
