import { reconcileAssetMessages } from '../flow/assetMessages';
import { isAsset, rowText, type Rows } from '../rows';
import type { ChatEntryIntent } from '../ChatEntryIntent';
import { buildRelationshipMatchThreadTag } from '../threads/threadTags';
import type { AgentMessage, AgentThread } from '../types';
import { getAgentMessageType, isUserText } from './messageEdit';

/** The name of a row on the screen, for as long as it is there. */
export function getMessageRowKey(row?: AgentMessage | null): string {
  if (!row) return '';
  const { clientId, messageId, id, createdAt, updatedAt, type, resource, from, content } = row;
  if (clientId) return `clientId_${clientId}`;
  if (messageId) return `messageId_${messageId}`;
  if (id) return `id_${id}`;
  if (createdAt) return `time_${createdAt}`;
  if (type === 'RESOURCE' && resource?.id) return named('resource', resource.type, resource.id, from);
  if (type !== 'TEXT' || !rowText(row)) return named(type, from, content, updatedAt);
  return named('text', from, rowText(row), '');
}

const named = (...parts: (string | undefined)[]) => parts.map((part) => part ?? '').join('_');

type Ids = ReadonlySet<string>;

/** Deleted assets aren't drawn, and an asset that the agent has named several times only once. */
export const getListRows = (messages: Rows, deletedAssetIds: Ids): Rows =>
  reconcileAssetMessages(messages).filter(
    ({ resource }) => !isAsset(resource) || !deletedAssetIds.has(resource?.id ?? ''),
  );

/** Those that the chat was opened with, and those that its thread is about. */
export function getRelationshipMatchAssetIds(
  { source, relationshipMatch }: Pick<ChatEntryIntent, 'source' | 'relationshipMatch'>,
  thread?: AgentThread,
): Set<string> {
  const ids = source === 'relationship_match' ? [relationshipMatch?.assetId.trim()] : [];
  const tag = thread?.tags?.find((name) => name.startsWith(MATCH_TAG));
  if (tag !== undefined) {
    const assets = thread?.resources?.filter(({ type }) => type === 'ASSET') ?? [];
    ids.push(...assets.map(({ id }) => id), tag.slice(MATCH_TAG.length));
  }
  return new Set(ids.flatMap((id) => id || []));
}

const MATCH_TAG = buildRelationshipMatchThreadTag('');

/** All that says how the rows are to be drawn. Whatever else comes to change their looks belongs here too. */
export interface RowSurroundings {
  messages: Rows;
  agentId: string;
  threadId: string;
  isBusy: boolean;
  isDeleting: boolean;
  isReplacementActive: boolean;
  canStartMessageSync: boolean;
  isEditing: boolean;
  /** Nothing can be asked at the moment, also not by a button of a row. */
  isInputDisabled: boolean;
  deletedAssetIds: Ids;
  /** Assets about two people that match, whose cards need no data of their own. */
  relationshipMatchAssetIds: Ids;
  /** The colours that rows use. */
  colours: readonly string[];
  language: string;
  isSystemShareActive: boolean;
  /** Of the message that is being shared. */
  sharedRowKey: string;
  baziFocused: boolean;
  activeFocusProfileId: string;
  instructionLoadingMap: Readonly<Record<string, boolean>>;
}

export interface RowStates {
  /** Cards of a person whom a newer card shows again. */
  hiddenResourceMessages: ReadonlySet<AgentMessage>;
  /** The row belongs to the turn that is under way. */
  isMessageActionSuppressed(row: AgentMessage): boolean;
  /** There is room for its actions, whether or not anything can be done at the moment: no row moves then. */
  shouldShowBottomActions(row: AgentMessage): boolean;
  canEditMessage(row: AgentMessage): boolean;
  /** A row is drawn again when this text changes. */
  getMessageRenderSignature(row: AgentMessage): string;
}

/** To be asked once for each change of the surroundings; the answers for the single rows then cost nothing. */
export function describeRows(around: RowSurroundings): RowStates {
  const hiddenResourceMessages = findRepeatedProfiles(around.messages);
  const rows = around.messages.filter((row) => hasDisplayableContent(row, around, hiddenResourceMessages));
  const runningTurn = around.isBusy ? findRunningTurn(rows) : new Set<string>();
  const closingRows = new Set(
    rows.filter(({ from }, index) => from === 'AI' && rows[index + 1]?.from !== 'AI').map(getMessageRowKey),
  );

  const isMessageActionSuppressed = (row: AgentMessage) => runningTurn.has(getMessageRowKey(row));
  const shouldShowBottomActions = (row: AgentMessage) => {
    const key = getMessageRowKey(row);
    return row.from !== 'AI' || !key || closingRows.has(key);
  };
  const canEditMessage = (row: AgentMessage) =>
    !around.isBusy && isUserText(row) && rowText(row).trim() !== '';

  const describeActions = (row: AgentMessage) => {
    if (!shouldShowBottomActions(row)) return 'no-bottom-actions';
    const canCopy = row.type !== 'RESOURCE' && rowText(row).trim() !== '';
    return [canEditMessage(row) && 'edit', 'share', canCopy && 'copy', 'delete'].filter(Boolean).join(',');
  };

  const before = [
    ...around.colours,
    around.language,
    around.canStartMessageSync ? 'replacement-storage-ready' : 'replacement-storage-loading',
    around.isReplacementActive ? 'replacement-syncing' : 'replacement-idle',
    around.isDeleting ? 'deleting' : 'deletion-idle',
    around.isSystemShareActive ? 'system-share' : 'system-share-idle',
  ].join('|');
  const getMessageRenderSignature = (row: AgentMessage) => {
    const key = getMessageRowKey(row);
    return [
      before,
      hiddenResourceMessages.has(row) ? 'hidden' : 'visible',
      isMessageActionSuppressed(row) ? 'message-actions-suppressed' : 'message-actions-active',
      describeActions(row),
      around.isEditing ? 'bottom-actions-disabled' : 'bottom-actions-enabled',
      (row.isUnsent || row.resource) && around.isInputDisabled ? 'input-disabled' : 'input-enabled',
      key && key === around.sharedRowKey ? 'sharing' : 'not-sharing',
      ...describeResource(row, around),
      around.agentId,
      around.threadId,
    ].join('|');
  };

  return {
    hiddenResourceMessages,
    isMessageActionSuppressed,
    shouldShowBottomActions,
    canEditMessage,
    getMessageRenderSignature,
  };
}

function describeResource({ resource }: AgentMessage, around: RowSurroundings): string[] {
  const id = resource?.id ?? '';
  const isMatch = isAsset(resource) && around.relationshipMatchAssetIds.has(id);
  const focus = [
    around.baziFocused ? 'focus-on' : 'focus-off',
    around.activeFocusProfileId === id ? 'focused' : 'not-focused',
  ].join(':');
  const running = around.instructionLoadingMap[id] ? 'instruction-loading' : 'instruction-idle';
  return [
    resource?.type ?? '',
    id,
    isMatch ? 'relationship' : '',
    resource?.type === 'PROFILE' ? focus : '',
    resource?.type === 'INSTRUCTION' ? running : '',
  ];
}

/** Only the newest card of a person stays. Those that the user sent always do. */
function findRepeatedProfiles(messages: Rows): Set<AgentMessage> {
  const repeated = new Set<AgentMessage>();
  const newest = new Map<string, AgentMessage>();
  const timeOf = ({ createdAt }: AgentMessage) => Date.parse(createdAt ?? '') || 0;
  for (const row of messages) {
    const { from, resource } = row;
    if (getAgentMessageType(row) !== 'RESOURCE' || from === 'USER') continue;
    if (resource?.type !== 'PROFILE' || !resource.id) continue;
    const other = newest.get(resource.id);
    const isNewer = !other || timeOf(row) >= timeOf(other);
    if (isNewer) newest.set(resource.id, row);
    if (other) repeated.add(isNewer ? other : row);
  }
  return repeated;
}

function hasDisplayableContent(
  row: AgentMessage,
  { deletedAssetIds, relationshipMatchAssetIds }: RowSurroundings,
  hidden: ReadonlySet<AgentMessage>,
): boolean {
  const { resource } = row;
  if (row.loading) return false;
  if (getAgentMessageType(row) === 'TEXT') return rowText(row).trim() !== '';
  if (!resource) return false;
  if (resource.type === 'PROFILE') return !hidden.has(row) && !!resource.id;
  if (resource.type === 'INSTRUCTION') return !!resource.data;
  if (!isAsset(resource) || resource.status === 'DELETED' || deletedAssetIds.has(resource.id ?? ''))
    return false;
  // What is being made, or has failed, shows as a card of its own.
  if (resource.status && resource.status !== 'SUCCESS') return true;
  return !!resource.widget || !!resource.data || relationshipMatchAssetIds.has(resource.id ?? '');
}

/** The newest question with what was sent along, and all that has come since. */
function findRunningTurn(rows: Rows): Set<string> {
  let start = rows.findLastIndex(({ from }) => from === 'USER');
  while (rows[start - 1]?.from === 'USER') start--;
  const keys = rows.slice(Math.max(start, 0)).map(getMessageRowKey);
  return new Set(keys.filter(Boolean));
}
