import { ASSET_WEBVIEW_BASE_URL } from '@/rich-text/text/assetContent';
import { insertBefore } from '../insertBefore';
import { CAPTURE_SCRIPT } from './captureScript';

/** A document that is to become a picture. */
export interface ShareCaptureRequest {
  /** Every message of the page carries it. */
  requestKey: string;
  html: string;
  /** Of the picture, in layout pixels. */
  width: number;
  pixelRatio: number;
  maxPixelRatio?: number;
  /** The picture loses sharpness rather than grow beyond this. */
  maxCanvasPixels?: number;
  enableCaptureMetrics?: boolean;
  /** Show whole what scrolls or is cut off on the screen. */
  forceFlowCapture?: boolean;
  /** Paint the footer below the document, in place of appending it. */
  drawFooterOnCanvas?: boolean;
  backgroundColor: string;
  /** Empty when there is none. */
  qrCodeDataUri?: string;
  footerBrandColor: string;
  footerBrandText: string;
  footerDisclaimerColor: string;
  footerDisclaimerText: string;
  includeFooter?: boolean;
  /** The document's pictures by their addresses. */
  imageDataUriMap?: Readonly<Record<string, string>>;
}

const CHUNK_SIZE = 180_000;
const STATIC_RESOURCE_TIMEOUT_MS = 8_000;

/** The document with the script that makes the picture. */
export function captureDocument(request: ShareCaptureRequest): string {
  // No text in it may end the script.
  const config = JSON.stringify(configOf(request)).replace(/</g, '\\u003c');
  const script = `<script id="__quilmar_share_capture_script">${CAPTURE_SCRIPT}(${config});</script>`;
  let html = insertBefore(request.html, /<\/body\s*>/i, script) ?? request.html + script;
  if (!/<base\b[^>]*\bhref\s*=/i.test(request.html)) {
    html = html.replace(/<head(?:\s[^>]*)?>/i, (head) => `${head}<base href="${ASSET_WEBVIEW_BASE_URL}">`);
  }
  if (!/<meta\b[^>]*\bname\s*=\s*["']viewport["']/i.test(request.html)) {
    html = insertBefore(html, /<\/head\s*>/i, VIEWPORT) ?? html;
  }
  return html;
}

const VIEWPORT = '<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">';

const configOf = ({
  html: _html,
  pixelRatio,
  maxPixelRatio,
  maxCanvasPixels,
  enableCaptureMetrics = false,
  forceFlowCapture = false,
  drawFooterOnCanvas = false,
  includeFooter = true,
  qrCodeDataUri = '',
  imageDataUriMap = {},
  ...others
}: ShareCaptureRequest) => ({
  ...others,
  pixelRatio: Math.min(Math.max(1, maxPixelRatio || 3), Math.max(1, pixelRatio || 1)),
  maxCanvasPixels: Math.max(1, maxCanvasPixels || 18_000_000),
  enableCaptureMetrics,
  forceFlowCapture,
  drawFooterOnCanvas,
  includeFooter,
  qrCodeDataUri,
  imageDataUriMap,
  chunkSize: CHUNK_SIZE,
  staticResourceTimeoutMs: STATIC_RESOURCE_TIMEOUT_MS,
});
