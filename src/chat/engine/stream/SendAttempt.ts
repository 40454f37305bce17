import { getFirebaseFailureReason, type CoreEventParams } from '@/analytics/FirebaseCoreEvents';
import type { EventStream } from '@/core/http/eventStream';
import { attempt } from '@/core/logs/logFailure';
import { setReply } from '../Conversation';
import type { ChatSendFailure, ChatSendOptions } from '../sending';
import type { MessagePart } from '../types';
import type { CurrentTurn } from './CurrentTurn';
import { NOT_SENT, SILENCE_LIMIT_MS, tell, type AgentChatParts } from './parts';
import { SendRecovery } from './SendRecovery';
import { getAgentChatStreamError, readStreamEvent, type AgentStreamEvent } from './streamEvents';
import { COMPLETION, type TurnOutcome } from './TurnOutcome';
import { afterOpenStop } from './UserStop';

const ACCEPTANCE_LIMIT_MS = 30_000;

export interface Question {
  agentId: string;
  threadId: string;
  text: string;
  messages: readonly MessagePart[];
  options: ChatSendOptions;
  /** Takes back what the screen shows of it. */
  takeBack: (() => void) | void;
}

/**
 * One question on its way, and the reply to it. It is sent once only: where the connection breaks, or the server says
 * nothing for too long, `SendRecovery` finds out what became of it. An edit is left to those who keep the edits.
 */
export class SendAttempt {
  isAccepted = false;
  /** The stream itself has said so, not only the look of the thread. */
  isConfirmed = false;
  private isSent = false;
  /** Events don't count any more. */
  private isSettled = false;
  private decide: (isTaken: boolean) => void = () => {};
  private callOffLimit: (() => void) | undefined;
  private wasOffline = Promise.resolve(false);
  private readonly recovery: SendRecovery;
  private readonly isEdit: boolean;

  constructor(
    private readonly parts: AgentChatParts,
    private readonly turn: CurrentTurn,
    private readonly isCurrent: () => boolean,
    readonly question: Question,
    readonly outcome: TurnOutcome,
  ) {
    this.isEdit = !!question.options.replaceMessageId;
    this.recovery = new SendRecovery(parts, turn, this);
  }

  /** Answers whether the question counts as taken. */
  run(): Promise<boolean> {
    return new Promise((decide) => {
      this.decide = decide;
      void afterOpenStop(this.question).then(() => this.isOpening && this.open());
    });
  }

  private open(): void {
    const { agentId, threadId, messages, options } = this.question;
    const { replaceMessageId } = options;
    const body = { messages, threadId, ...(replaceMessageId && { replaceMessageId }) };
    this.isSent = true;
    this.limit(ACCEPTANCE_LIMIT_MS, () => (this.isEdit ? this.leaveOpen() : this.recovery.begin()));
    this.outcome.reportStart();
    this.wasOffline = this.parts.world.isOffline();
    this.parts.world.calls.agentChatStream({ id: agentId }, body).then(
      (stream) => (this.isOpening ? this.listen(stream) : stream.close()),
      (error) => this.isOpening && this.fail(error),
    );
  }

  private get isOpening(): boolean {
    return !this.isSettled && !this.isAccepted;
  }

  private listen(stream: EventStream): void {
    this.turn.stream = stream;
    const isHeard = () => !this.isSettled && this.turn.stream === stream;
    stream.addEventListener('message', ({ data }) => isHeard() && this.hear(readStreamEvent(data)));
    stream.addEventListener('close', () => isHeard() && this.lose());
    stream.addEventListener('error', ({ xhrStatus: status = 0 }) => {
      if (!isHeard()) return;
      if (status >= 400) this.fail({ status }, status);
      else this.lose();
    });
  }

  private hear(event: AgentStreamEvent): void {
    const { accepted, traceId, stoppable, done } = event;
    const { serverStop, content } = this.turn;
    const { threadId } = this.question;
    if (accepted) this.accept({ isConfirmed: true });
    if (accepted || traceId || stoppable !== undefined) serverStop.offer(event);
    if (accepted && (!traceId || stoppable === undefined)) void serverStop.ask(threadId, this.isCurrent);

    const { hasError, errorCode } = getAgentChatStreamError(event);
    if (hasError) return this.fail({ code: errorCode }, errorCode);
    this.outcome.hear(event);
    const taken = content.take(event, threadId, this.isCurrent);
    if (done) void this.complete(taken);
    else if (this.isAccepted) this.limit(SILENCE_LIMIT_MS, () => this.endInSilence());
  }

  accept({ isConfirmed = false } = {}): void {
    this.isConfirmed ||= isConfirmed;
    if (this.isAccepted) return;
    const { text, threadId, options } = this.question;
    this.isAccepted = true;
    this.callOffLimit?.();
    this.outcome.reportAccepted();
    void attempt('[useAgentChat] Error in accepted hook:', async () => {
      await this.parts.onSendAccepted?.(text, threadId, options);
    });
    if (this.isEdit) setReply(this.parts.conversation, { thinking: 'init' });
    this.decide(true);
  }

  // The ways in which it ends

  private async complete(taken: Promise<boolean>): Promise<void> {
    this.accept({ isConfirmed: true });
    this.settle();
    const hasResult = (await taken) && this.outcome.hasResult;
    if (this.isCurrent()) this.finish(hasResult ? COMPLETION.live : undefined);
  }

  /** With how it is known that there is a reply. */
  finish(completion?: CoreEventParams): void {
    this.settle();
    this.accept();
    this.turn.closeStream();
    tell(() => this.parts.onRemoveLoadingMessage?.());
    if (completion) this.outcome.report('complete', completion);
    else this.outcome.report('unconfirmed', COMPLETION.unconfirmed);
    void this.turn.finish(this.question.threadId, this.isCurrent, completion !== undefined);
  }

  private endInSilence(): void {
    if (this.isEdit) this.leaveOpen();
    else this.finish();
  }

  /** The connection is gone, but the server may go on with the reply. */
  private lose(): void {
    if (this.isEdit) return void this.loseEdit();
    this.isSettled = true;
    this.callOffLimit?.();
    this.turn.closeStream();
    this.recovery.begin();
    void this.hasNeverLeft().then((isCertain) => {
      if (isCertain && this.recovery.isActive) this.giveUp({ definitive: false });
    });
  }

  private async loseEdit(): Promise<void> {
    this.turn.closeStream();
    const isCertain = await this.hasNeverLeft();
    if (this.isSettled) return;
    // The thread is asked for its messages all the same, and is free as soon as it has answered.
    if (isCertain) this.giveUp({ definitive: true });
    else this.leaveOpen();
  }

  /** Without a network before and after, hardly anything can: people needn't wait to hear of it. */
  private async hasNeverLeft(): Promise<boolean> {
    const answers = await Promise.all([this.wasOffline, this.parts.world.isOffline()]);
    return !this.isAccepted && answers.every(Boolean);
  }

  /** An edit whose outcome others will find out. */
  private leaveOpen(): void {
    const { text, threadId, options } = this.question;
    this.settle();
    if (!this.isAccepted) {
      void attempt('[useAgentChat] Error in uncertain replacement hook:', async () => {
        await this.parts.onSendUncertain?.(text, threadId, options);
      });
      this.takeBack();
      this.decide(true);
    }
    this.outcome.report('unconfirmed', COMPLETION.unconfirmed);
    if (this.isCurrent()) this.turn.stop();
  }

  /** The server has refused or given up. */
  private fail(error: unknown, errorCode?: number): void {
    this.outcome.report('fail', { failure_reason: getFirebaseFailureReason(error) });
    this.giveUp({ definitive: true, ...(errorCode !== undefined && { errorCode }) });
  }

  giveUp(failure: Omit<ChatSendFailure, 'accepted'>): void {
    this.cancel();
    const { options } = this.question;
    tell(() => this.parts.onSendFailed?.(options, { accepted: this.isAccepted, ...failure }));
    this.outcome.report('unconfirmed', COMPLETION.unconfirmed);
    if (this.isCurrent()) this.turn.stop();
  }

  cancel(): void {
    if (this.isSettled && !this.recovery.isActive) return;
    this.settle();
    // Before it is forgotten: its thread would stay locked until the server shows the edit.
    if (this.isEdit && !this.isSent) tell(() => this.parts.onSendFailed?.(this.question.options, NOT_SENT));
    this.takeBack();
    this.decide(this.isAccepted);
  }

  private settle(): void {
    this.isSettled = true;
    this.callOffLimit?.();
    this.recovery.stop();
  }

  /** Once the server has the question it stays. */
  private takeBack(): void {
    const { takeBack } = this.question;
    if (!this.isAccepted && takeBack) tell(takeBack);
  }

  resume(): void {
    this.recovery.resume();
  }

  private limit(ms: number, onPassed: () => void): void {
    this.callOffLimit?.();
    this.callOffLimit = this.parts.world.clock.after(ms, onPassed);
  }
}
