import { keyValue } from '@/platform/keyValue';
import { newestThatFit } from '@/core/util/newestThatFit';
import { scheduleIdleTask } from '@/core/util/taskScheduler';
import type { CancelTask } from '@/platform/scheduler';

const SAVE_DELAY_MS = 1000;

/** The newest entries of something, in memory and on the device. A store that fails costs no caller anything. */
export class StoredList<T> {
  private items: T[] = [];
  private cancelSave?: CancelTask;

  constructor(
    private readonly key: string,
    private readonly limit: number,
    /** How the console names what is kept. */
    private readonly name: string,
  ) {}

  get all(): T[] {
    return [...this.items];
  }

  /** What was added while the store was read comes after what it held. */
  async load(): Promise<void> {
    try {
      const stored: unknown = JSON.parse((await keyValue.get(this.key)) ?? 'null');
      // Nobody else writes under this key.
      if (Array.isArray(stored)) this.items = [...(stored as T[]), ...this.items].slice(-this.limit);
    } catch (error) {
      console.error(`初始化${this.name}失败:`, error);
    }
  }

  /** Saved when a burst is over: to write a long list takes as long as to draw a screen. */
  add(item: T): void {
    this.items = [...this.items, item].slice(-this.limit);
    this.cancelSave?.();
    this.cancelSave = scheduleIdleTask(() => void this.save(), { delayMs: SAVE_DELAY_MS });
  }

  private async save(): Promise<void> {
    try {
      const { kept, text } = newestThatFit(this.items);
      this.items = kept;
      await keyValue.set(this.key, text);
    } catch (error) {
      console.error(`持久化${this.name}失败:`, error);
    }
  }

  async clear(): Promise<void> {
    this.cancelSave?.();
    this.items = [];
    try {
      await keyValue.remove(this.key);
    } catch (error) {
      console.error(`持久化${this.name}失败:`, error);
    }
  }
}
