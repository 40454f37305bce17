import type { RefObject } from 'react';
import type { View } from 'react-native';
import { logFailure } from '@/core/logs/logFailure';
import { LatestRun } from '@/core/util/LatestRun';
import { nextFrame } from '@/core/util/nextFrame';
import { withinTime } from '@/core/util/withinTime';
import { pngSize, type PixelSize } from '@/creations/share/pngSize';
import { isShareCancelLikeError, shareLocalImage } from '@/creations/share/shareLocalImage';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { takeSnapshot, type SnapshotOptions } from '@/platform/viewSnapshot';
import ToastManager from '@/ui/overlay/ToastManager';
import { requireBandInPlace, requireSameProportions, requireWholePage, type Band, type Box } from './bands';
import { Drawing } from './drawing';

/** What is photographed. The layout fills it in. */
export interface Capture {
  contentRef: RefObject<View | null>;
  /** The bands of the content from top to bottom. Empty places are skipped. */
  sectionRefs: RefObject<(View | null)[]>;
  contentStatusRef: RefObject<{ ready: boolean; error?: string }>;
}

/** The bands put together again, to be photographed in one piece. */
export interface Composite extends PixelSize {
  bands: readonly Band[];
  drawing: Drawing;
}

export interface ShareState {
  /** From the press until the system's sheet has closed. */
  busy: boolean;
  /** The picture is being made. */
  preparing: boolean;
  composite: Composite | null;
}

export const IDLE: ShareState = { busy: false, preparing: false, composite: null };

const PICTURE_LIMIT_MS = 45_000;
const STATUS_LOOK_MS = 50;

/** Makes the chart's picture and hands it to the system's share sheet, one request at a time. */
export class BasicInfoShare {
  private readonly runs = new LatestRun();
  private isRunning = false;
  private callOff = () => {};

  constructor(private readonly onChange: (state: ShareState) => void) {}

  /** Reports its own failures. `compositeRef` is the view that shows the composite while there is one. */
  async share(
    capture: Capture,
    compositeRef: RefObject<View | null>,
    translate: (key: string) => string,
  ): Promise<void> {
    if (this.isRunning || !capture.contentRef.current) return;
    this.isRunning = true;
    this.onChange({ ...IDLE, busy: true, preparing: true });
    const request = new ShareRequest(this.runs.begin());
    const calledOff = new Promise<never>((_resolve, reject) => {
      this.callOff = () => reject(cancelled());
    });

    let isMade = false;
    try {
      const making = Promise.race([this.makePicture(capture, compositeRef, request), calledOff]);
      const picture = await withinTime(PICTURE_LIMIT_MS, making, 'Basic info capture timed out');
      isMade = true;
      await request.release({ except: picture });
      request.check();
      this.onChange({ ...IDLE, busy: true });
      await nextFrame();
      request.check();
      await shareLocalImage({
        uri: picture,
        title: translate('dashboard:basicInfoShare.title'),
        contentType: 'bazi_chart',
      });
    } catch (error) {
      if (!request.isCurrent() || (isMade && isShareCancelLikeError(error))) return;
      logFailure(`Basic info image ${isMade ? 'sharing' : 'capture'} failed:`, error, 'warn');
      ToastManager.show(translate(`dashboard:basicInfoShare.${isMade ? 'shareFailed' : 'captureFailed'}`));
    } finally {
      // First: what still comes in for this request must find that it is over.
      if (request.isCurrent()) this.end();
      await request.release();
    }
  }

  /** What would be shared has changed or gone. A running request ends in silence. */
  end(): void {
    this.runs.end();
    this.callOff();
    this.isRunning = false;
    this.onChange(IDLE);
  }

  private async makePicture(
    { contentRef, sectionRefs, contentStatusRef }: Capture,
    compositeRef: RefObject<View | null>,
    request: ShareRequest,
  ): Promise<string> {
    while (!contentStatusRef.current.ready) {
      if (contentStatusRef.current.error) throw new Error(contentStatusRef.current.error);
      await new Promise((resolve) => setTimeout(resolve, STATUS_LOOK_MS));
      request.check();
    }
    await nextFrame();
    await nextFrame();
    request.check();

    const content = contentRef.current;
    if (!content) throw cancelled();
    const page = await measure(content);
    request.check();
    if (!(page.width > 0 && page.height > 0)) throw new Error('Basic info has no drawable content');

    const bands: Band[] = [];
    let bottom = 0;
    for (const [index, section] of sectionRefs.current.entries()) {
      if (!section) continue;
      const layout = await measureWithin(content, section);
      request.check();
      if (layout.height === 0) continue;
      requireBandInPlace(index, layout, bottom, page);
      bands.push({ uri: await request.photograph(section, layout, { renderInContext: false }), layout });
      bottom = layout.y + layout.height;
    }
    requireWholePage(bands.length, bottom, page);
    request.check();

    const drawing = new Drawing(bands.length);
    this.onChange({ busy: true, preparing: true, composite: { ...page, bands, drawing } });
    await drawing.isDone;
    await nextFrame();
    request.check();
    if (!compositeRef.current) throw cancelled();
    return request.photograph(compositeRef.current, page, { renderInContext: true });
  }
}

/** One press on "share", with the files that it has made. */
class ShareRequest {
  private readonly files = new Set<string>();

  constructor(readonly isCurrent: () => boolean) {}

  /** To be called after every wait. */
  check(): void {
    if (!this.isCurrent()) throw cancelled();
  }

  async photograph(view: View, size: PixelSize, options: SnapshotOptions): Promise<string> {
    const uri = await takeSnapshot(view, options);
    this.files.add(uri);
    if (!this.isCurrent()) await this.release();
    this.check();
    requireSameProportions(await pngSize(uri), size);
    this.check();
    return uri;
  }

  async release({ except }: { except?: string } = {}): Promise<void> {
    const files = [...this.files].filter((uri) => uri !== except);
    files.forEach((uri) => this.files.delete(uri));
    await Promise.all(files.map((uri) => temporaryFiles.release(uri)));
  }
}

const cancelled = () => new Error('Share capture cancelled');

const measure = (view: View) =>
  new Promise<PixelSize>((resolve) => view.measure((_x, _y, width, height) => resolve({ width, height })));

const measureWithin = (page: View, section: View) =>
  new Promise<Box>((resolve, reject) =>
    section.measureLayout(
      page,
      (x, y, width, height) => resolve({ x, y, width, height }),
      () => reject(new Error('Cannot measure basic info section')),
    ),
  );
