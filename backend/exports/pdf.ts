// A plain PDF of titles and paragraphs. It names the fonts that every reader of PDFs brings for its language, so that
// none has to travel with the file.
import type { Call } from '../lib/call';

export interface PdfSection {
  title: string;
  paragraphs: string[];
}

/** By server locale: the font, its character set, and how texts are written in it. */
const FONTS = new Map(
  Object.entries<[name: string, ordering: string, encoding: string]>({
    zh: ['STSong-Light', 'GB1', 'UniGB-UCS2-H'],
    'zh-TW': ['MSung-Light', 'CNS1', 'UniCNS-UCS2-H'],
    ja: ['HeiseiMin-W3', 'Japan1', 'UniJIS-UCS2-H'],
    ko: ['HYSMyeongJo-Medium', 'Korea1', 'UniKS-UCS2-H'],
  }),
);

const PAGE = { width: 595, height: 842, margin: 64 };
const BODY = { size: 11, lineHeight: 19 };
const TITLE = { size: 20, lineHeight: 40 };

interface Line {
  text: string;
  style: typeof BODY;
}

export function answerPdf(c: Call, sections: readonly PdfSection[], locale: string): Response {
  const file = new Uint8Array(pdfOf(sections, locale));
  return c.body(file, 200, { 'Content-Type': 'application/pdf', 'Content-Length': String(file.length) });
}

export function pdfOf(sections: readonly PdfSection[], locale: string): Uint8Array {
  const [font, ordering, encoding] = FONTS.get(locale) ?? FONTS.get('zh')!;
  // None of these fonts knows the marks of Vietnamese, which can be read without them.
  const shown = (text: string) =>
    FONTS.has(locale) ? text : text.normalize('NFD').replace(/\p{M}/gu, '').replace(/đ/gi, 'd');
  const pages = sections.flatMap(({ title, paragraphs }) =>
    pagesOf({ title: shown(title), paragraphs: paragraphs.map(shown) }),
  );
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages.length} /Kids [${pages.map((_, index) => `${6 + index * 2} 0 R`).join(' ')}] >>`,
    `<< /Type /Font /Subtype /Type0 /BaseFont /${font} /Encoding /${encoding} /DescendantFonts [4 0 R] >>`,
    `<< /Type /Font /Subtype /CIDFontType0 /BaseFont /${font} /FontDescriptor 5 0 R /DW 1000 /W [1 95 500] ` +
      `/CIDSystemInfo << /Registry (Adobe) /Ordering (${ordering}) /Supplement 0 >> >>`,
    `<< /Type /FontDescriptor /FontName /${font} /Flags 6 /FontBBox [-25 -254 1000 880] /ItalicAngle 0 ` +
      '/Ascent 880 /Descent -120 /CapHeight 880 /StemV 93 >>',
    ...pages.flatMap((lines, index) => {
      const content = contentOf(lines);
      return [
        `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${PAGE.width} ${PAGE.height}] ` +
          `/Resources << /Font << /F1 3 0 R >> >> /Contents ${7 + index * 2} 0 R >>`,
        `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
      ];
    }),
  ];

  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = file.length;
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  file += `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${table}\n%%EOF\n`;
  return new TextEncoder().encode(file); // nothing but ASCII: places count characters
}

/** Each section begins on a page of its own. */
function pagesOf({ title, paragraphs }: PdfSection): Line[][] {
  const lines = [
    ...wrapped(title, TITLE),
    ...paragraphs.flatMap((text) => [...wrapped(text, BODY), { text: '', style: BODY }]),
  ];
  const pages: Line[][] = [];
  let room = 0;
  for (const line of lines) {
    room -= line.style.lineHeight;
    if (room < 0) {
      pages.push([]);
      room = PAGE.height - 2 * PAGE.margin - line.style.lineHeight;
    }
    pages.at(-1)?.push(line);
  }
  return pages;
}

/** Chinese may break anywhere; a word of letters moves to the next line whole. */
function wrapped(text: string, style: typeof BODY): Line[] {
  const most = (PAGE.width - 2 * PAGE.margin) / style.size;
  const widthOf = (piece: string) => [...piece].reduce((sum, sign) => sum + (sign < '\u0100' ? 0.5 : 1), 0);
  const lines = [''];
  for (const piece of text.match(/[!-~\u00a1-\u024f\u1e00-\u1eff]+|[^]/gu) ?? []) {
    const line = lines.at(-1)!;
    if (piece === '\n') lines.push('');
    else if (widthOf(line + piece) > most) lines.push(piece.trimStart());
    else lines[lines.length - 1] = line + piece;
  }
  return lines.map((line) => ({ text: line, style }));
}

function contentOf(lines: readonly Line[]): string {
  const shown = lines.map(({ text, style }) => {
    const codes = Array.from({ length: text.length }, (_, index) =>
      text.charCodeAt(index).toString(16).padStart(4, '0'),
    );
    return `/F1 ${style.size} Tf 0 -${style.lineHeight} Td <${codes.join('')}> Tj`;
  });
  return `BT ${PAGE.margin} ${PAGE.height - PAGE.margin} Td\n${shown.join('\n')}\nET`;
}

/** The words of a text without their markup, line by line. Diagrams, drawings, styles and scripts have none. */
export function plainText(text: string): string[] {
  return (
    text
      .replace(/```[^]*?```|<(svg|style|script|title)\b[^]*?<\/\1>/g, '')
      // Rows of tables become lines.
      .replace(/<\/t[dh]>\s*<t[dh]\b[^>]*>/g, CELL)
      .replace(/^\|[-:| ]+\|$|^\|[| ]*| ?\|$/gm, '')
      .replace(/ \| /g, CELL)
      .replace(/<\/?(?:b|strong|i|em|a|span|code)\b[^>]*>/g, '')
      .replace(/<[^>]*>/g, '\n')
      .replace(/^[#>\s]+|\*\*|[`_]/gm, '')
      .replace(/&(?:lt|gt|quot|#39|amp);/g, (entity) => ENTITIES[entity] ?? entity)
      .split('\n')
      .map((line) => line.replace(/[ \t]+/g, ' ').trim())
      .filter(Boolean)
  );
}

/** A sign that every one of the fonts has. */
const CELL = ' / ';

const ENTITIES: Record<string, string> = {
  '&lt;': '<',
  '&gt;': '>',
  '&quot;': '"',
  '&#39;': "'",
  '&amp;': '&',
};
