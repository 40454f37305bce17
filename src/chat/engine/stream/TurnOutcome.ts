/*
 * Turns the course of one turn into analytics events. Stream events come in through hear, which
 * notes whether there was a result and hands a skill's assets to the Firebase service under a key
 * of this turn. report later chooses its way by whether assets were heard, so they must be heard
 * before it is called.
 */
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import {
  createCoreResultReporter,
  createFirebaseGenerationReporter,
  hasCoreResultContent,
  type CoreEventName,
  type CoreEventParams,
  type GenerationOutcome,
} from '@/analytics/FirebaseCoreEvents';
import { normalizeResourceType } from '../rows';
import type { MessageResource } from '../types';
import type { AgentStreamEvent } from './streamEvents';

/** How it is known that a reply came. */
export const COMPLETION = {
  live: { completion_source: '实时回复' },
  recovered: { completion_source: '断线恢复' },
  unconfirmed: { completion_source: '结果未确认' },
} as const;

/**
 * What statistics learn of one turn: its beginning, and its first outcome. A skill that delivers assets succeeds with
 * them, which may be finished long after the reply.
 */
export class TurnOutcome {
  /** Something came that counts as a result. */
  hasResult = false;
  private hasAssets = false;
  readonly startedAt: number;
  private readonly requestKey: string;
  private readonly reportAs: Record<'chat' | 'skill', ReturnType<typeof createFirebaseGenerationReporter>>;

  constructor(
    private readonly kind: 'chat' | 'skill',
    now: () => number,
    private readonly params: CoreEventParams,
  ) {
    this.startedAt = now();
    // Two turns may start in the same millisecond; the random part keeps their keys apart.
    this.requestKey = `skill_${this.startedAt}_${Math.random().toString(36).slice(2)}`;
    this.reportAs = {
      chat: createFirebaseGenerationReporter('chat', params, track, now),
      skill: createFirebaseGenerationReporter('skill', params, track, now),
    };
  }

  reportStart(): void {
    if (this.params.skill_id) track('skill_generate_start', this.params);
  }

  reportAccepted(): void {
    track('chat_message_send', this.params);
  }

  hear(event: AgentStreamEvent): void {
    if (event.resource) this.hearResource(event.resource);
    if (hasCoreResultContent(event)) this.hasResult = true;
  }

  hearResource({ type, id, status }: MessageResource): void {
    // Without an id or a skill an asset can't be followed, so hasAssets also implies a skill_id.
    if (normalizeResourceType(type) !== 'ASSET' || !id || !this.params.skill_id) return;
    this.hasAssets = true;
    void firebaseAnalytics.rememberSkillAsset(this.requestKey, { id, status }, this.params, this.startedAt);
  }

  readonly report: (outcome: GenerationOutcome, extra?: CoreEventParams) => void = createCoreResultReporter(
    (outcome, extra) => {
      // A chat turn is reported as chat, and also as skill if it has a skill_id. With assets the
      // skill's part goes to the asset request instead, failed or closed. Without them, a stopped
      // chat turn says nothing of the skill, while a stopped skill turn does.
      const isSkill = this.kind === 'skill';
      if (!isSkill) this.reportAs.chat(outcome, extra);
      if (this.hasAssets && outcome === 'fail')
        void firebaseAnalytics.failSkillAssetRequest(this.requestKey, extra?.failure_reason ?? 'unknown');
      else if (this.hasAssets) void firebaseAnalytics.closeSkillAssetRequest(this.requestKey);
      else if (this.params.skill_id && (isSkill || outcome !== 'stop')) this.reportAs.skill(outcome, extra);
    },
  );
}

const track = (event: CoreEventName, params: CoreEventParams) =>
  void firebaseAnalytics.trackCoreEvent(event, params);
