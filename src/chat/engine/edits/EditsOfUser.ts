import { logFailure } from '@/core/logs/logFailure';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { LatestRun } from '@/core/util/LatestRun';
import type { ChatWorld } from '../ChatWorld';
import { InvalidMessageReplacementStorageError } from './replacementRecord';
import { loadReplacements, saveReplacements } from './replacementStorage';

const LONGEST_PAUSE_MS = 30_000;

interface Parts {
  world: ChatWorld;
  /** Takes up what is stored. Failing puts it off. */
  take(stored: string | null): void;
  /** The user has gone. */
  release(): void;
  onChange(): void;
}

/** Brings the stored edits of whoever is signed in, and tries until it has them. */
export class EditsOfUser {
  /** Whose stored edits are here; empty until then. */
  restoredUserId = '';
  private wantedUserId = '';
  private readonly restoring = new LatestRun();
  private failures = 0;
  private callOffRetry = () => {};
  private stopListening: (() => void)[] = [];

  constructor(private readonly parts: Parts) {}

  start(): void {
    this.stopListening = [
      useAuthStore.subscribe(() => this.follow()),
      useUserStore.subscribe(() => this.follow()),
    ];
    this.follow();
  }

  dispose(): void {
    for (const stop of this.stopListening) stop();
    this.restoring.end();
    this.callOffRetry();
  }

  isReady(): boolean {
    return !useAuthStore.getState().isAuthenticated || this.isStillThere();
  }

  /** The edits that are here may be stored: before they were all back, a write would lose some. */
  isStillThere(): boolean {
    return this.restoredUserId !== '' && this.parts.world.userId() === this.restoredUserId;
  }

  /** Another screen has gone with an edit under way: nobody but this one would ever settle it. */
  async readAgain(): Promise<void> {
    const userId = this.restoredUserId;
    if (!userId) {
      this.callOffRetry();
      return this.wantedUserId ? this.restore(this.wantedUserId) : undefined;
    }
    const isCurrent = this.restoring.begin();
    try {
      const stored = await loadReplacements(userId);
      if (isCurrent()) this.parts.take(stored);
    } catch (error) {
      logFailure('[agentChat] Failed to restore message replacement state:', error);
    }
    this.parts.onChange();
  }

  private follow(): void {
    const { isAuthenticated } = useAuthStore.getState();
    const userId = isAuthenticated ? this.parts.world.userId() : '';
    if (userId && userId === this.wantedUserId) return;
    this.restoring.end();
    this.callOffRetry();
    this.wantedUserId = userId;
    this.restoredUserId = '';
    this.failures = 0;
    // Who is signed in, but not known yet, will most likely be the same as before.
    if (userId || !isAuthenticated) this.parts.release();
    this.parts.onChange();
    if (userId) void this.restore(userId);
  }

  private async restore(userId: string): Promise<void> {
    const isCurrent = this.restoring.begin();
    try {
      const stored = await loadReplacements(userId);
      if (isCurrent()) this.parts.take(stored);
    } catch (error) {
      logFailure('[agentChat] Failed to restore message replacement state:', error);
      const isUnreadable = error instanceof InvalidMessageReplacementStorageError;
      const isRemoved = isCurrent() && isUnreadable && (await removeUnreadable(userId));
      if (isCurrent() && !isRemoved) return this.restoreLater(userId);
    }
    if (!isCurrent()) return;
    this.failures = 0;
    this.restoredUserId = userId;
    this.parts.onChange();
  }

  private restoreLater(userId: string): void {
    const pause = Math.min(1000 * 2 ** Math.min(this.failures++, 5), LONGEST_PAUSE_MS);
    this.callOffRetry = this.parts.world.clock.after(pause, () => void this.restore(userId));
  }
}

async function removeUnreadable(userId: string): Promise<boolean> {
  try {
    await saveReplacements(userId, []);
    return true;
  } catch (error) {
    logFailure('[agentChat] Failed to quarantine invalid replacement state:', error);
    return false;
  }
}
