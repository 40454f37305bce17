import { joinOf } from '../markdown/tree';
import { applyPalaceTransforms } from '../palace/applyPalaceTransforms';
import { findStretches, replaceSpans } from '../palace/blocks';
import { unwrapUnknown } from '../text/elements';
import { svgToImages } from '../text/inlineSvg';
import { markdownParser } from '../text/markdownParser';

/** A report's text as HTML that phones can lay out. `transformHtml` is the caller's rewrite; it still sees drawings. */
export function reportHtml(text: string, transformHtml?: (html: string) => string): string {
  const html = repairInlineCss(readLeftMarkdown(markdownParser.render(unwrapUnknown(text))));
  const charted = applyPalaceTransforms(html);
  return repairInlineCss(svgToImages(runOn(transformHtml?.(charted) ?? charted)));
}

const STYLED_SPAN = /<span\b[^<>]*\sstyle\s*=/i;
const LINE_MARK = /^[ \t]*(?:#{1,6}|[-*+]|\d+\.)\s/m;

/**
 * Behind a styled span, an indented line counts as part of its paragraph: lists and headings there stay unread. Such
 * paragraphs are read once more.
 */
function readLeftMarkdown(html: string): string {
  if (!STYLED_SPAN.test(html)) return html;
  return replaceSpans(html, findStretches(html, 'p'), (paragraph) => {
    const start = paragraph.indexOf('>') + 1;
    const inner = paragraph.slice(start, paragraph.lastIndexOf('</'));
    const hasMarkdown = LINE_MARK.test(inner) || /(?:\*\*|__)\S/.test(inner);
    if (!hasMarkdown || !STYLED_SPAN.test(inner)) return paragraph;
    const outdented = inner.replace(/^[ \t]+(?=(?:#{1,6}|[-*+]|\d+\.)\s)/gm, '').trim();
    return `<div${paragraph.slice(2, start)}${markdownParser.render(outdented)}</div>`;
  });
}

/** Writes what phones don't read in CSS in a way that they do. */
export const repairInlineCss = (html: string): string =>
  html
    .replace(/aspect-ratio:\s*([\d.]+)\s*\/\s*([\d.]+)/gi, 'aspect-ratio: $1/$2')
    .replace(/width:\s*min\([^,:]*,([^):]*)\)/gi, (_, width: string) => `width: ${width.trim()}`)
    .replace(/margin:\s*0\s+auto/gi, 'margin: 0; align-self: center');

/** Broken lines run on as one, without the blank that HTML would put between Chinese characters. */
function runOn(html: string): string {
  let before = '';
  let isBroken = false;
  let isCode = false;
  return html.replace(/<[^>]*>?|[^<]+/g, (piece) => {
    if (/^<br\b/i.test(piece)) {
      isBroken = true;
      return '';
    }
    if (piece.startsWith('<')) {
      if (/^<\/?pre\b/i.test(piece)) isCode = !piece.startsWith('</');
      return piece;
    }
    const joint = isBroken ? joinOf(before, piece) : '';
    isBroken = false;
    before = piece;
    return joint + (isCode ? piece : piece.replace(/([\u2e80-\u9fff\uff00-\uffef])\s*\n\s*/g, '$1'));
  });
}
