import { createRef } from 'react';
import type { View } from 'react-native';
import { withinTime } from '@/core/util/withinTime';
import { takeSnapshot } from '@/platform/viewSnapshot';
import { newRequestKey } from './newRequestKey';
import { pngSize } from './pngSize';
import { qrCodeDataUri } from './qrCode';

/** A picture without a footer, to be photographed again with one below it. */
export interface ShareCompositeRequest {
  requestKey: string;
  contentUri: string;
  /** Empty for the app's own. */
  qrCodeUri: string;
  width: number;
  height: number;
}

/** How long its two pictures may take to appear. A long one is slow to open, and nothing comes after this attempt. */
const READY_LIMIT_MS = 8_000;

/** `publish` shows the view, or takes it away. */
export class Composite {
  readonly ref = createRef<View>();
  private requestKey = '';
  private readonly awaited = new Set<'content' | 'code'>();
  private settle: (failure?: Error) => void = () => {};

  constructor(private readonly publish: (request: ShareCompositeRequest | null) => void) {}

  /** The new picture's file, which the caller releases. */
  async make(contentUri: string, width: number): Promise<string> {
    const size = await pngSize(contentUri);
    const height = Math.max(1, Math.round((Math.max(1, size.height) / Math.max(1, size.width)) * width));
    const qrCodeUri = await qrCodeDataUri();
    this.requestKey = newRequestKey();
    this.awaited.add('content').add('code');
    const ready = new Promise<void>((resolve, reject) => {
      this.settle = (failure) => (failure ? reject(failure) : resolve());
    });
    try {
      this.publish({ requestKey: this.requestKey, contentUri, qrCodeUri, width, height });
      await withinTime(READY_LIMIT_MS, ready, UNAVAILABLE);
      if (!this.ref.current) throw new Error(UNAVAILABLE);
      return await takeSnapshot(this.ref.current, { renderInContext: true });
    } finally {
      this.requestKey = '';
      this.publish(null);
    }
  }

  end(): void {
    this.settle(new Error('Share capture cancelled'));
  }

  readonly handleLoad = (picture: 'content' | 'code', requestKey: string): void => {
    if (requestKey !== this.requestKey) return;
    this.awaited.delete(picture);
    if (this.awaited.size === 0) this.settle();
  };

  readonly handleError = (): void => this.settle(new Error(UNAVAILABLE));
}

const UNAVAILABLE = 'share composite capture target unavailable';
