import { recordOf, textOf } from '@/core/util/json';
import type { ConversationState } from '../Conversation';
import type { InstructionTask } from '../sending';

export type InstructionQueueItem = Pick<InstructionTask, 'taskId' | 'resourceId' | 'displayName'>;

/** What waits in the conversation on the screen. */
export const instructionQueueItems = ({
  waitingInstructions,
  threadId,
}: Pick<ConversationState, 'waitingInstructions' | 'threadId'>): InstructionQueueItem[] =>
  waitingInstructions
    .filter((task) => task.threadId === threadId)
    .map(({ taskId, resourceId, displayName }) => ({ taskId, resourceId, displayName }));

/** Fails on a damaged text. `undefined` when nothing is stored, or no list. */
export function readTasks(text: string | null, defaultName: string): InstructionTask[] | undefined {
  const stored: unknown = JSON.parse(text || 'null');
  if (!Array.isArray(stored)) return undefined;
  return stored
    .map(recordOf)
    .map((task) => ({
      taskId: textOf(task.taskId),
      resourceId: textOf(task.resourceId),
      skillId: textOf(task.skillId) || undefined,
      instructionData: task.instructionData ? recordOf(task.instructionData) : undefined,
      profileName: textOf(task.profileName).trim(),
      threadId: textOf(task.threadId),
      displayName: textOf(task.displayName).trim() || defaultName,
    }))
    .filter(({ taskId, resourceId }) => taskId && resourceId);
}
