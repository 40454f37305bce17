// Documents that agents and reports write, and what else may come in their place.
import { AssetHostUrl } from '@/core/config/RuntimeConfig';
import { hasPairOfTags } from './markup';

export type AssetContentType =
  'empty' | 'imageUrl' | 'htmlDocument' | 'htmlFragment' | 'markdown' | 'plainText';

/** Where the documents' relative addresses lead, and where their shared styles and fonts are. */
export const ASSET_WEBVIEW_BASE_URL = AssetHostUrl;

const SHARED_STYLESHEET = `${ASSET_WEBVIEW_BASE_URL}public/asset-shared.css`;
const SHARED_STYLESHEET_V2 = `${ASSET_WEBVIEW_BASE_URL}public/asset-shared-v2.css`;

/** By the server's code of a language. */
const FONT_FILES = new Map([
  ['zh', 'font-zh-cn.css'],
  ['zh-TW', 'font-zh-tw.css'],
  ['en', 'font-en.css'],
  ['ja', 'font-ja.css'],
  ['ko', 'font-ko.css'],
  ['vi', 'font-en.css'],
]);

/**
 * The first check that fits wins, so the order matters: a heading followed by a closed b element
 * is a fragment, not markdown. The download address counts only while the content is blank.
 */
export function resolveAssetContentType(content: unknown, downloadUrl?: unknown): AssetContentType {
  const text = asText(content).trim();
  if (text === '') return isLikelyAssetImageUrl(downloadUrl) ? 'imageUrl' : 'empty';
  if (isAssetHtmlDocument(text)) return 'htmlDocument';
  if (isLikelyAssetImageUrl(text)) return 'imageUrl';
  if (hasElement(text)) return 'htmlFragment';
  return hasMarkdown(text) ? 'markdown' : 'plainText';
}

export function isLikelyAssetImageUrl(value: unknown): boolean {
  const text = asText(value).trim();
  return (
    (!/\s/.test(text) && IMAGE_ADDRESS.test(text)) ||
    // A service that makes pictures is known by what it is asked for.
    /^https?:\/\/\S+(?:[?&](?:format|fm|ext|mime|type)=image|x-oss-process=image)/i.test(text)
  );
}
const IMAGE_ADDRESS = /^https?:\/\/\S+\.(?:png|jpe?g|gif|webp|bmp|svg|avif|heic|heif)(?:[?#]\S*)?$/i;

export const isAssetHtmlDocument = (value: unknown): boolean =>
  /^\s*(?:<!doctype\s+html\b|(?:<!doctype\s+html[^>]*>\s*)?<html[\s>])/i.test(asText(value));

/**
 * No tag can end behind the last >, so the text is cut there; otherwise each unclosed br would
 * send the pattern searching to the end.
 */
const hasElement = (text: string) =>
  hasPairOfTags(text) ||
  /<(?:br|hr|img|source|picture|video|canvas|svg)\b[^>]*>/i.test(text.slice(0, text.lastIndexOf('>') + 1));

const hasMarkdown = (text: string) => MARKDOWN_SIGNS.some((sign) => sign.test(text)) || hasLink(text);

/**
 * None of these has the g flag, which would make test() carry its place over from one text to the
 * next.
 */
const MARKDOWN_SIGNS = [
  /^#{1,6}\s/m,
  /^[^\S\r\n]*(?:[-*+>]|\d+\.)\s/m,
  /```|`[^`]+`/,
  /\*\*[^*]+\*\*|__[^_]+__/,
  /^[^\S\r\n]*\|.+\|[^\S\r\n]*$/m,
];

/** `[label](target)`, also over several lines. */
function hasLink(text: string): boolean {
  // Walks the pieces between closing square brackets. For [a](b) they are "[a" and "(b)": end
  // becomes 2, target 3, and the last round bracket, at 5, lies behind target + 1, so there is a
  // link. An empty target, as in [a](), does not count.
  const lastBracket = text.lastIndexOf(')');
  let end = -1;
  return text.split(']').some((part, index, parts) => {
    const target = end + 1;
    end = target + part.length;
    return (
      index > 0 &&
      part.startsWith('(') &&
      parts[index - 1]?.includes('[') &&
      text[target + 1] !== ')' &&
      lastBracket > target + 1
    );
  });
}

/**
 * Codes must match to the letter; one without an entry gives undefined, on which
 * injectAssetStylesheetOnce adds nothing.
 */
export function getAssetFontCssUrl(locale: string | null | undefined): string | undefined {
  const file = FONT_FILES.get(locale ?? '');
  return file && `${ASSET_WEBVIEW_BASE_URL}public/fonts/${file}`;
}

/**
 * An address found anywhere in the text counts as present, so repeated calls add one link. It goes
 * before the end of the head, else into a new head right behind the html tag, else in front of
 * everything.
 */
export function injectAssetStylesheetOnce(html: string, address: string | undefined): string {
  if (!address || html.includes(address)) return html;
  const link = `<link rel="stylesheet" href="${address}"/>`;
  const headEnd = html.search(/<\/head>/i);
  if (headEnd >= 0) return insertAt(html, headEnd, `${link}\n`);
  const root = /<html(?=[\s>])[^>]*>/i.exec(html);
  if (root) return insertAt(html, root.index + root[0].length, `<head>${link}</head>`);
  return `${link}\n${html}`;
}

/** A document with today's shared styles and the fonts of the reader's language. */
export function prepareAssetHtmlForWebView(html: string, { locale }: { locale?: string } = {}): string {
  const tagsEnd = html.lastIndexOf('>') + 1;
  // The outer pattern finds link tags, the inner one the first quoted href in each. Name, spacing
  // and quotes are put back as they were.
  const withStyles = html
    .slice(0, tagsEnd)
    .replace(/<link\b[^>]*>/gi, (link) =>
      link.replace(
        /(\bhref\s*=\s*)(["'])(.*?)\2/i,
        (attribute, name: string, quote: string, address: string) =>
          isSharedStylesheet(address) ? `${name}${quote}${SHARED_STYLESHEET}${quote}` : attribute,
      ),
    );
  return injectAssetStylesheetOnce(withStyles + html.slice(tagsEnd), getAssetFontCssUrl(locale));
}

/**
 * Compares the whole address, host included, but without query or fragment, so a version such as
 * ?v=3 makes no difference.
 */
function isSharedStylesheet(address: string): boolean {
  const file = address.split(/[?#]/, 1)[0]?.toLowerCase();
  return file === SHARED_STYLESHEET.toLowerCase() || file === SHARED_STYLESHEET_V2.toLowerCase();
}

/** A document with a disclaimer at its end, whose links to places in itself work without an address of its own. */
export function prepareAssetHtmlForDisplay(html: string, disclaimer: string): string {
  const end = `<footer style="${FOOTER_STYLE}">${escapeHtml(disclaimer)}</footer>\n<script>${ANCHOR_SCRIPT}</script>`;
  const bodyEnd = html.search(/<\/body>/i);
  return bodyEnd < 0 ? `${html}\n${end}` : insertAt(html, bodyEnd, `${end}\n`);
}

const FOOTER_STYLE =
  'padding:16px 24px 24px;font-family:system-ui,sans-serif;font-size:12px;line-height:1.5;' +
  'text-align:center;overflow-wrap:anywhere;color:#999999';

/**
 * Scrolls by hand, so a second click on the same link works though the hash stays the same. For an
 * unknown id getElementById gives null, and the catch swallows the error that follows. A closing
 * script tag in this text would end the element early.
 */
const ANCHOR_SCRIPT = `
document.addEventListener('click', function (event) {
  try {
    var link = event.target.closest('a[href]');
    var href = link && link.getAttribute('href');
    if (!href || href.charAt(0) !== '#') return;
    event.preventDefault();
    if (location.hash !== href) location.hash = href;
    document.getElementById(decodeURIComponent(href.slice(1))).scrollIntoView();
  } catch (error) {}
});
`;

const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};
/**
 * One pass, so the & of a fresh entity is not escaped again. Each character in the pattern needs
 * its entry in ENTITIES, or it would vanish.
 */
export const escapeHtml = (text: string): string =>
  text.replace(/[&<>"']/g, (character) => ENTITIES[character] ?? '');

/**
 * Joined from slices, since replace would read a $& in the addition as a pattern.
 */
const insertAt = (text: string, place: number, addition: string) =>
  text.slice(0, place) + addition + text.slice(place);

const asText = (value: unknown) => (value === null || value === undefined ? '' : String(value));
