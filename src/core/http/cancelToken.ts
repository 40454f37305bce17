import { recordOf, textOf } from '@/core/util/json';

const DEFAULT_REASON = '请求已取消';

/** Whether a request failed because somebody no longer wanted its answer. */
export function isCancellation(error: unknown): boolean {
  const { code, message } = recordOf(error);
  return code === 'CANCELLED' || textOf(message).includes('取消');
}

/** Handed to one or several requests; cancelling it ends them all. */
export class CancelToken {
  /** Absent until the token is cancelled. */
  reason?: string;
  private readonly listeners = new Set<(reason: string) => void>();
  /** Settles when the token is cancelled. */
  readonly promise = new Promise<string>((resolve) => this.onCancel(resolve));

  throwIfRequested(): void {
    if (this.reason !== undefined) throw Object.assign(new Error(this.reason), { code: 'CANCELLED' });
  }

  /** Answers how to stop listening: a token may outlive many requests. */
  onCancel(listener: (reason: string) => void): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  cancel(reason?: string): void {
    this.reason = reason?.trim() ? reason : DEFAULT_REASON;
    const listeners = [...this.listeners];
    this.listeners.clear();
    for (const listener of listeners) listener(this.reason);
  }
}

export const CancelTokenFactory = {
  create() {
    const token = new CancelToken();
    return { token, cancel: (reason?: string) => token.cancel(reason) };
  },
};
