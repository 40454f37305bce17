import { createStore } from 'zustand/vanilla';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { getFirebaseFailureReason } from '@/analytics/FirebaseCoreEvents';
import { isCancellation } from '@/core/http/cancelToken';
import { logFailure } from '@/core/logs/logFailure';
import i18n from '@/i18n/i18n';
import ToastManager from '@/ui/overlay/ToastManager';
import { createRelationMatchAsset } from '../api/relationshipMatch';
import { madeMatches } from '../madeMatches';
import type { RelationMatchRequest } from '../types';

/** The creation of a match, from the press of the button to the result, for one screen. */
export class MatchCreation {
  readonly state = createStore<{ isCreating: boolean }>()(() => ({ isCreating: false }));
  private isInFront = false;
  /** Came while the user was elsewhere. */
  private waitingId = '';

  constructor(private readonly showResult: (id: string) => void) {}

  comeToFront(): void {
    this.isInFront = true;
    if (this.waitingId) this.showResult(this.waitingId);
    this.waitingId = '';
  }

  /** The request goes on. Its answer must not move people off the screen that they have gone to. */
  leaveFront(): void {
    this.isInFront = false;
  }

  async create(request: RelationMatchRequest): Promise<void> {
    if (this.state.getState().isCreating) return;
    this.state.setState({ isCreating: true });
    const startedAt = Date.now();
    try {
      void firebaseAnalytics.trackCoreEvent('relationship_create_start');
      const { code, data } = await createRelationMatchAsset(request);
      if (code !== 1 || !data?.id) {
        throw Object.assign(new Error('create_relationship_match_failed'), { code });
      }
      const duration = { duration_ms: Date.now() - startedAt };
      void firebaseAnalytics.trackCoreEvent('relationship_create_success', duration);
      madeMatches.setState((count) => count + 1);
      if (this.isInFront) this.showResult(data.id);
      else this.waitingId = data.id;
    } catch (error) {
      void firebaseAnalytics.trackCoreEvent('relationship_create_fail', {
        failure_reason: getFirebaseFailureReason(error),
        duration_ms: Date.now() - startedAt,
      });
      logFailure('[relationship] Failed to create match:', error);
      // A sign-out ends everything without a word.
      if (!isCancellation(error)) ToastManager.show(i18n.t('relationship_match:states.createError'));
    }
    this.state.setState({ isCreating: false });
  }
}
