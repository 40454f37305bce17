// An answer that is written event by event.
import { setTimeout as wait } from 'node:timers/promises';
import type { Call } from '../lib/call';
import type { StreamEvent } from './generation';

const PING_MS = 5_000;
/** What was written has so long to leave before the connection breaks. */
const LEAVING_MS = 50;

export class EventConnection {
  readonly answer: Response;
  private stream!: ReadableStreamDefaultController<Uint8Array>;
  private isOpen = true;

  /** With a number of bytes the answer travels in pieces of that size, wherever they cut it. */
  constructor(
    private readonly call: Call,
    pieceSize?: number,
  ) {
    const events = new ReadableStream<Uint8Array>({
      start: (stream) => {
        this.stream = stream;
      },
      cancel: () => {
        this.isOpen = false;
      },
    });
    this.answer = new Response(pieceSize ? events.pipeThrough(inPieces(pieceSize)) : events, {
      headers: {
        'Content-Type': 'text/event-stream; charset=utf-8',
        'Cache-Control': 'no-cache',
        // Sends the head at once, before there is an event.
        'Transfer-Encoding': 'chunked',
      },
    });
  }

  send(event: StreamEvent): void {
    this.write(`data: ${JSON.stringify(event)}\n\n`);
  }

  write(text: string): void {
    if (this.isOpen) this.stream.enqueue(new TextEncoder().encode(text));
  }

  end(): void {
    if (this.isOpen) this.stream.close();
    this.isOpen = false;
  }

  /** As when the network goes away. */
  async break(): Promise<void> {
    this.isOpen = false;
    await wait(LEAVING_MS);
    const { outgoing } = this.call.env ?? {};
    if (outgoing) outgoing.destroy();
    else this.stream.error(new Error('The connection broke'));
  }

  /** Comments keep the connection alive from now on, and say nothing. */
  async ping(): Promise<void> {
    while (this.isOpen) {
      this.write(': ping\n\n');
      await wait(PING_MS, undefined, { ref: false });
    }
  }
}

/** Each piece is written by itself. What doesn't fill one waits for more. */
function inPieces(size: number) {
  let rest = new Uint8Array();
  return new TransformStream<Uint8Array, Uint8Array>({
    async transform(chunk, answer) {
      rest = Buffer.concat([rest, chunk]);
      while (rest.length >= size) {
        answer.enqueue(rest.slice(0, size));
        rest = rest.slice(size);
        await new Promise((written) => setTimeout(written, 1));
      }
    },
    flush: (answer) => answer.enqueue(rest),
  });
}
