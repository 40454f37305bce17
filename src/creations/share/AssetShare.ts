// Turns what an agent has made into a picture or a PDF, and hands it to other apps. Where nothing works, its text goes
// to the clipboard, so that nobody leaves with empty hands.
import { createRef } from 'react';
import type { View } from 'react-native';
import { createStore } from 'zustand/vanilla';
import { logFailure } from '@/core/logs/logFailure';
import { nextFrame } from '@/core/util/nextFrame';
import type { Lookup } from '@/i18n/textLookup';
import { clipboard } from '@/platform/clipboard';
import { temporaryFiles } from '@/platform/temporaryFiles';
import ToastManager from '@/ui/overlay/ToastManager';
import type { ShareCaptureRequest } from './capture/captureDocument';
import { PageCapture } from './capture/PageCapture';
import { Composite, type ShareCompositeRequest } from './Composite';
import { downloadPdfForShare } from './downloadPdfForShare';
import { buildAndroidDoctypeShareImageHtmlDocument } from './exportDocuments';
import { isSoundImage } from './imageCheck';
import { clearDoctypeImageDataUriCache, prefetchHtmlImageDataUris } from './imageResources';
import { createLocalSharePdf } from './localPdf';
import { newRequestKey } from './newRequestKey';
import { qrCodeDataUri } from './qrCode';
import { shareLocalImage, shareLocalPdf } from './shareLocalImage';
import { photographContent } from './photographContent';

export interface AssetShareInputs {
  /** A document, markdown, plain text, or the address of a picture. */
  content: string;
  windowWidth: number;
  pixelRatio: number;
  backgroundColor: string;
  footerDisclaimerColor: string;
  disclaimerText: string;
  /** The content is a whole HTML document; then this is the document as web views show it. */
  isDoctypeWebViewContent: boolean;
  doctypeWebViewContent: string;
  /** Something else is under way with the content. */
  isDownloading: boolean;
  /** The server must first make the PDF. */
  pdfShareStartsWithExport?: boolean;
  fallbackPdfFileName?: string;
  /** Where the server has it as a PDF, if it does. */
  resolvePdfDownloadSource?: (signal: AbortSignal) => Promise<{ url: string; fileName?: string } | null>;
  getTranslation: Lookup;
}

export type PdfSharePhase = 'exporting' | 'checking' | 'rendering' | null;

interface AssetShareState {
  isPreparingShare: boolean;
  pdfSharePhase: PdfSharePhase;
  shouldRenderNativeShareCapture: boolean;
  doctypeShareCaptureRequest: ShareCaptureRequest | null;
  shareCompositeRequest: ShareCompositeRequest | null;
}

const IDLE: AssetShareState = {
  isPreparingShare: false,
  pdfSharePhase: null,
  shouldRenderNativeShareCapture: false,
  doctypeShareCaptureRequest: null,
  shareCompositeRequest: null,
};

const BRAND_COLOR = '#AEAEB0';
const LEAST_PDF_BYTES = 1_024;
const MOST_PHOTOGRAPHS = 3;
/** Around the content in the view. */
export const PHOTOGRAPH_PADDING = 16;

/** One share at a time. After every wait it looks whether it is still wanted; its files go in any case. */
export class AssetShare {
  readonly state = createStore<AssetShareState>(() => IDLE);
  /** The view that shows the content for a photograph. */
  readonly shareRef = createRef<View>();
  readonly page = new PageCapture((doctypeShareCaptureRequest) =>
    this.state.setState({ doctypeShareCaptureRequest }),
  );
  readonly composite = new Composite((shareCompositeRequest) =>
    this.state.setState({ shareCompositeRequest }),
  );
  private awaitedPictures = 0;
  private running: AbortController | null = null;
  /** A photograph that may be shared again as long as the content looks the same. */
  private keptImage = '';

  readonly shareImage = async (inputs: AssetShareInputs): Promise<void> => {
    const { getTranslation: t, isDoctypeWebViewContent: isDocument } = inputs;
    if (!this.mayBegin(inputs)) return;
    const run = this.begin(null);
    let uri = this.keptImage;
    this.keptImage = '';
    try {
      await nextFrame();
      // The system may have made room.
      if (!uri || (await temporaryFiles.size(uri)) === 0)
        uri = (await this.makeImage(inputs, run.signal)) ?? '';
      if (run.signal.aborted) return;
      if (!uri || !(await isSoundImage(uri))) {
        if (isDocument) clearDoctypeImageDataUriCache();
        if (!run.signal.aborted) await copyInstead(inputs, t('global:share.imageFailed'));
        return;
      }
      if (run.signal.aborted) return;
      await shareLocalImage({ uri, title: t('agent:share'), contentType: 'generated_content' });
      if (!isDocument && !run.signal.aborted) {
        this.keptImage = uri;
        uri = '';
      }
    } catch (error) {
      if (run.signal.aborted) return;
      logFailure('share detail error:', error);
      if (isDocument) clearDoctypeImageDataUriCache();
      ToastManager.show(t('global:error.custom'));
    } finally {
      if (uri) await temporaryFiles.release(uri);
      this.finish(run);
    }
  };

  readonly sharePdf = async (inputs: AssetShareInputs): Promise<void> => {
    const { getTranslation: t } = inputs;
    if (!this.mayBegin(inputs)) return;
    const run = this.begin(inputs.pdfShareStartsWithExport ? 'exporting' : 'checking');
    let uri = '';
    try {
      uri = await this.makePdf(inputs, run);
      if (run.signal.aborted) return;
      this.state.setState({ pdfSharePhase: null });
      await shareLocalPdf({ uri, title: t('agent:share'), contentType: 'generated_content' });
    } catch (error) {
      if (run.signal.aborted) return;
      logFailure('share pdf error:', error);
      await copyInstead(inputs, t('global:share.pdfFailed'));
    } finally {
      if (uri) await temporaryFiles.release(uri);
      this.finish(run);
    }
  };

  /** Whether there was a PDF to call off. */
  readonly cancelPdf = (): boolean => {
    const isPdf = this.state.getState().pdfSharePhase !== null;
    if (isPdf) this.end();
    return isPdf;
  };

  /** The content goes, or another one comes: whatever is under way ends in silence. */
  readonly end = (): void => {
    this.running?.abort();
    this.running = null;
    this.page.end();
    this.composite.end();
    this.state.setState(IDLE);
  };

  /** For each picture in the view that begins to load. The answer is for its end. */
  readonly awaitPicture = (): (() => void) => {
    this.awaitedPictures += 1;
    return () => {
      this.awaitedPictures -= 1;
    };
  };

  /** The content looks different now. */
  readonly forgetImage = (): void => {
    if (this.keptImage) void temporaryFiles.release(this.keptImage);
    this.keptImage = '';
  };

  private mayBegin({ content, isDownloading }: AssetShareInputs): boolean {
    return content !== '' && !isDownloading && !this.state.getState().isPreparingShare;
  }

  private begin(pdfSharePhase: PdfSharePhase): AbortController {
    this.running = new AbortController();
    this.state.setState({ ...IDLE, isPreparingShare: true, pdfSharePhase });
    return this.running;
  }

  private finish(run: AbortController): void {
    if (this.running !== run) return;
    this.running = null;
    this.state.setState(IDLE);
  }

  /** `null` when nothing could be drawn. */
  private async makeImage(inputs: AssetShareInputs, signal: AbortSignal): Promise<string | null> {
    try {
      if (!inputs.isDoctypeWebViewContent) return await this.photograph(signal);
      const whole = await this.capturePage(inputs, { includeFooter: true }, signal);
      if (whole || signal.aborted) return whole;
      console.warn('doctype share image: no picture with its footer; the app adds the footer itself');
      const bare = await this.capturePage(inputs, { includeFooter: false }, signal);
      if (!bare) return null;
      try {
        return signal.aborted ? null : await this.composite.make(bare, inputs.windowWidth);
      } finally {
        await temporaryFiles.release(bare);
      }
    } catch (error) {
      if (!signal.aborted) logFailure('share image capture error:', error);
      return null;
    }
  }

  private async photograph(signal: AbortSignal): Promise<string> {
    // Until then the view is empty, and looks finished.
    await import('@/rich-text/drawing');
    this.state.setState({ shouldRenderNativeShareCapture: true });
    try {
      for (let attempt = 1; ; attempt++) {
        const uri = await photographContent(
          {
            ref: this.shareRef,
            emptyHeight: 2 * PHOTOGRAPH_PADDING,
            isLoading: () => this.awaitedPictures > 0,
          },
          signal,
        );
        if (attempt === MOST_PHOTOGRAPHS || signal.aborted || (await isSoundImage(uri))) return uri;
        // Some of it may still be on its way to the screen.
        await temporaryFiles.release(uri);
      }
    } finally {
      if (!signal.aborted) this.state.setState({ shouldRenderNativeShareCapture: false });
    }
  }

  private async capturePage(
    inputs: AssetShareInputs,
    { includeFooter }: { includeFooter: boolean },
    signal: AbortSignal,
  ): Promise<string | null> {
    const { backgroundColor, doctypeWebViewContent, footerDisclaimerColor, disclaimerText } = inputs;
    if (!doctypeWebViewContent) return null;
    const html = buildAndroidDoctypeShareImageHtmlDocument(doctypeWebViewContent, backgroundColor);
    const imageDataUriMap = await prefetchHtmlImageDataUris(html, {
      reason: 'share-capture',
      shouldCancel: () => signal.aborted,
    });
    const code = includeFooter ? await qrCodeDataUri() : '';
    if (signal.aborted) return null;
    return this.page.capture({
      requestKey: newRequestKey(),
      html,
      width: Math.round(inputs.windowWidth),
      pixelRatio: inputs.pixelRatio,
      maxPixelRatio: 4,
      maxCanvasPixels: 32_000_000,
      enableCaptureMetrics: true,
      forceFlowCapture: true,
      drawFooterOnCanvas: includeFooter,
      includeFooter,
      backgroundColor,
      qrCodeDataUri: code,
      footerBrandColor: BRAND_COLOR,
      footerBrandText: inputs.getTranslation('global:share.createdBy'),
      footerDisclaimerColor,
      footerDisclaimerText: disclaimerText,
      imageDataUriMap,
    });
  }

  /** The server's file, or one that the device prints. */
  private async makePdf(inputs: AssetShareInputs, { signal }: AbortController): Promise<string> {
    let fileName = inputs.fallbackPdfFileName;
    try {
      const source = await inputs.resolvePdfDownloadSource?.(signal);
      if (signal.aborted) return '';
      if (source) {
        fileName = source.fileName || fileName;
        this.state.setState({ pdfSharePhase: 'checking' });
        const file = await downloadPdfForShare({ url: source.url, fileName }, signal);
        if (file) return file.uri;
      }
    } catch (error) {
      if (!signal.aborted) logFailure('asset PDF download unavailable:', error, 'warn');
    }
    if (signal.aborted) return '';
    this.state.setState({ pdfSharePhase: 'rendering' });
    const footerBrandText = inputs.getTranslation('global:share.createdBy');
    const printed = await createLocalSharePdf(
      { ...inputs, footerBrandText, qrCodeDataUri },
      signal,
      fileName,
    );
    if (signal.aborted) return printed?.uri ?? '';
    if (!printed) throw new Error('Asset detail share PDF creation returned an empty URI');
    if ((await temporaryFiles.size(printed.uri)) >= LEAST_PDF_BYTES) return printed.uri;
    await temporaryFiles.release(printed.uri);
    throw new Error('The printed file is too small');
  }
}

async function copyInstead({ content, disclaimerText, getTranslation }: AssetShareInputs, toast: string) {
  try {
    const text = content.trim();
    await clipboard.set(text && !text.includes(disclaimerText) ? `${text}\n\n${disclaimerText}` : text);
    ToastManager.show(toast);
  } catch (error) {
    logFailure('share copy fallback error:', error);
    ToastManager.show(getTranslation('global:error.custom'));
  }
}
