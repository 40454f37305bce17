import type { AgentMessage } from '@/chat/engine/types';

const instanceNames = new WeakMap<AgentMessage, string>();
let instanceCount = 0;

/** The list's name of a row. An answer that was watched as it grew keeps it when the server gives it an id. */
export function getListKey(row: AgentMessage | undefined): string {
  if (!row) return 'empty';
  const { clientId, messageId, id } = row;
  if (clientId?.startsWith('local_streaming_')) return `clientId_${clientId}`;
  if (messageId) return `messageId_${messageId}`;
  if (id) return `id_${id}`;
  if (clientId) return `clientId_${clientId}`;
  let name = instanceNames.get(row);
  if (!name) instanceNames.set(row, (name = `obj_${instanceCount++}`));
  return `instance_${name}`;
}

/** Changes when the row looks different. Long texts are told apart by their length and their ends. */
export function getContentSignature(row: AgentMessage): string {
  const { resource } = row;
  const data = resource?.data;
  return [
    getListKey(row),
    row.from,
    row.type,
    row.messageId,
    row.updatedAt,
    row.createdAt,
    row.loading && 'loading',
    row.loadingKind,
    row.isStreaming && 'streaming',
    row.isUnsent && 'unsent',
    digest(row.text),
    digest(row.content),
    resource?.type,
    resource?.id,
    resource && (resource.status ?? 'SUCCESS'),
    resource && (resource.retryCount ?? 0),
    resource?.retryable,
    data?.id,
    data?.updatedAt,
    digest(data?.typeName),
    digest(data?.title),
    digest(data?.subTitle),
    digest(data?.summary),
    digest(resource?.widget),
  ]
    .map((piece) => (piece === undefined || piece === null || piece === false ? '' : String(piece)))
    .join('|');
}

/** `outside` stands for all that changes the look of the row without being part of it. */
export const getRenderSignature = (row: AgentMessage, outside = ''): string =>
  outside ? `${getContentSignature(row)}::${outside}` : getContentSignature(row);

function digest(value: unknown): string {
  const text = typeof value === 'string' ? value : value ? JSON.stringify(value) : '';
  return text && `${text.length}:${text.slice(0, 32)}:${text.slice(-32)}`;
}
