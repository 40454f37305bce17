// An agent tells of an asset several times while it is made: each asset has one row, with the newest of everything.
import { isAsset, normalizeResourceType, type Rows } from '../rows';
import type { Asset } from '@/creations/types';
import type { AgentMessage, MessageResource } from '../types';

/** The row of a resource that has just come: it brings an earlier one up to date, or stands at the end. */
export function upsertResourceMessage(rows: Rows, message: AgentMessage): Rows {
  const { from, resource } = message;
  const isSame = (row: AgentMessage) =>
    row.from === from &&
    row.resource?.id === resource?.id &&
    normalizeResourceType(row.resource?.type) === normalizeResourceType(resource?.type);
  const first = resource?.id ? rows.find(isSame) : undefined;
  if (!first) return [...rows, message];
  return rows.flatMap((row) => {
    if (row === first) return { ...row, resource: { ...row.resource, ...resource } };
    return isSame(row) ? [] : row;
  });
}

/** Folds the rows of one asset into the first of them, and drops deleted assets. What the user sent isn't folded. */
export function reconcileAssetMessages(rows: Rows): Rows {
  const places = new Map<string, number>();
  const folded: AgentMessage[] = [];
  for (const row of rows) {
    const isFoldable = isAsset(row.resource) && row.resource?.id && row.from !== 'USER';
    const key = isFoldable ? `${row.from}:${row.resource?.id}` : '';
    const place = places.get(key);
    const first = place === undefined ? undefined : folded[place];
    if (place !== undefined && first) folded[place] = fold(first, row);
    else if (key) places.set(key, folded.push(row) - 1);
    else folded.push(row);
  }
  const left = folded.filter((row) => !isAsset(row.resource) || row.resource?.status !== 'DELETED');
  // Asked for at every step of a streaming answer: an untouched list must stay the same one.
  return left.length === rows.length ? rows : left;
}

/** What its card says of an asset reaches all its rows. */
export function withAssetChange(rows: Rows, asset: Asset): { rows: Rows; hasNewStatus: boolean } {
  const isOfAsset = (row: AgentMessage) => isAsset(row.resource) && row.resource?.id === asset.id;
  const status = asset.status ?? 'SUCCESS';
  const hasNewStatus = rows.some((row) => isOfAsset(row) && (row.resource?.status ?? 'SUCCESS') !== status);
  const news: MessageResource = {
    status,
    retryCount: asset.retryCount ?? 0,
    retryable: asset.retryable ?? undefined,
    ...(status === 'SUCCESS' && contentOf(asset)),
  };
  const changed = rows.map((row) =>
    isOfAsset(row) ? { ...row, resource: { ...row.resource, ...news } } : row,
  );
  return { rows: reconcileAssetMessages(changed), hasNewStatus };
}

/** What the asset lacks, its row keeps. */
const contentOf = ({ widget, data, appScreen, assetUrl }: Asset): MessageResource => ({
  ...(widget && { widget }),
  ...(data && { data }),
  ...(appScreen && { appScreen }),
  ...(assetUrl && { downloadUrl: assetUrl }),
});

const fold = (first: AgentMessage, later: AgentMessage): AgentMessage => ({
  ...first,
  ...later,
  createdAt: first.createdAt,
  resource: { ...first.resource, ...later.resource },
});
