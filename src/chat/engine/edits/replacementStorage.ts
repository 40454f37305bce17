import { SerialQueue } from '@/core/util/serialQueue';
import { keyValue } from '@/platform/keyValue';
import type { MessageReplacementRecord } from './replacementRecord';

/**
 * Where each user's unsettled edits outlive the app, and the session. All screens wait for one another here: a new one
 * reads what the one before it wrote last.
 */
const steps = new SerialQueue();

const keyOf = (userId: string) => `agent_chat_message_replacements_v1_${userId}`;

/** `null` when nothing is stored. */
export const loadReplacements = (userId: string): Promise<string | null> =>
  steps.run(() => keyValue.get(keyOf(userId)));

/** Fails as the check does, which is asked when the write's turn has come. */
export const saveReplacements = (
  userId: string,
  records: readonly MessageReplacementRecord[],
  check?: () => void,
): Promise<void> =>
  steps.run(async () => {
    check?.();
    await (records.length > 0
      ? keyValue.set(keyOf(userId), JSON.stringify(records))
      : keyValue.remove(keyOf(userId)));
  });
