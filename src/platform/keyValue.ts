/** Texts that stay on the device. On phones and in the browser they are on disk; here, in plain Node, in memory. */
export interface KeyValueStore {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
  /** One entry for each key asked for; `null` where nothing is stored. */
  getMany(keys: readonly string[]): Promise<Record<string, string | null>>;
  removeMany(keys: readonly string[]): Promise<void>;
  keys(): Promise<string[]>;
}

const entries = new Map<string, string>();

export const keyValue: KeyValueStore = {
  get: async (key) => entries.get(key) ?? null,
  set: async (key, value) => void entries.set(key, value),
  remove: async (key) => void entries.delete(key),
  getMany: async (keys) => Object.fromEntries(keys.map((key) => [key, entries.get(key) ?? null])),
  removeMany: async (keys) => keys.forEach((key) => entries.delete(key)),
  keys: async () => [...entries.keys()],
};
