import { SingleFlight } from '@/core/util/singleFlight';

/** How long anybody waits for what the attribution SDK may never deliver. */
export const ATTRIBUTION_WAIT_MS = 1500;

/** A value that may arrive at any time. All who ask for it wait together, and nobody waits again after that was in vain. */
export class LateValue<T> {
  current: T | null = null;
  didExhaustWait = false;
  private readonly wait = new SingleFlight<T | null>();
  private endWait: (value: T) => void = () => {};

  arrive(value: T): void {
    this.current = value;
    this.didExhaustWait = false;
    this.endWait(value);
  }

  /** `null` when the value isn't there in time. */
  async get(timeoutMs: number): Promise<T | null> {
    if (this.current !== null || this.didExhaustWait || timeoutMs <= 0) return this.current;
    return this.wait.run(
      () =>
        new Promise((resolve) => {
          const timer = setTimeout(() => {
            this.didExhaustWait = true;
            resolve(null);
          }, timeoutMs);
          this.endWait = (value) => {
            clearTimeout(timer);
            resolve(value);
          };
        }),
    );
  }
}
