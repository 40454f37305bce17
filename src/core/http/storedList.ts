import { keyValue } from '@/platform/keyValue';
import { newestThatFit } from '@/core/util/newestThatFit';
import { scheduleIdleTask } from '@/core/util/taskScheduler';
import type { CancelTask } from '@/platform/scheduler';

const SAVE_DELAY_MS = 2000;

/**
 * The newest requests, in memory and on the device. All clients share one list for each key, so that none writes again
 * what another has cleared. A store that fails costs no caller anything.
 */
export class StoredList<T extends { startTime: number }> {
  private items: T[] = [];
  private loading?: Promise<void>;
  private cancelSave?: CancelTask;
  private clearedAt = 0;

  constructor(
    private readonly key: string,
    private readonly limit: number,
    /** How the console names what is kept. */
    private readonly name: string,
  ) {}

  get all(): T[] {
    return [...this.items];
  }

  load(): Promise<void> {
    return (this.loading ??= this.read());
  }

  /** What was added while the store was read comes after what it held. */
  private async read(): Promise<void> {
    try {
      const stored: unknown = JSON.parse((await keyValue.get(this.key)) ?? 'null');
      // It may have been cleared meanwhile. Nobody else writes under this key.
      if (this.clearedAt === 0 && Array.isArray(stored))
        this.items = [...(stored as T[]), ...this.items].slice(-this.limit);
    } catch (error) {
      console.error(`初始化${this.name}失败:`, error);
    }
  }

  /** Written once no more follow: for a long list that takes as long as to draw the screen that asks for them. */
  add(item: T): void {
    // Requests that were under way when the list was cleared come here afterwards.
    if (item.startTime <= this.clearedAt) return;
    this.items = [...this.items, item].slice(-this.limit);
    this.cancelSave?.();
    this.cancelSave = scheduleIdleTask(() => void this.save(), { delayMs: SAVE_DELAY_MS });
  }

  private async save(): Promise<void> {
    this.cancelSave = undefined;
    try {
      const { kept, text } = newestThatFit(this.items);
      this.items = kept;
      await keyValue.set(this.key, text);
    } catch (error) {
      console.error(`持久化${this.name}失败:`, error);
    }
  }

  async clear(): Promise<void> {
    this.clearedAt = Date.now();
    this.cancelSave?.();
    this.cancelSave = undefined;
    this.items = [];
    try {
      await keyValue.remove(this.key);
    } catch (error) {
      console.error(`持久化${this.name}失败:`, error);
    }
  }
}
