// Which pictures a message shows, so that they are there before the message is photographed.
import { isRecord, textOf } from '@/core/util/json';
import type { AgentMessage } from '@/chat/engine/types';

const MOST_IMAGES = 8;
const MOST_CHARACTERS = 120_000;
const DEEPEST = 3;

export const isHttpUrl = (text: string): boolean => /^https?:\/\//i.test(text);

/** An address as it stands in a sentence or in HTML: without the marks that follow it. */
export const normalizeUrl = (text: string): string =>
  (/^[^]*[^),.;:!?]/.exec(text.trim())?.[0] ?? '').replaceAll('&amp;', '&');

export function looksLikeImageUrl(text: string): boolean {
  const url = normalizeUrl(text);
  return (
    isHttpUrl(url) &&
    (/\.(png|jpe?g|gif|webp|bmp|svg|avif|hei[cf])(?=$|[?#])/i.test(url) ||
      /[?&](format|fm|ext|type)=image/i.test(url))
  );
}

/** Each ends where the next one may begin: no part of a text is read again for every beginning before it. */
const PLACES = [
  /<img\b[^<>]*?\ssrc\s*=\s*(?:"([^"]*)"|'([^']*)')/gi,
  /!\[[^[\]]*\]\((https?:\/\/[^\s()]+)\)/gi,
  /(https?:\/\/[^\s"'<>]+)/gi,
];

export function pickImageUrlsFromText(text: string): Set<string> {
  const urls = new Set<string>();
  const searched = text.slice(0, MOST_CHARACTERS);
  for (const place of PLACES) {
    for (const [, ...groups] of searched.matchAll(place)) {
      const url = normalizeUrl(groups.find(Boolean) ?? '');
      if (looksLikeImageUrl(url)) urls.add(url);
      if (urls.size === MOST_IMAGES) return urls;
    }
  }
  return urls;
}

/** The first eight, in the order in which they were found. */
export function collectImageUrlsFromMessage(message: AgentMessage | null | undefined): string[] {
  const urls = new Set<string>();
  const add = (found: Iterable<string>) => {
    for (const url of found) if (urls.size < MOST_IMAGES) urls.add(url);
  };
  const addWhole = (text: unknown) => {
    if (typeof text === 'string' && looksLikeImageUrl(text)) add([normalizeUrl(text)]);
  };
  const walk = (value: unknown, depth: number): void => {
    if (depth > DEEPEST || urls.size === MOST_IMAGES) return;
    if (typeof value === 'string') {
      add(pickImageUrlsFromText(value));
      addWhole(value);
    } else if (Array.isArray(value) || isRecord(value)) {
      for (const part of Object.values(value)) walk(part, depth + 1);
    }
  };

  const { text, content, resource } = message ?? {};
  for (const written of [text, content, resource?.widget]) add(pickImageUrlsFromText(textOf(written)));
  walk(resource?.data, 0);
  addWhole(resource?.downloadUrl);
  addWhole(resource?.appScreen);
  return [...urls];
}
