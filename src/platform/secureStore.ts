/** Secrets of the signed-in user: the keychain or keystore on phones, memory in plain Node. */
export interface SecureStore {
  get(key: string, service?: string): Promise<string | null>;
  set(key: string, value: string, service?: string): Promise<void>;
  remove(key: string, service?: string): Promise<void>;
}

const entries = new Map<string, string>();
const entryName = (key: string, service = '') => `${service}/${key}`;

export const secureStore: SecureStore = {
  get: async (key, service) => entries.get(entryName(key, service)) ?? null,
  set: async (key, value, service) => void entries.set(entryName(key, service), value),
  remove: async (key, service) => void entries.delete(entryName(key, service)),
};
