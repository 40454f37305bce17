// Follows one asset while the server makes it, and has it made again when that has failed.
import { createStore } from 'zustand/vanilla';
import { CancelToken, isCancellation } from '@/core/http/cancelToken';
import { useUserStore } from '@/core/session/useUserStore';
import { LatestRun } from '@/core/util/LatestRun';
import i18n from '@/i18n/i18n';
import { device } from '@/platform/device';
import ToastManager from '@/ui/overlay/ToastManager';
import { queryAsset, retryAsset } from '../api/assetActions';
import { getAssetRetryMessageKey, getAssetStatus } from '../assetGeneration';
import type { Asset } from '../types';

/** From the end of one question to the start of the next. */
const POLL_PAUSE_MS = 5000;

export type KnownGeneration = Pick<Asset, 'status' | 'retryCount' | 'retryable'>;

export interface GenerationState extends KnownGeneration {
  pendingAction: 'retry' | null;
  /** The server is asked first, before anybody may act on what may be old. */
  isChecking: boolean;
}

interface Subject {
  id: string;
  /** Whoever is signed in. */
  userId: string | undefined;
}

/** Of all cards and sheets of the app: the same asset may stand in several. */
const runningRetries = new Set<string>();

export class AssetGeneration {
  readonly state;
  /** What is being followed, while its screen is in front. */
  private subject: Subject | undefined;
  private readonly queries = new LatestRun();
  private query = new CancelToken();
  private readonly polls = new LatestRun();
  private isPolling = false;
  private pollTimer: ReturnType<typeof setTimeout> | undefined;
  private isActing = false;

  constructor(
    known: KnownGeneration,
    /** Hears of every answer, also of one that says nothing new. */
    private readonly onChange: (asset: Asset) => void,
  ) {
    this.state = createStore<GenerationState>()(() => ({ ...known, pendingAction: null, isChecking: true }));
  }

  /** For as long as the screen is in front. The answer ends it. */
  watch(subject: Subject, checksFirst: boolean): () => void {
    this.subject = subject;
    this.change({ isChecking: checksFirst, ...(!this.isActing && { pendingAction: null }) });
    if (checksFirst) {
      void this.check().then(() => {
        if (this.subject === subject) this.change({ isChecking: false });
      });
    }
    return () => {
      this.subject = undefined;
      this.dropQuery();
      this.change({});
    };
  }

  /** The owner of the asset has learnt something: an answer that is still on its way may be older. */
  adopt({ status, retryCount, retryable }: KnownGeneration): void {
    const held = this.state.getState();
    if (status !== held.status || (retryCount ?? 0) !== (held.retryCount ?? 0)) this.dropQuery();
    this.change({ status, retryCount, retryable });
  }

  async retry(): Promise<void> {
    const { subject, isActing } = this;
    const { status, isChecking } = this.state.getState();
    const key = `${subject?.userId}:${subject?.id}`;
    if (!subject || isActing || isChecking || status !== 'FAILED' || runningRetries.has(key)) return;
    const isInFront = () => this.subject?.id === subject.id && this.subject.userId === subject.userId;

    this.isActing = true;
    runningRetries.add(key);
    this.dropQuery();
    this.change({ pendingAction: 'retry' });
    try {
      const { accepted, retryCount } = await retryAsset(subject.id);
      if (!accepted) throw new Error('Retry was not accepted');
      if (isInFront()) {
        this.dropQuery();
        const { retryable } = this.state.getState();
        this.apply({ id: subject.id, status: 'PROCESSING', retryCount, retryable });
      }
    } catch (error) {
      // A sign-out ends everything without a word.
      if (!isCancellation(error)) ToastManager.show(i18n.t(`chat:${getAssetRetryMessageKey(error)}`));
      if (isInFront()) await this.check();
    } finally {
      runningRetries.delete(key);
      this.isActing = false;
      // Otherwise the next look at the screen does it.
      if (this.subject) this.change({ pendingAction: null });
    }
  }

  /** Never fails: there will be another one. */
  private async check(): Promise<void> {
    const { subject } = this;
    if (!subject) return;
    this.dropQuery();
    const isCurrent = this.queries.begin();
    this.query = new CancelToken();
    const asset = await queryAsset(subject.id, this.query).catch(() => undefined);
    if (asset && isCurrent()) this.apply(asset);
  }

  private dropQuery(): void {
    this.queries.end();
    this.query.cancel();
  }

  private apply(asset: Asset): void {
    if (!this.subject || useUserStore.getState().userInfo?.id !== this.subject.userId) return;
    const { retryable } = asset;
    const learnt = { status: getAssetStatus(asset), retryCount: asset.retryCount ?? 0, retryable };
    this.change(learnt);
    // Afterwards, so that whatever the owner does with it can't get in the way here.
    void Promise.resolve()
      .then(() => this.onChange({ ...asset, ...learnt }))
      .catch(() => undefined);
  }

  /** The polling begins and ends with what it depends on. */
  private change(changes: Partial<GenerationState>): void {
    this.state.setState(changes);
    const { status, pendingAction, isChecking } = this.state.getState();
    const shouldPoll = Boolean(this.subject) && status === 'PROCESSING' && !pendingAction && !isChecking;
    if (shouldPoll === this.isPolling) return;
    this.isPolling = shouldPoll;
    this.polls.end();
    clearTimeout(this.pollTimer);
    if (shouldPoll) this.pollLater();
  }

  private pollLater(): void {
    const isCurrent = this.polls.begin();
    this.pollTimer = setTimeout(async () => {
      if (device.appState() === 'active') await this.check();
      if (isCurrent()) this.pollLater();
    }, POLL_PAUSE_MS);
  }
}
