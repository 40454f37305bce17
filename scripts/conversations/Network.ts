import type { FastTime } from './FastTime';

type Answer = (request: Request) => Response | Promise<Response>;

/** What can befall a request. The server may have done its work although nobody hears of it. */
export interface Weather {
  delayMs(): number;
  losesRequest(path: string): boolean;
  losesAnswer(path: string): boolean;
}

const IN_FLIGHT_MS = 30;
const FINE: Weather = { delayMs: () => 20, losesRequest: () => false, losesAnswer: () => false };

/** Between the app and the server in this process. */
export class Network {
  weather = FINE;
  /** The phone notices it. */
  onReturn = () => {};
  private isUp = true;
  /** What was asked on each path, in the order in which it left the phone. */
  readonly sent: { path: string; body: string }[] = [];
  private app = new AbortController();
  private readonly open = new Set<() => void>();

  constructor(
    private readonly time: FastTime,
    private readonly answer: Answer,
  ) {}

  get isThere(): boolean {
    return this.isUp;
  }

  set isThere(isThere: boolean) {
    const isBack = isThere && !this.isUp;
    this.isUp = isThere;
    if (isBack) this.onReturn();
  }

  clear(): void {
    this.weather = FINE;
    this.isThere = true;
  }

  /** Every connection breaks at once. */
  breakOff(): void {
    for (const end of [...this.open]) end();
  }

  /** The app has ended, and its connections with it. Nobody is there to hear of it. */
  forgetApp(): void {
    this.onReturn = () => {};
    this.app.abort();
    this.app = new AbortController();
  }

  /** For the app that begins now. */
  connect(): typeof fetch {
    const { signal: end } = this.app;
    return (url, { signal, ...request } = {}) => {
      const aborted = AbortSignal.any(signal ? [signal, end] : [end]);
      const work = this.send(new URL(String(url)), request, aborted);
      return new Promise((resolve, reject) =>
        work.then(
          (answer) => end.aborted || resolve(answer),
          (error: unknown) => end.aborted || reject(error),
        ),
      );
    };
  }

  private async send({ pathname: path, href }: URL, given: RequestInit, aborted: AbortSignal) {
    const { weather, time } = this;
    const lost = () => new TypeError('The network is away');
    await time.wait(weather.delayMs());
    if (!this.isThere || weather.losesRequest(path) || aborted.aborted) throw lost();
    // What has left the phone arrives, whoever has lost interest by now.
    await time.wait(IN_FLIGHT_MS);
    this.sent.push({ path, body: String(given.body ?? '') });
    const answer = await this.answer(new Request(href, { ...given, signal: aborted }));
    if (weather.losesAnswer(path)) {
      void answer.body?.cancel();
      throw lost();
    }
    await time.wait(weather.delayMs());
    if (!this.isThere) throw lost();
    return new Response(answer.body && this.carry(answer.body, aborted), answer);
  }

  private carry(body: ReadableStream<Uint8Array>, aborted: AbortSignal): ReadableStream<Uint8Array> {
    const reader = body.getReader();
    let breakOff = () => {};
    const leave = () => {
      this.open.delete(breakOff);
      aborted.removeEventListener('abort', leave);
      reader.cancel().catch(() => {});
    };
    return new ReadableStream<Uint8Array>({
      start: (stream) => {
        breakOff = () => {
          stream.error(new TypeError('The connection broke'));
          leave();
        };
        this.open.add(breakOff);
        aborted.addEventListener('abort', leave);
      },
      pull: async (stream) => {
        const { done, value } = await reader.read();
        if (!this.open.has(breakOff)) return;
        if (!done) return stream.enqueue(value);
        stream.close();
        leave();
      },
      cancel: leave,
    });
  }
}
