// Documents as they leave the app: one long page for a picture, printed pages for a PDF.
import { ASSET_WEBVIEW_BASE_URL, escapeHtml } from '@/rich-text/text/assetContent';
import { readAttributes } from '@/rich-text/text/attributes';
import {
  EXPORT_ROOT,
  flowStyles,
  PDF_BACKGROUND,
  pdfStyles,
  PRINT_RULES,
  type PdfColors,
} from './exportStyles';

interface ExportDocument {
  /** A document, or a part of one. */
  html: string;
  backgroundColor: string;
  rootClassName?: string;
  /** At the end of the head. */
  headContent?: string;
  footerHtml?: string;
  /** In front of the document's own content. */
  contentStart?: string;
}

export function buildAndroidShareExportHtmlDocument({
  html,
  backgroundColor,
  rootClassName = EXPORT_ROOT,
  headContent = '',
  footerHtml = '',
  contentStart = '',
}: ExportDocument): string {
  const base = /<base\b[^>]*\bhref\s*=/i.test(html) ? '' : `<base href="${ASSET_WEBVIEW_BASE_URL}">`;
  return [
    '<!DOCTYPE html>',
    '<html>',
    `<head>${base}`,
    contentOf('head', html),
    headContent,
    '</head>',
    `<body style="margin:0;padding:0;background:${backgroundColor}">`,
    `<main class="${rootClassName}">${contentStart}${contentOf('body', html) || html}</main>`,
    footerHtml,
    '</body>',
    '</html>',
  ].join('\n');
}

/** Between the first opening tag and the next closing one. */
function contentOf(name: string, html: string): string {
  const opening = new RegExp(`<${name}(?:\\s[^>]*)?>`, 'i').exec(html);
  if (!opening) return '';
  const content = html.slice(opening.index + opening[0].length);
  const end = content.search(new RegExp(`</${name}\\s*>`, 'i'));
  return end < 0 ? '' : content.slice(0, end);
}

/** For a picture of the whole document. */
export const buildAndroidDoctypeShareImageHtmlDocument = (html: string, backgroundColor: string): string =>
  buildAndroidShareExportHtmlDocument({
    html,
    backgroundColor,
    headContent: `<style>${flowStyles(backgroundColor)}</style>`,
    contentStart: `<script${looksOfBody(html)}>${KEEP_INNER_SPACING}</script>`,
  });

/** The class and the style of the document's own body. */
function looksOfBody(html: string): string {
  const attributes = readAttributes(/<body\s[^>]*>/i.exec(html)?.[0] ?? '');
  return ['class', 'style']
    .filter((name) => attributes.get(name))
    .map((name) => ` ${name}="${attributes.get(name)?.replace(/"/g, '&quot;')}"`)
    .join('');
}

/**
 * The body of a picture has no inner spacing. That of the document's own body, whose looks this script's element bears,
 * goes to the main element, before the document's scripts measure their places. The last style sheet is ours.
 */
const KEEP_INNER_SPACING = `(function (own, body, sheets) {
  var flow = sheets[sheets.length - 1], atOnce = ';transition:none!important', bare = body.style.cssText;
  flow.disabled = true;
  body.className = own.className;
  body.style.cssText = own.style.cssText + atOnce;
  var padding = getComputedStyle(body).padding;
  body.removeAttribute('class');
  body.style.cssText = bare + atOnce;
  flow.disabled = false;
  if (padding !== '0px') own.parentElement.style.cssText = 'padding:' + padding + atOnce;
  own.remove();
})(document.currentScript, document.body, document.styleSheets);`;

interface PdfDocument extends PdfColors {
  bodyHtml: string;
  /** Empty when there is none. */
  qrCodeDataUri: string;
  disclaimerText: string;
  footerBrandText: string;
  /** Rules that bring fonts along. */
  fontFaceCss: string;
}

export const buildAndroidSharePdfHtmlDocument = ({ bodyHtml, fontFaceCss, ...footer }: PdfDocument): string =>
  buildAndroidShareExportHtmlDocument({
    html: withPicturesAtOnce(bodyHtml),
    backgroundColor: PDF_BACKGROUND,
    rootClassName: `${EXPORT_ROOT} qm-share-pdf-body`,
    headContent:
      '<meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">' +
      `<style>${fontFaceCss}${pdfStyles(footer)}${flowStyles(PDF_BACKGROUND, PRINT_RULES)}</style>`,
    footerHtml: pdfFooter(footer),
  });

/** Nobody scrolls to the pictures of a printed page, which is what some of them wait for. */
function withPicturesAtOnce(html: string): string {
  // Behind the last bracket no tag can end, and each open one would be followed to the end of the text.
  const end = html.lastIndexOf('>') + 1;
  const tagged = html.slice(0, end).replace(/<img\b[^>]*>/gi, (image) => {
    const eager = image.replace(/\sloading\s*=\s*(?:"lazy"|'lazy'|lazy(?=[\s>]))/i, '');
    return /\ssrc\s*=/i.test(eager)
      ? eager
      : eager.replace(/\sdata-(?:original-|lazy-)?src(?=\s*=)/i, ' src');
  });
  return tagged + html.slice(end);
}

function pdfFooter({
  qrCodeDataUri,
  footerBrandText,
  disclaimerText,
}: Pick<PdfDocument, 'qrCodeDataUri' | 'footerBrandText' | 'disclaimerText'>): string {
  const line = (name: string, text: string) =>
    `<div class="qm-share-footer-${name}">${escapeHtml(text)}</div>`;
  const code = qrCodeDataUri && `<img class="qm-share-footer-qr" alt="" src="${escapeHtml(qrCodeDataUri)}">`;
  const lines = line('brand', footerBrandText) + (disclaimerText && line('disclaimer', disclaimerText));
  return `<footer class="qm-share-footer">${code}<div class="qm-share-footer-content">${lines}</div></footer>`;
}
