/*
 * Starts a skill on the server, follows its event stream and, once there is a sign of life, polls
 * the thread as well. Events, polls and the silence limit all lead to one finish, which lets go of
 * the timer, reports the outcome and, after a short wait, reloads the thread and frees the turn.
 * Being finished is kept apart from being completed, because a stop can still come in between.
 * After each wait the code looks again whether the run is finished or the turn still current,
 * since either may have changed.
 */
import {
  getFirebaseFailureReason,
  hasCoreResultContent,
  type CoreEventParams,
} from '@/analytics/FirebaseCoreEvents';
import type { EventStream } from '@/core/http/eventStream';
import { logFailure } from '@/core/logs/logFailure';
import { pause } from '../ChatWorld';
import { setReply } from '../Conversation';
import { askForThread } from '../askForThread';
import { newestMessages } from '../newestMessages';
import { getAgentMessageType } from '../edits/messageEdit';
import { isAsset, rowText, rowTime } from '../rows';
import type { AgentChatStreamError, InstructionRequest } from '../sending';
import type { AgentMessage } from '../types';
import type { CurrentTurn } from './CurrentTurn';
import { SETTLING_MS, SILENCE_LIMIT_MS, tell, type AgentChatParts } from './parts';
import { getAgentChatStreamError, readStreamEvent, type AgentStreamEvent } from './streamEvents';
import { COMPLETION, type TurnOutcome } from './TurnOutcome';
import { afterOpenStop } from './UserStop';

/**
 * With the first poll made at once, 20 polls reach to 190 seconds after the confirmation, and the
 * run is given up at 200.
 */
const POLL_EVERY_MS = 10_000;
const MAX_POLLS = 20;
const RESULT_CHECK = { enableLog: false, retry: 0, timeout: 1500 };
const READ_MESSAGES = 20;

/**
 * A skill that runs by itself. Once the server shows that it does, the thread is asked for its status as well: the run
 * ends with the last event or with an idle thread, whichever is heard of first.
 */
export class InstructionRun {
  /**
   * Set by the first sign that the server works on it. From then on the end of the stream no
   * longer ends the run.
   */
  private isConfirmed = false;
  private isFinished = false;
  private isCompleted = false;
  private isAsking = false;
  private polls = 0;
  /**
   * One slot for both the silence limit and the next poll: setting either calls off the other, so
   * the silence limit ends with the confirmation.
   */
  private callOffNext: (() => void) | undefined;
  /** An event told of it; the end of the run reports it. */
  private error: AgentChatStreamError | undefined;
  /** How it is known that there is a result; nothing when there is none. */
  private result: Promise<CoreEventParams | undefined> | undefined;

  constructor(
    private readonly parts: AgentChatParts,
    private readonly turn: CurrentTurn,
    private readonly isCurrent: () => boolean,
    private readonly request: InstructionRequest & { agentId: string; threadId: string },
    private readonly outcome: TurnOutcome,
  ) {}

  /** False when it couldn't begin. */
  async start(): Promise<boolean> {
    const { agentId, threadId, instructionId, message, data } = this.request;
    // `data` is left out only when undefined; null is sent as it is.
    const body = { threadId, instruction: instructionId, message, ...(data !== undefined && { data }) };
    this.outcome.reportStart();
    try {
      await afterOpenStop(this.request);
      if (this.isFinished) return false;
      const stream = await this.parts.world.calls.agentStreamInstruction({ id: agentId }, body);
      // A stop during the request found no stream to close, so a late one is closed here.
      if (this.isFinished) stream.close();
      else this.listen(stream);
    } catch (error) {
      if (this.isFinished) return false;
      this.isFinished = true;
      this.outcome.report('fail', { failure_reason: getFirebaseFailureReason(error) });
      tell(() => this.parts.onInstructionError?.({ hasError: true }));
      // The turn is freed before `complete`, so that whoever is called there can begin the next
      // run.
      this.turn.end();
      this.complete();
    }
    return !this.isFinished;
  }

  private listen(stream: EventStream): void {
    this.turn.stream = stream;
    // Events of a stream that the turn has closed or replaced don't count.
    const isHeard = () => !this.isFinished && this.turn.stream === stream;
    const onEnd = () => isHeard() && !this.isConfirmed && this.finish();
    stream.addEventListener('message', ({ data }) => isHeard() && this.hear(readStreamEvent(data)));
    stream.addEventListener('error', onEnd);
    stream.addEventListener('close', onEnd);
    this.waitForSign();
  }

  private hear(event: AgentStreamEvent): void {
    const { resource, accepted, done } = event;
    // Before the confirmation any event, even one that confirms nothing, starts the silence limit
    // anew.
    if (!this.isConfirmed) this.waitForSign();
    const error = getAgentChatStreamError(event);
    if (error.hasError) {
      // Only kept, with the run still open: the end of the stream, a poll or the silence limit
      // finishes it and tells of the error.
      this.error = error;
      return;
    }
    const hasAsset = isAsset(resource) && !!resource?.id;
    if (accepted || hasAsset || hasCoreResultContent(event)) this.confirm();

    this.outcome.hear(event);
    const taken = this.turn.content.take(event, this.request.threadId, this.isCurrent);
    if (!done) return;
    this.result = taken.then((isTaken) => (isTaken && this.outcome.hasResult ? COMPLETION.live : undefined));
    // The finish waits until the content has dealt with the event, so that the result is settled
    // by then.
    void this.result.then(() => this.finish());
  }

  /** A connection can die without a word, and nobody could send anything any more. */
  private waitForSign(): void {
    this.callOffNext?.();
    this.callOffNext = this.parts.world.clock.after(SILENCE_LIMIT_MS, () => this.finish());
  }

  private confirm(): void {
    if (this.isConfirmed) return;
    this.isConfirmed = true;
    tell(() => this.request.onConfirm?.());
    this.pollAgainAndAgain();
  }

  private pollAgainAndAgain(): void {
    // `onConfirm` has just been called and may have stopped the run; no timer may be set after
    // that.
    if (this.isFinished) return;
    this.callOffNext?.();
    // Set before the poll, because a poll beyond the limit finishes the run at once and has to
    // find this timer to call it off.
    this.callOffNext = this.parts.world.clock.after(POLL_EVERY_MS, () => this.pollAgainAndAgain());
    // While an answer is outstanding the turn is skipped, and it doesn't count towards
    // `MAX_POLLS`.
    if (!this.isAsking) void this.poll();
  }

  private async poll(): Promise<void> {
    const { agentId, threadId } = this.request;
    if (++this.polls > MAX_POLLS) return this.finish();
    this.isAsking = true;
    try {
      const thread = await askForThread(this.parts.world, agentId, threadId);
      if (this.isFinished) return;
      // A thread that isn't found counts as idle, but without a result, so the outcome is reported
      // as unconfirmed.
      if ((thread?.status ?? 'IDLE') === 'IDLE') {
        // A result already on its way from the last event is kept, as it tells of a live reply and
        // not of a recovered one.
        this.result ??= thread ? this.findResult() : Promise.resolve(undefined);
        this.finish();
      } else {
        const thinking = this.turn.content.hasText ? 'output' : 'loading';
        setReply(this.parts.conversation, { thinking });
      }
    } catch {
      // The next poll asks again.
    } finally {
      this.isAsking = false;
    }
  }

  private async findResult(): Promise<CoreEventParams | undefined> {
    const { agentId, threadId } = this.request;
    const query = newestMessages(threadId, { limit: READ_MESSAGES, preferPrimary: true });
    try {
      const { data } = await this.parts.world.calls.agentsMessage({ agentId }, query, RESULT_CHECK);
      // A message without a readable time counts as time 0 and drops out. For a run begun at
      // 08:00:00, a reply from 08:00:01 stays and one from 07:59:59 belongs to an earlier
      // question.
      const made = (data.data?.results ?? []).filter(
        (message) => message.from === 'AI' && (rowTime(message) ?? 0) >= this.outcome.startedAt,
      );
      for (const { resource } of made) if (resource) this.outcome.hearResource(resource);
      return made.some(isResult) ? COMPLETION.recovered : undefined;
    } catch {
      return undefined;
    }
  }

  private finish(): void {
    if (this.isFinished) return;
    this.isFinished = true;
    this.callOffNext?.();
    // An error from an event goes first. Without one, a run never confirmed has failed, and a
    // confirmed one has no error even if its polls ran out.
    const error = this.error ?? (this.isConfirmed ? undefined : { hasError: true });
    // Not waited for: the search for a result may still be going on, and the turn is freed without
    // it.
    void this.reportOutcome(error);
    if (error) tell(() => this.parts.onInstructionError?.(error));
    void this.wrapUp();
  }

  private async reportOutcome(error?: AgentChatStreamError): Promise<void> {
    if (error) {
      const failure_reason = getFirebaseFailureReason({ code: error.errorCode });
      return this.outcome.report('fail', { failure_reason });
    }
    // Stays undefined when the polls ran out or the silence limit passed before any result was
    // looked for.
    const completion = await this.result;
    if (completion) this.outcome.report('complete', completion);
    else this.outcome.report('unconfirmed', COMPLETION.unconfirmed);
  }

  private async wrapUp(): Promise<void> {
    await pause(this.parts.world.clock, SETTLING_MS);
    if (this.isCurrent()) await this.reload();
    // Asked again because the reload waits too, and a newer turn would lose its content here.
    if (this.isCurrent()) {
      this.turn.content.clear();
      this.turn.end();
    }
    // Outside the checks on purpose of the caller: a run overtaken by another turn still
    // completes.
    this.complete();
  }

  private async reload(): Promise<void> {
    const { threadId } = this.request;
    try {
      this.parts.onRemoveLoadingMessage?.();
      await this.parts.onStreamDone?.(threadId);
      // The reload is done even after an error, but then no response is announced.
      if (!this.isCurrent() || this.error) return;
      // The thread may still be asked whether there is one; the turn doesn't wait for that.
      void this.result?.then((completion) => completion && this.turn.tellResponseDone(threadId));
    } catch (error) {
      logFailure('[useAgentChat] Error in instruction done handler:', error);
    }
  }

  /** Whoever waits for the run hears of its end in any case. */
  cancel(): void {
    this.isFinished = true;
    this.callOffNext?.();
    this.outcome.report('unconfirmed', COMPLETION.unconfirmed);
    // Not at once: the next run may begin then, and what cancels this one isn't through.
    void Promise.resolve().then(() => this.complete());
  }

  private complete(): void {
    if (this.isCompleted) return;
    // A stop during the settling wait and `wrapUp` both come here; the flag lets only the first
    // call `onComplete`.
    this.isCompleted = true;
    tell(() => this.request.onComplete?.());
  }
}

/**
 * An asset counts whatever its state, another resource doesn't, and any other message needs text
 * that isn't blank.
 */
const isResult = (message: AgentMessage) =>
  getAgentMessageType(message) === 'RESOURCE' ? isAsset(message.resource) : rowText(message).trim() !== '';
