/** Ends one attempt of a request and remembers why: a phone's own controller forgets the reason it was given. */
export class AbortHandle {
  reason?: string;
  private readonly controller = new AbortController();

  get signal(): AbortSignal {
    return this.controller.signal;
  }

  get isAborted(): boolean {
    return this.controller.signal.aborted;
  }

  abort(reason: string): void {
    if (this.isAborted) return;
    this.reason = reason;
    this.controller.abort();
  }

  /** A pause that an abort cuts short. */
  pause(ms: number): Promise<void> {
    return new Promise((resolve) => {
      if (this.isAborted) return resolve();
      const end = () => {
        clearTimeout(timer);
        this.signal.removeEventListener('abort', end);
        resolve();
      };
      const timer = setTimeout(end, ms);
      this.signal.addEventListener('abort', end);
    });
  }
}
