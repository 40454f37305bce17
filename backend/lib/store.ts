// Everything the back end remembers: tables in memory, kept in one JSON file that a restart reads again.
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';

const SAVE_DELAY_MS = 100;

export class Store {
  private readonly tables = new Map<string, Map<string, object>>();
  private savedText = '';
  private timer: ReturnType<typeof setTimeout> | undefined;

  /** Without a file everything ends with the process. */
  constructor(private readonly file = '') {
    if (!file || !existsSync(file)) return;
    this.savedText = readFileSync(file, 'utf8');
    const tables: Record<string, [string, object][]> = JSON.parse(this.savedText);
    for (const [name, entries] of Object.entries(tables)) this.tables.set(name, new Map(entries));
  }

  /** A table by its name; each group of calls names its own, and nobody else writes there another kind of record. */
  table<T extends object>(name: string): Map<string, T> {
    const table = this.tables.get(name) ?? new Map<string, object>();
    this.tables.set(name, table);
    return table as Map<string, T>;
  }

  /**
   * Soon writes what has changed. The server asks for it after every call; only work that goes on after its answer
   * has to ask by itself.
   */
  save() {
    if (this.file) this.timer ??= setTimeout(() => this.saveNow(), SAVE_DELAY_MS);
  }

  saveNow() {
    clearTimeout(this.timer);
    this.timer = undefined;
    const text = JSON.stringify(
      Object.fromEntries([...this.tables].map(([name, table]) => [name, [...table]])),
    );
    if (!this.file || text === this.savedText) return;
    mkdirSync(dirname(this.file), { recursive: true });
    // The old file stays whole until the new one is.
    writeFileSync(`${this.file}.new`, text, { mode: 0o600 });
    renameSync(`${this.file}.new`, this.file);
    this.savedText = text;
  }

  /** Removes every record that carries this `userId`, in all tables. */
  removeRecordsOf(userId: string) {
    for (const table of this.tables.values()) {
      for (const [key, record] of table) {
        if ('userId' in record && record.userId === userId) table.delete(key);
      }
    }
  }

  clear() {
    for (const table of this.tables.values()) table.clear();
  }
}
