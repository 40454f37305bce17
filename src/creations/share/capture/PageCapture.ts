import { logFailure } from '@/core/logs/logFailure';
import { isRecord, parseJson, textOf, type JsonRecord } from '@/core/util/json';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { clearDoctypeImageDataUriCache } from '../imageResources';
import type { ShareCaptureRequest } from './captureDocument';

/** How long the page may be silent. A long document takes its time on a slow device, but says how far it is. */
const SILENCE_LIMIT_MS = 16_000;
const CAPTURE_LIMIT_MS = 60_000;
const LEAST_BASE64_LENGTH = 2_048;

/** A picture on its way. The page is foreign: nothing that it announces is taken for granted. */
interface Pieces {
  chunks: string[];
  chunkCount: number;
  length: number;
}

/** Waits for the picture that a page makes of itself. `publish` shows the page, or takes it away. */
export class PageCapture {
  private requestKey = '';
  private pieces: Pieces | null = null;
  private finish: (uri: string | null) => void = () => {};
  private heard = () => {};

  constructor(private readonly publish: (request: ShareCaptureRequest | null) => void) {}

  /** The picture's file, which the caller releases; `null` when there will be none. A new request ends the last one. */
  async capture(request: ShareCaptureRequest): Promise<string | null> {
    this.end();
    const startedAt = Date.now();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const uri = await new Promise<string | null>((resolve) => {
      this.requestKey = request.requestKey;
      this.finish = (result) => {
        clearTimeout(timer);
        this.finish = () => {};
        this.heard = () => {};
        this.requestKey = '';
        this.pieces = null;
        this.publish(null);
        resolve(result);
      };
      this.heard = () => {
        clearTimeout(timer);
        const rest = startedAt + CAPTURE_LIMIT_MS - Date.now();
        timer = setTimeout(
          () => {
            console.warn('doctype share capture timeout');
            this.end();
          },
          Math.min(SILENCE_LIMIT_MS, rest),
        );
      };
      this.heard();
      this.publish(request);
    });
    // One of the pictures may have been what the page could not take.
    if (!uri) clearDoctypeImageDataUriCache();
    return uri;
  }

  end(): void {
    this.finish(null);
  }

  readonly handleError = (description: string): void => {
    logFailure('doctype share capture webview error:', description, 'warn');
    this.end();
  };

  readonly handleMessage = (text: string): void => {
    const message = parseJson(text);
    if (!isRecord(message) || !this.requestKey || message.requestKey !== this.requestKey) return;
    this.heard();
    switch (message.type) {
      case 'error':
        logFailure('doctype share capture failed:', textOf(message.message), 'warn');
        return this.end();
      case 'image-diagnostics':
      case 'capture-metrics':
        return console.log('doctype share capture:', message);
      case 'start':
        this.pieces = { chunks: [], chunkCount: Number(message.chunkCount), length: Number(message.length) };
        return;
      case 'chunk':
        return this.takeChunk(message);
      case 'end':
        return void this.write(this.finish);
    }
  };

  private takeChunk({ index, chunk }: JsonRecord): void {
    if (!this.pieces || typeof index !== 'number' || !Number.isInteger(index)) return;
    if (index >= 0 && index < this.pieces.chunkCount) this.pieces.chunks[index] = textOf(chunk);
  }

  /** With a piece missing, the file would still look like a picture, and show half of one. */
  private async write(finish: PageCapture['finish']): Promise<void> {
    const content = this.pieces?.chunks.join('') ?? '';
    const isWhole = content.length >= LEAST_BASE64_LENGTH && content.length === this.pieces?.length;
    this.pieces = null;
    try {
      if (!isWhole) throw new Error('Pieces of the picture are missing');
      const uri = await temporaryFiles.writeBase64(content, {
        kind: 'image',
        name: `asset_share_${Date.now()}.png`,
      });
      if (finish === this.finish) finish(uri);
      else await temporaryFiles.release(uri);
    } catch (error) {
      logFailure('doctype share capture file write failed:', error, 'warn');
      if (finish === this.finish) finish(null);
    }
  }
}
