/**
 * The one place that calls `fetch`. Each platform words an abort and a lost connection in its own way, and some
 * forget why a request was aborted, so callers are told only which of the two it was.
 */
export interface Transport {
  /** Answers once the head is there. Rejects with nothing but a `TransportError`, as do the readers of the body. */
  send(request: TransportRequest): Promise<TransportAnswer>;
}

export interface TransportRequest {
  url: string;
  method: string;
  headers: Record<string, string>;
  body?: NonNullable<RequestInit['body']>;
  signal?: AbortSignal;
}

export interface TransportAnswer {
  status: number;
  statusText: string;
  /** Names in lower case. */
  headers: Record<string, string>;
  text(): Promise<string>;
  bytes(): Promise<ArrayBuffer>;
  /** Hands over the body in pieces, as they arrive. */
  stream(onText: (text: string) => void): Promise<void>;
}

export class TransportError extends Error {
  constructor(
    readonly kind: 'aborted' | 'network',
    message: string,
  ) {
    super(message);
    this.name = kind === 'aborted' ? 'AbortError' : 'NetworkError';
  }
}

export const transport: Transport = {
  async send({ url, ...request }) {
    const { signal } = request;
    const response = await guarded(signal, () => fetch(url, request));
    const headers: Record<string, string> = {};
    response.headers.forEach((value, name) => (headers[name.toLowerCase()] = value));
    return {
      status: response.status,
      statusText: response.statusText,
      headers,
      text: () => guarded(signal, () => response.text()),
      bytes: () => guarded(signal, () => response.arrayBuffer()),
      async stream(onText) {
        const reader = response.body?.getReader();
        const decoder = new TextDecoder();
        while (reader) {
          const { done, value } = await guarded(signal, () => reader.read());
          if (done) return;
          onText(decoder.decode(value, { stream: true }));
        }
      },
    };
  },
};

/** Ends at the abort itself, also where the platform would go on reading. */
function guarded<T>(signal: AbortSignal | undefined, work: () => Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const abort = () => reject(new TransportError('aborted', 'The request was aborted'));
    if (signal?.aborted) return abort();
    signal?.addEventListener('abort', abort);
    Promise.resolve()
      .then(work)
      .then(resolve, (error: unknown) => reject(new TransportError('network', messageOf(error))))
      .finally(() => signal?.removeEventListener('abort', abort));
  });
}

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));
