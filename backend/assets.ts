// The documents and pictures that agents have made for people.
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { z } from 'zod';
import type { Asset } from '../src/creations/types';
import { sampleNamed } from './assets/samples';
import { sayIn, type Say } from './chart/words';
import { ok, readBody, refuse, type Call, type Env } from './lib/call';
import { ids, search, searchQuery } from './lib/search';
import { signedIn } from './lib/sessions';
import type { Store } from './lib/store';

export const RETRIES_ALLOWED = 3;
const MAKING_AGAIN_MS = 8_000;

export interface StoredAsset extends Asset {
  userId: string;
  status: NonNullable<Asset['status']>;
  retryCount: number;
  createdAt: string;
  updatedAt: string;
  /** Until then it is being made. */
  readyAt?: number;
  /** Its name and content are written when somebody reads them, in their language. */
  sample?: string;
}

const table = (store: Store) => store.table<StoredAsset>('assets');

export const assets = new Hono<Env>()
  .post('/rest/assets/search', async (c) => {
    const { user } = await signedIn(c);
    const query = await readBody(c, searchQuery.extend({ includeAllStatuses: z.boolean().default(false) }));
    const own = assetsOf(c.var.store, user.id).filter(
      // Who asks for one by its id learns how it is doing.
      ({ status }) => query.includeAllStatuses || 'id' in query.filter || status === 'SUCCESS',
    );
    return ok(
      c,
      search(
        own.map((asset) => readable(c, asset)),
        query,
      ),
    );
  })
  .post('/rest/assets/get-config', async (c) => {
    await signedIn(c);
    return ok(c, { assetTypes: assetTypes(sayIn(c.req.header('x-locale'))) });
  })
  .post('/rest/assets/delete', async (c) => {
    const { user } = await signedIn(c);
    const { filter } = await readBody(c, z.object({ filter: z.object({ id: ids }) }));
    for (const { id } of assetsOf(c.var.store, user.id)) {
      if (filter.id.includes(id)) table(c.var.store).delete(id);
    }
    // Also when some were gone before: the app repeats a call whose answer was lost.
    return ok(c);
  })
  .post('/rest/assets/retry', async (c) => {
    const { id } = await readBody(c, z.object({ id: z.string() }));
    const asset = await ownAsset(c, id);
    if (asset.status !== 'FAILED' || asset.retryable === false) return refuse(400, 'Nothing to try again');
    if (asset.retryCount >= RETRIES_ALLOWED) return refuse(429, 'Tried too often');
    changeAsset(asset, {
      status: 'PROCESSING',
      retryCount: asset.retryCount + 1,
      readyAt: Date.now() + MAKING_AGAIN_MS,
    });
    return ok(c, { accepted: true, retryCount: asset.retryCount });
  });

/** What kinds there are. A name may come in the reader's language alone, or in all of them. */
const assetTypes = (say: Say) => [
  { type: 'PICTURE', name: say('图片', 'Pictures', '画像', '그림', 'Hình ảnh') },
  {
    type: 'ANNUAL_REPORT',
    name: {
      en: 'Annual reports',
      zh_cn: '年度报告',
      zh_tw: '年度報告',
      ja: '年間レポート',
      ko: '연간 보고서',
      vi: 'Báo cáo năm',
    },
  },
  { type: 'RELATION_MATCH', name: say('合盘', 'Matches', '相性', '궁합', 'Hợp mệnh') },
  { type: 'DOCUMENT', name: say('文档', 'Documents', '文書', '문서', 'Tài liệu') },
];

/** Finished at once, unless a status or the time at which it will be ready is given. */
export function addAsset(store: Store, userId: string, given: Partial<StoredAsset>): StoredAsset {
  // No two are equally new, or the order of the list would be left to chance.
  const newest = Math.max(0, ...assetsOf(store, userId).map(({ createdAt }) => Date.parse(createdAt)));
  const now = new Date(Math.max(Date.now(), newest + 1)).toISOString();
  const asset: StoredAsset = {
    id: randomUUID(),
    userId,
    retryCount: 0,
    retryable: true,
    status: given.readyAt ? 'PROCESSING' : 'SUCCESS',
    createdAt: now,
    updatedAt: now,
    ...given,
  };
  table(store).set(asset.id, asset);
  return asset;
}

export function changeAsset(asset: StoredAsset, changes: Partial<StoredAsset>): void {
  Object.assign(asset, changes, { updatedAt: new Date().toISOString() });
}

export function assetsOf(store: Store, userId: string): StoredAsset[] {
  const own = [...table(store).values()].filter((asset) => asset.userId === userId);
  for (const asset of own) {
    const isReady = asset.status === 'PROCESSING' && Date.now() >= (asset.readyAt ?? Infinity);
    if (isReady) changeAsset(asset, { status: 'SUCCESS' });
  }
  return own;
}

export async function ownAsset(c: Call, id: string): Promise<StoredAsset> {
  const { user } = await signedIn(c);
  return assetsOf(c.var.store, user.id).find((asset) => asset.id === id) ?? refuse(404, 'No such asset');
}

/** As the app gets it. Long texts are written only if they are asked for. */
export function readable(c: Call, { sample: sampleName, readyAt: _, ...asset }: StoredAsset): Asset {
  const locale = c.req.header('x-locale');
  const sample = sampleName ? sampleNamed(sampleName) : undefined;
  const { thumbnailUrl, assetUrl } = { ...sample, ...asset };
  const here = new URL(c.req.url).origin;
  return {
    ...asset,
    name: asset.name ?? (sample ? sayIn(locale)(...sample.name) : ''),
    // Addresses are signed anew for each answer.
    ...(thumbnailUrl && { thumbnailUrl: `${new URL(thumbnailUrl, here)}?signed=${Date.now()}` }),
    // Whoever fetches a file doesn't say in which language.
    ...(assetUrl && { assetUrl: `${new URL(assetUrl, here)}?locale=${locale ?? 'en'}` }),
    get appScreen() {
      const text = asset.appScreen ?? sample?.write(locale ?? 'en') ?? '';
      return asset.status === 'SUCCESS' ? text.replace(OWN_ADDRESS, `$1${here}$2`) : undefined;
    },
  };
}

/** Texts name the files of this server by their paths. */
const OWN_ADDRESS = /(^|["'(])(\/(?:files|public)\/)/g;
