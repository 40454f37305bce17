// Pictures of documents as texts, so that a document brings them along wherever it is drawn.
import { logFailure } from '@/core/logs/logFailure';
import { withinTime } from '@/core/util/withinTime';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { ASSET_WEBVIEW_BASE_URL } from '@/rich-text/text/assetContent';
import { isFound } from './download';
import { extractHtmlImageUrls, getUrlExtension, SHARE_IMAGE_EXTENSIONS } from './imageAddresses';

/**
 * `size` counts against the byte budget of one prefetch, while the cache weighs the longer
 * `dataUri`: 12 bytes become 16 characters of base64, plus the prefix.
 */
export interface ShareImageResource {
  url: string;
  /** Of the file, in bytes. */
  size: number;
  dataUri: string;
  mimeType: string;
}

interface PrefetchOptions {
  maxCount?: number;
  timeoutMs?: number;
  maxTotalBytes?: number;
  /** For the log. */
  reason?: string;
  shouldCancel?: () => boolean;
}

/**
 * The next group starts when the whole group before it has ended, so one slow picture holds up
 * those that follow.
 */
const AT_ONCE = 4;
/**
 * A group begun 100 ms before the deadline still gets 250 ms, so a prefetch may end a little after
 * `timeoutMs`.
 */
const LEAST_WAIT_MS = 250;

/** As many of the document's pictures as come in time, by their addresses. Never fails. */
export async function prefetchHtmlImageDataUris(
  html: string,
  {
    maxCount = 60,
    timeoutMs = 8_000,
    maxTotalBytes = 20 * 1024 * 1024,
    reason = 'share',
    shouldCancel = () => false,
  }: PrefetchOptions = {},
): Promise<Record<string, string>> {
  const addresses = extractHtmlImageUrls(html).slice(0, maxCount);
  const deadline = Date.now() + timeoutMs;
  // Asked between groups only: calling off doesn't cut short a group that is already running.
  const isOver = () => Date.now() >= deadline || shouldCancel();
  const found: Record<string, string> = {};
  let totalBytes = 0;

  for (let start = 0; start < addresses.length && !isOver(); start += AT_ONCE) {
    const batch = addresses.slice(start, start + AT_ONCE).map(async (address) => {
      const wait = Math.max(LEAST_WAIT_MS, deadline - Date.now());
      try {
        // When the wait ends, the download isn't told. It may still finish and fill the cache for
        // a later call.
        return await withinTime(wait, getShareImageResource(address), 'No picture in time');
      } catch (error) {
        logFailure(`doctype share image resource prefetch skipped: ${withoutQuery(address)}`, error, 'warn');
        return null;
      }
    });
    // The results come in the order of the document, not of arrival, so the same sizes compete for
    // the budget in the same order. No member rejects, because each catches its own failure.
    for (const resource of await Promise.all(batch)) {
      // A smaller one may still find room.
      if (!resource || totalBytes + resource.size > maxTotalBytes) continue;
      totalBytes += resource.size;
      // The key is the normalized address. Where the document writes `&amp;`, the key has `&`.
      found[resource.url] = resource.dataUri;
    }
  }
  const embeddedUrls = Object.keys(found).length;
  console.log('doctype share image resource prefetch summary:', {
    reason,
    totalUrls: addresses.length,
    embeddedUrls,
    totalBytes,
    ...getDoctypeImageCacheStats(),
  });
  return found;
}

const MOST_ENTRIES = 32;
/**
 * Counted in characters of the data addresses: 10,485,760 of them hold about 7.8 million bytes of
 * pictures.
 */
const MOST_CHARACTERS = 10 * 1024 * 1024;

/** The least recently used first. */
const cache = new Map<string, ShareImageResource>();
/**
 * Lets callers who ask for the same address at the same time share one download.
 */
const inFlight = new Map<string, Promise<ShareImageResource | null>>();

export const getDoctypeImageCacheStats = () => ({
  entries: cache.size,
  cost: [...cache.values()].reduce((sum, { dataUri }) => sum + dataUri.length, 0),
});

/** Downloads that are still running go on, and fill it again. */
export function clearDoctypeImageDataUriCache(): void {
  cache.clear();
  // Someone who asks again for an address still on its way starts a second download.
  inFlight.clear();
}

export async function getShareImageResource(address: string): Promise<ShareImageResource | null> {
  const cached = cache.get(address);
  if (cached) {
    // Moves the entry to the end, where it is the last to be dropped.
    keep(cached);
    return cached;
  }
  const running = inFlight.get(address);
  if (running) return running;
  const download = downloadShareImageResource(address).then((resource) => {
    // After a clearing, a newer download may stand under this address. The older one must not
    // remove it.
    if (inFlight.get(address) === download) inFlight.delete(address);
    // A failure isn't remembered, so the next call tries again.
    if (resource) keep(resource);
    return resource;
  });
  inFlight.set(address, download);
  return download;
}

function keep(resource: ShareImageResource): void {
  // Setting a key that is already there would leave it in its old place, and the order of use
  // would be lost.
  cache.delete(resource.url);
  // Too long to keep, though the caller still gets it. Added all the same, it would push out the
  // others and then itself.
  if (resource.dataUri.length > MOST_CHARACTERS) return;
  cache.set(resource.url, resource);
  // A map goes through its keys in the order they were added. The new entry comes last and fits by
  // itself, so the loop returns before reaching its removal.
  for (const oldest of cache.keys()) {
    const { entries, cost } = getDoctypeImageCacheStats();
    if (entries <= MOST_ENTRIES && cost <= MOST_CHARACTERS) return;
    cache.delete(oldest);
  }
}

async function downloadShareImageResource(url: string): Promise<ShareImageResource | null> {
  // Stays empty when the download itself throws; then there is no file to release.
  let uri = '';
  try {
    const extension = getUrlExtension(url);
    const name = `picture.${SHARE_IMAGE_EXTENSIONS.includes(extension) ? extension : 'png'}`;
    const answer = await temporaryFiles.download(url, { kind: 'image', name, headers: AS_A_BROWSER });
    uri = answer.uri;
    if (!isFound(answer.status)) throw new Error(`Status ${answer.status}`);
    const size = await temporaryFiles.size(uri);
    const content = size > 0 ? await temporaryFiles.readBase64(uri) : '';
    if (!content) throw new Error('Empty file');
    const mimeType = inferImageMimeTypeFromBase64(content, url, answer.type);
    return { url, size, mimeType, dataUri: `data:${mimeType};base64,${content}` };
  } catch (error) {
    logFailure(`doctype share image resource prefetch failed: ${withoutQuery(url)}`, error, 'warn');
    return null;
  } finally {
    if (uri) await temporaryFiles.release(uri);
  }
}

/** Some hosts give their pictures to nobody else. */
const AS_A_BROWSER = {
  Accept: 'image/avif,image/webp,image/apng,image/svg+xml,image/*,*/*;q=0.8',
  Referer: ASSET_WEBVIEW_BASE_URL,
  'User-Agent':
    'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148',
};

/** Addresses are signed: what follows the path opens the file to whoever reads the log. */
const withoutQuery = (address: string) => address.split(/[?#]/, 1)[0];

/** By what the server says, else by how the file begins, else by its name. */
export function inferImageMimeTypeFromBase64(content: string, address: string, responseType: string): string {
  const type = responseType.split(';', 1)[0]?.trim().toLowerCase() ?? '';
  // A picture type from the server wins even over a differing beginning of the file.
  if (type.startsWith('image/')) return type;
  const [, known] = FILE_STARTS.find(([start]) => content.startsWith(start)) ?? [];
  return known ?? TYPES_BY_EXTENSION[getUrlExtension(address)] ?? 'image/png';
}

/**
 * Beginnings of the base64 text, so nothing needs decoding for the comparison.
 */
const FILE_STARTS = [
  ['/9j/', 'image/jpeg'],
  ['iVBOR', 'image/png'],
  ['R0lGOD', 'image/gif'],
  ['UklGR', 'image/webp'],
  ['PHN2Zy', 'image/svg+xml'],
  ['PD94bWwg', 'image/svg+xml'],
] as const;

/**
 * PNG is missing because it is the answer for whatever isn't found here.
 */
const TYPES_BY_EXTENSION: Partial<Record<string, string>> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  webp: 'image/webp',
  gif: 'image/gif',
  svg: 'image/svg+xml',
  avif: 'image/avif',
  heic: 'image/heic',
  heif: 'image/heif',
};
