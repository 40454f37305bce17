import type { View } from 'react-native';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { recordAiReviewPositiveSignal } from '@/analytics/AppReviewService';
import type { AgentMessage } from '@/chat/engine/types';
import { logFailure } from '@/core/logs/logFailure';
import { LatestRun } from '@/core/util/LatestRun';
import { withinTime } from '@/core/util/withinTime';
import { isShareCancelLikeError, shareLocalImage } from '@/creations/share/shareLocalImage';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { takeSnapshot } from '@/platform/viewSnapshot';

interface ShareState {
  /** Of the row that is being shared; empty otherwise. */
  sharingKey: string;
  /** What the share card is to draw. */
  captured: AgentMessage | null;
  /** The system's sheet is open, or has just closed: the touch that closed it must not press what lies beneath. */
  isSystemShareActive: boolean;
}

interface ShareTexts {
  title: string;
  onFailure: () => void;
}

const CARD_LIMIT_MS = 2400;
const SNAPSHOT_LIMIT_MS = 8000;
const SHEET_LIMIT_MS = 15_000;
const COOL_DOWN_MS = 450;
const IDLE = { sharingKey: '', captured: null };

/** Turns a message into a picture, and offers it to other apps. */
export class MessageShare {
  readonly state: StoreApi<ShareState> = createStore(() => ({ ...IDLE, isSystemShareActive: false }));
  /** Who leaves the chat meanwhile hears no more of a share. */
  private readonly shares = new LatestRun();
  private card: View | null = null;
  private onReady: ((key: string) => void) | null = null;
  private coolDown?: ReturnType<typeof setTimeout>;

  /** Of `MessageShareCapture`. */
  readonly onRefChange = (card: View | null): void => {
    this.card = card;
  };
  readonly onCaptureReady = (key: string): void => this.onReady?.(key);

  async share(message: AgentMessage, key: string, { title, onFailure }: ShareTexts): Promise<void> {
    const { sharingKey, isSystemShareActive } = this.state.getState();
    if (sharingKey || isSystemShareActive) return;
    if (!key) return onFailure();
    this.state.setState({ sharingKey: key });
    const isWanted = this.shares.begin();
    const uri = await this.photograph(message, key).catch((failure: unknown) => {
      if (!isWanted()) return null;
      logFailure('chat share capture error:', failure);
      onFailure();
      return null;
    });
    if (!isWanted()) return uri ? temporaryFiles.release(uri) : undefined;
    this.state.setState({ captured: null });
    if (uri) await this.offer(uri, message, { title, onFailure });
    this.state.setState({ sharingKey: '' });
  }

  dispose(): void {
    this.shares.end();
    clearTimeout(this.coolDown);
    this.onReady = null;
    this.state.setState({ ...IDLE, isSystemShareActive: false });
  }

  private async photograph(message: AgentMessage, key: string): Promise<string> {
    const ready = new Promise<void>((resolve) => {
      this.onReady = (readyKey) => {
        if (readyKey === key) resolve();
      };
    });
    this.state.setState({ captured: message });
    const unavailable = 'chat share capture target unavailable';
    await withinTime(CARD_LIMIT_MS, ready, unavailable).finally(() => {
      this.onReady = null;
    });
    if (!this.card) throw new Error(unavailable);
    const snapshot = takeSnapshot(this.card, { renderInContext: true });
    let isLate = false;
    // Nobody waits for a picture that comes too late, and nobody else would remove it.
    void snapshot.then((uri) => (isLate ? temporaryFiles.release(uri) : undefined)).catch(() => undefined);
    return withinTime(SNAPSHOT_LIMIT_MS, snapshot, 'chat share capture timeout').catch((failure: unknown) => {
      isLate = true;
      throw failure;
    });
  }

  private async offer(uri: string, message: AgentMessage, { title, onFailure }: ShareTexts) {
    this.state.setState({ isSystemShareActive: true });
    const sheet = shareLocalImage({ uri, contentType: 'chat_reply', title, dialogTitle: title });
    // The sheet may stay open for longer than we wait, and needs the file as long.
    void sheet.catch(() => undefined).then(() => temporaryFiles.release(uri));
    try {
      await withinTime(SHEET_LIMIT_MS, sheet, 'chat system share timeout');
      if (message.from === 'AI' && !message.loading) void recordAiReviewPositiveSignal('shared_ai_reply');
    } catch (failure) {
      if (!isShareCancelLikeError(failure)) {
        logFailure('chat share error:', failure);
        onFailure();
      }
    }
    clearTimeout(this.coolDown);
    this.coolDown = setTimeout(() => this.state.setState({ isSystemShareActive: false }), COOL_DOWN_MS);
  }
}
