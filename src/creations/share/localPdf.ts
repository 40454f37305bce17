// PDF files that the device makes itself, of documents for which the server has none.
import { logFailure } from '@/core/logs/logFailure';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { printToPdf, type Paper } from '@/platform/pdfPrinter';
import { escapeHtml } from '@/rich-text/text/assetContent';
import { buildAndroidSharePdfHtmlDocument } from './exportDocuments';
import { getPdfFileName } from './fileNames';
import { looksLikeShareImageUrl, normalizeShareImageUrl } from './imageAddresses';
import { clearDoctypeImageDataUriCache } from './imageResources';

const US_LETTER: Paper = { width: 612, height: 792, margin: 28 };

export interface LocalPdfSource {
  content: string;
  isDoctypeWebViewContent: boolean;
  doctypeWebViewContent: string;
  disclaimerText: string;
  footerBrandText: string;
  backgroundColor: string;
  footerDisclaimerColor: string;
  /** Answers with "" when there is none. */
  qrCodeDataUri: () => Promise<string>;
}

/** The printed file, which the caller releases; `null` when called off, or when there is nothing to print. */
export async function createLocalSharePdf(
  source: LocalPdfSource,
  signal: AbortSignal,
  fileName?: string,
): Promise<{ kind: 'native'; uri: string } | null> {
  if (!source.content || signal.aborted) return null;
  const bodyHtml = source.isDoctypeWebViewContent
    ? source.doctypeWebViewContent
    : await renderSharePdfBodyHtml(source.content);
  if (!bodyHtml.trim()) return null;
  // Printing takes much memory.
  clearDoctypeImageDataUriCache();
  const html = buildAndroidSharePdfHtmlDocument({
    bodyHtml,
    qrCodeDataUri: await source.qrCodeDataUri(),
    disclaimerText: source.disclaimerText,
    footerBrandText: source.footerBrandText,
    fontFaceCss: '',
    footerBackgroundColor: source.backgroundColor,
    footerDisclaimerColor: source.footerDisclaimerColor,
  });
  if (signal.aborted) return null;
  const printed = await printToPdf(html, US_LETTER, signal);
  return { kind: 'native', uri: await createSharePdfFileUri(printed, fileName) };
}

/** Gives a printed file a name that people can read. Where nobody has chosen one, the printer's own has to do at worst. */
export async function createSharePdfFileUri(printed: string, fileName?: string): Promise<string> {
  try {
    return await temporaryFiles.adopt(printed, { kind: 'pdf', name: getPdfFileName(fileName) });
  } catch (error) {
    logFailure('share pdf filename copy failed:', error);
    if (!fileName) return printed;
    await temporaryFiles.release(printed);
    throw error;
  }
}

/** A picture's address as the picture, anything else as markdown. */
export async function renderSharePdfBodyHtml(content: string): Promise<string> {
  const address = normalizeShareImageUrl(content.trim());
  if (address && !/\s/.test(content.trim()) && looksLikeShareImageUrl(address)) {
    // Leaves room for the footer on the same page.
    return `<img src="${escapeHtml(address)}" style="max-height:600px !important">`;
  }
  const { MarkdownIt, markdownParser, unwrapUnknown } = await import('@/rich-text/drawing');
  const reader = new MarkdownIt({ html: true, linkify: true, typographer: true, breaks: true });
  // It finds bold words in Chinese texts too.
  reader.inline.State = markdownParser.inline.State;
  return reader.render(unwrapUnknown(content));
}
