// What the agents remember of each person.
import type { Store } from '../lib/store';

interface Memory {
  userId: string;
  disabled: boolean;
  memory: string[];
}

/**
 * Somebody without a row gets one by being looked up: enabled, with nothing remembered, and put
 * into the table.
 */
export function memoryOf(store: Store, userId: string): Memory {
  const table = store.table<Memory>('memories');
  const known = table.get(userId) ?? { userId, disabled: false, memory: [] };
  table.set(userId, known);
  return known;
}
