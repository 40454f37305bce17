import { promises as timerPromises } from 'node:timers';

const realSetImmediate = setImmediate;
const RealDate = Date;

interface Task {
  at: number;
  run(): void;
  /** What the server and the network wait for goes on when the app ends. */
  isOfApp: boolean;
  /** Of a task that comes again and again. */
  everyMs?: number;
}

/**
 * One clock for the app, the network and the server in this process. Time stands still while anything is at work, and
 * then jumps to whatever is due next: hours pass in a moment, and always in the same order.
 */
export class FastTime {
  private time = RealDate.UTC(2026, 5, 1);
  private readonly tasks = new Set<Task>();
  private readonly undo: (() => void)[] = [];
  private cryptography = { busy: 0, last: Promise.resolve() };

  readonly now = (): number => this.time;

  install(): void {
    const { now, wait, cancel } = this;
    const begin = (run: (...given: unknown[]) => void, ms = 0, ...given: unknown[]) =>
      handleOf(this.plan({ at: now() + ms, run: () => run(...given), isOfApp: true }));
    const repeat = (run: () => void, ms = 0) =>
      handleOf(this.plan({ at: now() + ms, run, isOfApp: true, everyMs: Math.max(ms, 1) }));
    this.replace(globalThis, {
      Date: class extends RealDate {
        constructor(...given: [number]) {
          super(...(given.length > 0 ? given : ([now()] as [number])));
        }
        static override now = now;
      },
      setTimeout: begin,
      setInterval: repeat,
      clearTimeout: cancel,
      clearInterval: cancel,
    });
    this.replace(timerPromises, { setTimeout: wait });
    const { subtle } = globalThis.crypto;
    this.replace(subtle, {
      importKey: this.awaited(subtle.importKey.bind(subtle)),
      sign: this.awaited(subtle.sign.bind(subtle)),
      verify: this.awaited(subtle.verify.bind(subtle)),
    });
  }

  uninstall(): void {
    for (const undo of this.undo.splice(0).reverse()) undo();
    this.tasks.clear();
  }

  /** Everything that is due happens on the way. */
  async pass(ms: number): Promise<void> {
    const end = this.time + ms;
    for (;;) {
      await this.settle();
      const next = this.findNext();
      if (!next || next.at > end) break;
      this.time = Math.max(this.time, next.at);
      if (next.everyMs) next.at = this.time + next.everyMs;
      else this.tasks.delete(next);
      next.run();
    }
    this.time = end;
  }

  /** Until only time could bring anything new. */
  async settle(): Promise<void> {
    do {
      await new Promise((resolve) => realSetImmediate(resolve));
      await new Promise((resolve) => realSetImmediate(resolve));
    } while (this.cryptography.busy > 0);
  }

  /** Of the server and the network. Fails as the one of Node does. */
  readonly wait = <T = void>(ms = 0, value?: T, { signal }: { signal?: AbortSignal } = {}): Promise<T> =>
    new Promise((resolve, reject) => {
      const task = this.plan({ at: this.time + ms, run: () => resolve(value as T), isOfApp: false });
      const abort = () => {
        this.tasks.delete(task);
        reject(new Error('The wait was aborted'));
      };
      if (signal?.aborted) abort();
      else signal?.addEventListener('abort', abort);
    });

  /** The app has ended: nothing that it was waiting for will happen. */
  forgetApp(): void {
    for (const task of this.tasks) if (task.isOfApp) this.tasks.delete(task);
  }

  private plan(task: Task): Task {
    this.tasks.add(task);
    return task;
  }

  private readonly cancel = (handle?: Partial<ReturnType<typeof handleOf>>): void => {
    if (handle?.task) this.tasks.delete(handle.task);
  };

  /** Of several that are due at one time, the one that was planned first. */
  private findNext(): Task | undefined {
    let next: Task | undefined;
    for (const task of this.tasks) if (!next || task.at < next.at) next = task;
    return next;
  }

  /** Signatures are made on other threads, in real time. One after the other, so that their order stays the same. */
  private awaited<A extends unknown[], T>(work: (...given: A) => Promise<T>) {
    const { cryptography } = this;
    return (...given: A): Promise<T> => {
      cryptography.busy++;
      const result = cryptography.last.then(() => work(...given));
      const end = () => void cryptography.busy--;
      cryptography.last = result.then(end, end);
      return result;
    };
  }

  private replace(owner: object, replacements: Record<string, unknown>): void {
    for (const [name, value] of Object.entries(replacements)) {
      const before = Object.getOwnPropertyDescriptor(owner, name);
      Object.defineProperty(owner, name, { value, configurable: true, writable: true });
      this.undo.push(() =>
        before ? Object.defineProperty(owner, name, before) : Reflect.deleteProperty(owner, name),
      );
    }
  }
}

/** What Node's timers answer, as far as anybody asks. */
function handleOf(task: Task) {
  const handle = { task, ref: () => handle, unref: () => handle, hasRef: () => true };
  return handle;
}
