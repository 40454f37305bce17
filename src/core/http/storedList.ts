import { keyValue } from '@/platform/keyValue';
import { newestThatFit } from '@/core/util/newestThatFit';

/** The newest entries of something, in memory and on the device. A store that fails costs no caller anything. */
export class StoredList<T> {
  private items: T[] = [];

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

  async add(item: T): Promise<void> {
    this.items = [...this.items, item].slice(-this.limit);
    try {
      // Some answers are large, and every request waits until its list is written.
      const { kept, text } = newestThatFit(this.items);
      this.items = kept;
      await keyValue.set(this.key, text);
    } catch (error) {
      console.error(`持久化${this.name}失败:`, error);
    }
  }

  async clear(): Promise<void> {
    this.items = [];
    try {
      await keyValue.remove(this.key);
    } catch (error) {
      console.error(`持久化${this.name}失败:`, error);
    }
  }
}
