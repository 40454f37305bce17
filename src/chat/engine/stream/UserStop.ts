import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { logFailure } from '@/core/logs/logFailure';
import { keyOfThread } from '@/core/storage/chatListRecord';
import { pause, withTimeout } from '../ChatWorld';
import { canLocalStop } from '../Conversation';
import type { MessageSyncOptions } from '../sending';
import type { CurrentTurn } from './CurrentTurn';
import { tell, type AgentChatParts } from './parts';

const ANSWER_LIMIT_MS = 10_000;
/** So long the server needs to store what it had said. */
const STORING_MS = 300;

/** Stops that the server hasn't answered yet, from any screen, by their thread. */
const openStops = new Map<string, Promise<void>>();

/** Whatever overtakes a stop on its way is refused: the server still replies. */
export const afterOpenStop = async (thread: { agentId: string; threadId: string }): Promise<void> =>
  openStops.get(keyOfThread(thread));

/** The user's stop: the turn ends on this device at once, and then on the server if that can be. */
export class UserStop {
  private isAsking = false;

  constructor(
    private readonly parts: AgentChatParts,
    private readonly turn: CurrentTurn,
  ) {}

  /** Settles once it has ended here. */
  async interrupt(): Promise<void> {
    const { turn, parts } = this;
    const state = parts.conversation.getState();
    if (state.reply.streamKind === 'instruction') return;
    const { agentId } = state;
    const threadId = turn.threadId || state.threadId;
    const { traceId, isStoppable } = turn.serverStop;
    const canServerStop = agentId !== '' && threadId !== '' && traceId !== '' && isStoppable;
    const hasLocalWork = state.reply.streamKind === 'chat' || canLocalStop(state);
    if (!hasLocalWork && (!canServerStop || this.isAsking)) return;

    if (turn.outcome) turn.outcome.report('stop');
    else void firebaseAnalytics.trackCoreEvent('generation_stop', { feature: 'chat', agent_id: agentId });

    const { editSync } = turn;
    turn.cancel();
    if (threadId) tell(() => parts.onStreamInterrupted?.(threadId));
    const kept = turn.content.saveInterruptedText(threadId);
    turn.end();
    if (!canServerStop) return;
    const options = { ...editSync, ...(kept && { preservedMessages: [kept] }) };
    void this.stopOnServer({ agentId, threadId }, traceId, options, turn.watch());
  }

  private async stopOnServer(
    thread: { agentId: string; threadId: string },
    traceId: string,
    options: MessageSyncOptions,
    isUndisturbed: () => boolean,
  ): Promise<void> {
    const { onStreamDone, world } = this.parts;
    const { threadId } = thread;
    this.isAsking = true;
    try {
      const call = world.calls.stopStreamChat(thread, { traceId });
      const answer = withTimeout(world.clock, call, ANSWER_LIMIT_MS, 'stopStreamChat timeout');
      const forget = () => void openStops.delete(keyOfThread(thread));
      openStops.set(keyOfThread(thread), answer.then(forget, forget));
      const { code, data } = await answer;
      if (code !== 1 || data?.result !== true) return;
      await pause(world.clock, STORING_MS);
      // People who have gone on aren't called back: what they do by now loads the messages too. Not those of an edit.
      if (isUndisturbed() || options.replaceMessageId) await onStreamDone?.(threadId, options);
    } catch (error) {
      // The edit has its own way to be settled.
      if (!options.replaceMessageId)
        logFailure(
          `[useAgentChat] Stop stream chat error: ${thread.agentId}, ${threadId}, ${traceId}`,
          error,
        );
    } finally {
      this.isAsking = false;
    }
  }
}
