import { transport, type TransportRequest } from '@/platform/transport';

/** An answer that the server writes event by event. Once it has ended, in whatever way, it is not asked for again. */
export interface EventStream {
  addEventListener<T extends keyof StreamEvents>(type: T, listener: Listener<T>): void;
  /** Nothing is heard of it from then on. */
  close(): void;
}

export interface StreamEvents {
  open: object;
  message: { data: string };
  /** With the HTTP status when the server refused; without one when the connection broke. */
  error: { xhrStatus?: number };
  /** The server has said all. */
  close: object;
}

type Listener<T extends keyof StreamEvents> = (event: StreamEvents[T]) => void;

/** Listeners are to be added at once, before the caller waits for anything. */
export function openEventStream(request: Omit<TransportRequest, 'signal'>): EventStream {
  const abort = new AbortController();
  const listeners: { [T in keyof StreamEvents]: Listener<T>[] } = {
    open: [],
    message: [],
    error: [],
    close: [],
  };
  const emit = <T extends keyof StreamEvents>(type: T, event: StreamEvents[T]) => {
    for (const listener of listeners[type]) if (!abort.signal.aborted) listener(event);
  };

  async function run() {
    try {
      const answer = await transport.send({ ...request, signal: abort.signal });
      if (answer.status >= 400) return emit('error', { xhrStatus: answer.status });
      emit('open', {});
      await answer.stream(eventReader((data) => emit('message', { data })));
    } catch {
      return emit('error', {});
    }
    emit('close', {});
  }
  void run();

  return {
    addEventListener: (type, listener) => void listeners[type].push(listener),
    close: () => abort.abort(),
  };
}

/** Puts events together again, which the network cuts anywhere. An empty line ends each; only their data counts. */
function eventReader(onData: (data: string) => void): (text: string) => void {
  let unfinishedLine = '';
  let data: string[] = [];
  return (text) => {
    const lines = (unfinishedLine + text).split('\n');
    unfinishedLine = lines.pop() ?? '';
    for (const line of lines.map((one) => one.replace(/\r$/, ''))) {
      if (line.startsWith('data:')) data.push(line.slice('data:'.length).replace(/^ /, ''));
      if (line !== '' || data.length === 0) continue;
      const event = data.join('\n');
      data = [];
      onData(event);
    }
  };
}
