import { AppDistributionChannel, isGlobalRegion, isGooglePlayChannel } from '@/core/config/RuntimeConfig';
import { getAppVersion } from '@/core/config/VersionUtils';
import { isRecord, parseJson } from '@/core/util/json';
import { SerialQueue } from '@/core/util/serialQueue';
import { device } from '@/platform/device';
import { keyValue } from '@/platform/keyValue';
import { storeReview } from '@/platform/storeReview';

/** Asks for a rating in the store when somebody has just had a good moment, and rarely enough not to bother anyone. */

const STORAGE_KEY = 'app_review_prompt_state_v1';

const DAY_MS = 24 * 60 * 60 * 1000;
const PAUSE_AFTER_PROMPT_MS = 90 * DAY_MS;
const PROMPT_WINDOW_MS = 365 * DAY_MS;
const MAX_PROMPTS_IN_WINDOW = 3;
/** Long enough to see the good moment before the question. */
const DELAY_MS = 1500;
const REPEATED_SIGNAL_MS = 3000;
const MIN_SIGNALS = 3;
const MIN_AI_RESPONSES = 3;
const MIN_PROFILES = 5;

const COUNTER_OF_SIGNAL = {
  ai_response_completed: 'aiResponseCompletedCount',
  copied_ai_reply: 'copiedAiReplyCount',
  shared_ai_reply: 'sharedAiReplyCount',
} as const;

export type ReviewSignalType = keyof typeof COUNTER_OF_SIGNAL;

interface ReviewPromptState {
  schemaVersion: 1;
  /** Signals of every type. */
  positiveSignalCount: number;
  aiResponseCompletedCount: number;
  copiedAiReplyCount: number;
  sharedAiReplyCount: number;
  promptedAt: number[];
  lastPromptAt?: number;
  lastPromptVersion?: string;
  lastSignalAtByType: Partial<Record<ReviewSignalType, number>>;
}

/** Its answers say whether the store was asked. Nobody needs to wait for them, and none fails. */
export class AppReviewService {
  private isRequesting = false;
  /** Reading, changing and writing the record is one step: signals that come together all count. */
  private readonly record = new SerialQueue();

  constructor(private readonly store = storeReview) {}

  recordAiReviewPositiveSignal = async (
    type: ReviewSignalType,
    { shouldRequestReview = false } = {},
  ): Promise<boolean> => {
    try {
      const state = await this.record.run(() => countSignal(type));
      return state !== null && shouldRequestReview && (await this.requestReviewIfEligible(state, true));
    } catch (error) {
      console.warn('[AppReviewService] record signal failed:', error);
      return false;
    }
  };

  requestReviewAfterProfileCreated = async (profileCount: number): Promise<boolean> =>
    profileCount >= MIN_PROFILES && this.requestReviewIfEligible(await readState(), false);

  private async requestReviewIfEligible(
    state: ReviewPromptState,
    requireAiEngagement: boolean,
  ): Promise<boolean> {
    const { positiveSignalCount, aiResponseCompletedCount } = state;
    const reason = this.refusalOf(state, Date.now(), requireAiEngagement);
    if (reason) {
      log('review request skipped', { reason, positiveSignalCount, aiResponseCompletedCount });
      return false;
    }
    this.isRequesting = true;
    try {
      return await this.requestReview();
    } catch (error) {
      console.warn('[AppReviewService] request review failed:', error);
      return false;
    } finally {
      this.isRequesting = false;
    }
  }

  /** Why the store isn't asked now; nothing when it may be. */
  private refusalOf(state: ReviewPromptState, now: number, requireAiEngagement: boolean): string | undefined {
    if (!isGooglePlayChannel && !isGlobalRegion) return 'unsupported_platform_or_region';
    if (!isAppActive()) return 'app_not_active';
    if (this.isRequesting) return 'request_in_flight';
    if (requireAiEngagement) {
      if (state.positiveSignalCount < MIN_SIGNALS) return 'not_enough_positive_signals';
      if (state.aiResponseCompletedCount < MIN_AI_RESPONSES) return 'not_enough_ai_responses';
    }
    if (state.lastPromptVersion === getAppVersion()) return 'already_prompted_this_version';
    if (state.lastPromptAt && now - state.lastPromptAt < PAUSE_AFTER_PROMPT_MS) return 'prompt_cooldown';
    if (recentPrompts(state, now).length >= MAX_PROMPTS_IN_WINDOW) return 'local_prompt_window_limit';
    return undefined;
  }

  private async requestReview(): Promise<boolean> {
    await new Promise((resolve) => setTimeout(resolve, DELAY_MS));
    if (!isAppActive()) {
      log('review request skipped', { reason: 'app_not_active_after_delay' });
      return false;
    }
    const [isAvailable, hasAction] = await Promise.all([this.store.isAvailable(), this.store.hasAction()]);
    if (!isAvailable || !hasAction) {
      log('review request unavailable', { isAvailable, hasAction });
      return false;
    }
    log('requesting native review flow');
    await this.store.request();
    const promptedAt = Date.now();
    await this.record.run(() => rememberPrompt(promptedAt));
    log('native review flow finished', { promptedAt });
    return true;
  }
}

export const { recordAiReviewPositiveSignal, requestReviewAfterProfileCreated } = new AppReviewService();

const recentPrompts = ({ promptedAt }: ReviewPromptState, now: number) =>
  promptedAt.filter((time) => now - time < PROMPT_WINDOW_MS);

/** `null` for a signal that repeats the last one of its type. */
async function countSignal(type: ReviewSignalType): Promise<ReviewPromptState | null> {
  const state = await readState();
  const now = Date.now();
  const last = state.lastSignalAtByType[type];
  if (last && now - last < REPEATED_SIGNAL_MS) return null;
  state.positiveSignalCount++;
  state[COUNTER_OF_SIGNAL[type]]++;
  state.lastSignalAtByType[type] = now;
  await writeState(state);
  return state;
}

async function rememberPrompt(now: number): Promise<void> {
  const state = await readState();
  await writeState({
    ...state,
    promptedAt: [...recentPrompts(state, now), now],
    lastPromptAt: now,
    lastPromptVersion: getAppVersion(),
  });
}

/** A missing or damaged record counts as a new one. */
const readState = async () => normalizeState(parseJson(await keyValue.get(STORAGE_KEY).catch(() => null)));

const writeState = (state: ReviewPromptState) => keyValue.set(STORAGE_KEY, JSON.stringify(state));

function normalizeState(stored: unknown): ReviewPromptState {
  const record = isRecord(stored) ? stored : {};
  const { promptedAt, lastPromptAt, lastPromptVersion, lastSignalAtByType } = record;
  const times = Object.entries(isRecord(lastSignalAtByType) ? lastSignalAtByType : {});
  return {
    schemaVersion: 1,
    positiveSignalCount: Number(record.positiveSignalCount) || 0,
    aiResponseCompletedCount: Number(record.aiResponseCompletedCount) || 0,
    copiedAiReplyCount: Number(record.copiedAiReplyCount) || 0,
    sharedAiReplyCount: Number(record.sharedAiReplyCount) || 0,
    promptedAt: Array.isArray(promptedAt) ? promptedAt.map(Number).filter(Number.isFinite) : [],
    lastPromptAt: Number(lastPromptAt) || undefined,
    lastPromptVersion: typeof lastPromptVersion === 'string' ? lastPromptVersion : undefined,
    lastSignalAtByType: Object.fromEntries(
      times.map(([type, time]) => [type, Number(time)]).filter(([, time]) => Number.isFinite(time)),
    ),
  };
}

const isAppActive = () => device.appState() === 'active';

const log = (message: string, details: Record<string, unknown> = {}) =>
  console.log('[AppReviewService]', message, {
    platform: device.os().name,
    appState: device.appState(),
    channel: AppDistributionChannel,
    isGooglePlayChannel,
    appVersion: getAppVersion(),
    ...details,
  });
