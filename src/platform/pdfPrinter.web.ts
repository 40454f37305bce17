import { framedPage } from './framedPage';
import { keepFile } from './pageFiles';
import type { Paper, PrintToPdf } from './pdfPrinter';
import { printScript, type PrintedSheet } from './printScript';

/**
 * A browser prints only with its own dialog, and into no file. So the page draws its sheets as pictures, and these
 * become the file. The page keeps to itself in a frame without an origin.
 */
export const printToPdf: PrintToPdf = async (html, paper, signal) => {
  const { PDFDocument } = await import('pdf-lib/dist/pdf-lib.esm.min.js');
  const document = await PDFDocument.create();
  for await (const jpeg of sheetsOf(html, paper, signal)) {
    const { width, height } = paper;
    document.addPage([width, height]).drawImage(await document.embedJpg(jpeg), { x: 0, y: 0, width, height });
  }
  const content = await document.save();
  signal.throwIfAborted();
  return keepFile(new File([new Uint8Array(content)], 'page.pdf', { type: 'application/pdf' }));
};

/** How long a page may take until its next sheet is there. The first one waits for pictures and fonts. */
const SHEET_LIMIT_MS = 30_000;

async function* sheetsOf(html: string, paper: Paper, signal: AbortSignal): AsyncGenerator<ArrayBuffer> {
  const frame = document.createElement('iframe');
  const width = paper.width - 2 * paper.margin;
  frame.setAttribute('sandbox', 'allow-scripts');
  frame.setAttribute('aria-hidden', 'true');
  frame.tabIndex = -1;
  // Browsers draw nothing in a frame that is off the screen or can't be seen at all.
  frame.style.cssText = `position:fixed; top:0; left:0; z-index:-1; width:${width}px; height:${paper.height}px;
    border:0; opacity:0.01; pointer-events:none; color-scheme:light`;
  frame.srcdoc = framedPage({ html: html + printScript(paper) });

  let receive: (sheet: PrintedSheet) => void = () => {};
  let fail: (reason: unknown) => void = () => {};
  let timer: ReturnType<typeof setTimeout> | undefined;
  const listener = ({ source, data }: MessageEvent) => {
    if (source !== null && source === frame.contentWindow && isSheet(data)) receive(data);
  };
  const abort = () => fail(signal.reason);
  window.addEventListener('message', listener);
  signal.addEventListener('abort', abort);
  try {
    for (let index = 0, count = 1; index < count; index++) {
      const sheet = await new Promise<PrintedSheet>((resolve, reject) => {
        receive = resolve;
        fail = reject;
        clearTimeout(timer);
        timer = setTimeout(() => reject(new Error('The page prints nothing')), SHEET_LIMIT_MS);
        if (signal.aborted) abort();
        // It sends one sheet for each time that it is asked.
        else if (index === 0) document.body.append(frame);
        else frame.contentWindow?.postMessage({ nextSheet: index }, '*');
      });
      if (!sheet.jpeg) throw new Error(sheet.complaint ?? 'The page could not be printed');
      count = Math.min(sheet.count, MOST_SHEETS);
      yield sheet.jpeg;
    }
  } finally {
    clearTimeout(timer);
    window.removeEventListener('message', listener);
    signal.removeEventListener('abort', abort);
    frame.remove();
  }
}

/** The page is foreign, and could go on for ever. */
const MOST_SHEETS = 500;

const isSheet = (data: unknown): data is PrintedSheet =>
  typeof data === 'object' && data !== null && 'printedSheet' in data;
