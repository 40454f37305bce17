// The pictures of a document, found in its text.
import { ASSET_WEBVIEW_BASE_URL } from '@/rich-text/text/assetContent';
import { decodeEntities } from '@/rich-text/text/decodeEntities';
import { IMAGE_SOURCE_ATTRIBUTES, SRCSET_ATTRIBUTES } from './imageAttributes';

export const SHARE_IMAGE_EXTENSIONS = ['jpg', 'jpeg', 'png', 'webp', 'gif', 'svg', 'avif', 'heic', 'heif'];

/** All addresses under which the document may ask for a picture, each once. */
export function extractHtmlImageUrls(html: string): string[] {
  const addresses = new Set<string>();
  const add = (reference: string | undefined) => {
    const address = normalizeShareImageUrl(reference ?? '');
    if (address) addresses.add(address);
  };
  // Up to the last place where something ends: a thousand open tags would each be followed to the end of the text.
  const tagged = html.slice(0, html.lastIndexOf('>') + 1);
  for (const [tag, name] of tagged.matchAll(/<(img|source|image|video|meta)\b[^>]*>/gi)) {
    valuesOf(tag, SOURCE_ATTRIBUTE).forEach(add);
    for (const list of valuesOf(tag, SRCSET_ATTRIBUTE)) {
      decodeEntities(list)
        .split(',')
        .forEach((candidate) => add(candidate.trim().split(/\s+/)[0]));
    }
    if (/^meta$/i.test(name ?? '') && /og:image|twitter:image/i.test(tag)) {
      add(valuesOf(tag, CONTENT_ATTRIBUTE)[0]);
    }
  }
  for (const [, reference = ''] of html.slice(0, html.lastIndexOf(')') + 1).matchAll(/url\(([^)]*)\)/gi)) {
    if (looksLikeShareImageUrl(normalizeShareImageUrl(reference))) add(reference);
  }
  return [...addresses];
}

const attribute = (names: readonly string[]) =>
  new RegExp(`\\b(?:${names.join('|')})\\s*=\\s*(?:"([^"]*)"|'([^']*)'|([^\\s"'<>]+))`, 'gi');

const SOURCE_ATTRIBUTE = attribute(IMAGE_SOURCE_ATTRIBUTES);
const SRCSET_ATTRIBUTE = attribute(SRCSET_ATTRIBUTES);
const CONTENT_ATTRIBUTE = attribute(['content']);

const valuesOf = (tag: string, name: RegExp) =>
  Array.from(tag.matchAll(name), ([, double, single, bare]) => double ?? single ?? bare ?? '');

/** An absolute web address, or "" for anything else. */
export function normalizeShareImageUrl(reference: string): string {
  const text = decodeEntities(reference).trim().replace(/^["']/, '').replace(/["']$/, '');
  if (!text || /^(?:data:|blob:|mailto:|javascript:|#)/i.test(text)) return '';
  try {
    const isWhole = /^(?:https?:)?\/\//i.test(text);
    const { href } = isWhole
      ? new URL(text.replace(/^\/\//, 'https://'))
      : new URL(text, ASSET_WEBVIEW_BASE_URL);
    return /^https?:\/\//i.test(href) ? href : '';
  } catch {
    return '';
  }
}

/** Whether an address names a picture: by its ending, or by what it asks a service for. */
export const looksLikeShareImageUrl = (address: string): boolean =>
  SHARE_IMAGE_EXTENSIONS.includes(getUrlExtension(address)) ||
  /\/image|image\/|[?&](?:format|mime|type)=image|x-oss-process=image/i.test(address);

export function getUrlExtension(address: string): string {
  let path = address.split(/[?#]/, 1)[0] ?? '';
  try {
    path = new URL(address).pathname;
  } catch {
    // The text itself has to do.
  }
  return path.slice(path.lastIndexOf('.') + 1).toLowerCase();
}
