import { normalizeResourceType, rowText, type Rows } from '../rows';
import type { AgentMessage, MessagePart } from '../types';

/**
 * The edit of an earlier question: what it takes along and leaves out, and whether the server shows it yet. Also tells
 * messages of the server from rows that were made on the device. Nothing here changes what it is given.
 */

export interface MessageEditPlan {
  /** The server's id of the edited question. */
  replaceMessageId: string;
  targetIndex: number;
  /** Where the turn begins: with what the user sent along, else with the question. */
  turnStartIndex: number;
  replacementInput: MessagePart[];
  /** What to show while the edit runs. */
  optimisticMessages: AgentMessage[];
}

export const getComparableMessageEditText = (value: unknown): string =>
  value === null || value === undefined ? '' : String(value).trim();

/** Empty for a row that the server hasn't confirmed. */
export function getAgentMessageServerId(message?: AgentMessage | null): string {
  const isFromServer = (id: string) => id !== '' && !id.startsWith('local_');
  return [message?.id, message?.messageId].map(getComparableMessageEditText).find(isFromServer) ?? '';
}

export function hasAgentMessageServerId(message: AgentMessage, id: string): boolean {
  const wanted = id.trim();
  if (!wanted || wanted.startsWith('local_')) return false;
  return [message.id, message.messageId].some((own) => getComparableMessageEditText(own) === wanted);
}

export const getAgentMessageType = ({ type, resource }: AgentMessage): 'TEXT' | 'RESOURCE' =>
  type || (resource ? 'RESOURCE' : 'TEXT');

/** Nothing when the message can't be edited so. `hasMoreMessagesBefore`: there are older messages than the first one. */
export function buildMessageEditPlan(
  messages: Rows,
  target: AgentMessage,
  newText: string,
  { hasMoreMessagesBefore = false } = {},
): MessageEditPlan | undefined {
  const content = newText.trim();
  const replaceMessageId = getAgentMessageServerId(target);
  if (!content || !replaceMessageId) return undefined;

  const targetIndex = messages.findIndex(
    (message) => message === target || hasAgentMessageServerId(message, replaceMessageId),
  );
  const question = messages[targetIndex];
  if (!question || !isUserText(question)) return undefined;
  const turnStartIndex = getTurnStart(messages, targetIndex);
  // The turn may begin among the messages that aren't loaded.
  if (turnStartIndex === 0 && hasMoreMessagesBefore) return undefined;

  const resources = messages.slice(turnStartIndex, targetIndex);
  const updatedAt = new Date().toISOString();
  return {
    replaceMessageId,
    targetIndex,
    turnStartIndex,
    replacementInput: [...resources.flatMap(toResourcePart), { type: 'TEXT', text: content }],
    optimisticMessages: [
      ...messages.slice(0, turnStartIndex),
      ...resources.map((row) => ({ ...row, content })),
      { ...question, content, text: content, updatedAt },
    ],
  };
}

/** People and documents stand directly before the question that they were sent with. */
export function getTurnStart(messages: Rows, questionIndex: number): number {
  let start = questionIndex;
  while (isUserResource(messages[start - 1])) start--;
  return start;
}

/** None for a kind that can't be sent. */
export function toResourcePart({ resource }: AgentMessage): MessagePart[] {
  const type = normalizeResourceType(resource?.type);
  const isSendable = type === 'PROFILE' || type === 'INSTRUCTION' || type === 'ASSET';
  return isSendable && resource?.id ? [{ type: 'RESOURCE', resource: { type, id: resource.id } }] : [];
}

export interface ReplacementSnapshotInspection {
  /** The edit is there, with all that it brought. */
  visible: boolean;
  /** The server keeps the id of an edited question, or makes a new message of it. */
  identityMode: 'preserved-id' | 'recreated-id' | 'pending';
  expectedTextPresent: boolean;
  targetByReplaceIdFound: boolean;
  targetTextMatches: boolean;
  latestUserTextFound: boolean;
  latestUserTextMatches: boolean;
  latestUserRetainsReplaceId: boolean;
  latestUserServerId: string;
  hasResponseAfterCandidate: boolean;
  /** The reply is known to have begun or ended. */
  completionObserved: boolean;
}

/** Whether these messages of the server show the edit. */
export function inspectMessageReplacementSnapshot(
  messages: Rows,
  replaceMessageId: string,
  expectedText: string,
  options: {
    order?: 'ascending' | 'descending';
    allowRecreatedId?: boolean;
    streamCompleted?: boolean;
    observedProcessing?: boolean;
  } = {},
): ReplacementSnapshotInspection {
  const rows = options.order === 'descending' ? [...messages].reverse() : messages;
  const expected = expectedText.trim();
  const says = (row?: AgentMessage) =>
    expected !== '' && !!row && getComparableMessageEditText(rowText(row)) === expected;

  const target = rows.find((row) => isUserText(row) && hasAgentMessageServerId(row, replaceMessageId));
  const latestIndex = rows.findLastIndex(isUserText);
  const latest = rows[latestIndex];
  const latestUserServerId = getAgentMessageServerId(latest);

  const isPreserved = !!target && target === latest && says(target);
  const isRecreated = !!options.allowRecreatedId && !target && latestUserServerId !== '' && says(latest);
  const identityMode = isPreserved ? 'preserved-id' : isRecreated ? 'recreated-id' : 'pending';

  const hasResponseAfterCandidate =
    identityMode !== 'pending' && rows.slice(latestIndex + 1).some(({ from }) => from === 'AI');
  const completionObserved =
    !!options.streamCompleted || !!options.observedProcessing || hasResponseAfterCandidate;
  return {
    visible: identityMode !== 'pending' && completionObserved,
    identityMode,
    expectedTextPresent: expected !== '',
    targetByReplaceIdFound: !!target,
    targetTextMatches: says(target),
    latestUserTextFound: !!latest,
    latestUserTextMatches: says(latest),
    latestUserRetainsReplaceId: !!latest && hasAgentMessageServerId(latest, replaceMessageId),
    latestUserServerId,
    hasResponseAfterCandidate,
    completionObserved,
  };
}

const PENDING_CODE = 'REPLACEMENT_SNAPSHOT_PENDING';

/** Nothing is wrong: the server needs more time. */
export class ReplacementSnapshotPendingError extends Error {
  override readonly name = 'ReplacementSnapshotPendingError';
  readonly code = PENDING_CODE;

  constructor(readonly inspection: ReplacementSnapshotInspection) {
    super('Edited message is not visible in the primary message store yet');
  }
}

export const isReplacementSnapshotPendingError = (error: unknown): boolean =>
  typeof error === 'object' && error !== null && 'code' in error && error.code === PENDING_CODE;

export const isUserText = (row: AgentMessage): boolean =>
  row.from === 'USER' && getAgentMessageType(row) === 'TEXT';

const isUserResource = (row?: AgentMessage): boolean =>
  row?.from === 'USER' && getAgentMessageType(row) === 'RESOURCE' && !!row.resource?.id;
