/*
 * Decides whether a question or a skill request may begin, claims the turn for it and hands it to
 * the object that carries it out. A question passes through its checks, the claim, the preparation
 * of the screen and then the attempt to send; a skill goes from the claim straight to its start.
 * Both leave their work and outcome with the shared turn, so a stop or a return to the app reaches
 * whichever one runs. The claim has to come before the first wait, because it is what turns a
 * second request away.
 */
import { logFailure } from '@/core/logs/logFailure';
import { onReturn } from '../ChatWorld';
import { isThreadMessageReplacementActive } from '../messageSyncFence';
import { partsToSend } from '../flow/question';
import type { ChatEngine } from '../ports';
import type { ChatSendOptions, InstructionRequest, MessageSyncOptions } from '../sending';
import type { MessagePart } from '../types';
import { useAgentsStore } from '../useAgentsStore';
import { CurrentTurn } from './CurrentTurn';
import { InstructionRun } from './InstructionRun';
import { NOT_SENT, tell, type AgentChatParts } from './parts';
import { SendAttempt, type Question } from './SendAttempt';
import { TurnOutcome } from './TurnOutcome';
import { UserStop } from './UserStop';

/**
 * Sends what the user says, and follows the reply until it stands in the conversation. One turn runs at a time:
 * `SendAttempt` is a question on its way, `InstructionRun` a skill that runs by itself, and `CurrentTurn` what both have
 * in common. What the screen shows of it is the `reply` of the conversation.
 */
export class AgentChat implements ChatEngine {
  private readonly turn: CurrentTurn;
  private readonly userStop: UserStop;
  private readonly stopListening: (() => void)[];
  private isDisposed = false;

  constructor(private readonly parts: AgentChatParts) {
    const { conversation, world } = parts;
    this.turn = new CurrentTurn(parts);
    this.userStop = new UserStop(parts, this.turn);
    // `turn.work` is read at each return to the app and not kept, so the call reaches whatever
    // runs at that moment.
    this.stopListening = [
      onReturn(world, () => this.turn.work?.resume?.()),
      conversation.subscribe(this.turn.followThread),
      useAgentsStore.subscribe(this.turn.followThread),
    ];
    // Called once by hand, so that a thread already at work is picked up without waiting for a
    // change.
    this.turn.followThread();
  }

  /**
   * An empty `threadId` means the thread on the screen. The answer is false when nothing was begun
   * or the preparation failed, and otherwise comes from `SendAttempt`.
   */
  async send(text: string, threadId = '', options: ChatSendOptions = {}): Promise<boolean> {
    const { agentId, threadId: shownThreadId, selectedProfiles } = this.parts.conversation.getState();
    const isEdit = !!options.replaceMessageId;
    const question = {
      agentId,
      threadId: threadId || shownThreadId,
      text: text.trim(),
      // Chosen now: the preparation empties the composer.
      messages: partsToSend(text.trim(), selectedProfiles, options),
      options,
    };
    // Blank text will do only beside a profile that has an id, and not for an edit: '  ' with such
    // a profile goes on, the same text as an edit is refused.
    if (question.text === '' && (isEdit || !question.messages.some(isProfile))) return false;
    if (!this.canBegin(agentId, question.threadId)) return false;

    const editSync = isEdit ? editSyncOf(question.text, options) : undefined;
    // Nothing waits between `canBegin` and this call, and `begin` disables the input, so a second
    // send during the preparation is turned away.
    const isCurrent = this.turn.begin('chat', question.threadId, editSync);
    const prepared = await this.prepare(question, isCurrent);
    if (!prepared) return false;

    const skillId = options.analyticsSkillId;
    const outcome = new TurnOutcome('chat', this.parts.world.clock.now, {
      feature: skillId ? 'skill' : 'chat',
      agent_id: agentId,
      skill_id: skillId,
      chat_mode: isEdit ? '修改提问' : '新提问',
    });
    const sent = { ...question, ...prepared };
    const attempt = new SendAttempt(this.parts, this.turn, isCurrent, sent, outcome);
    // Has to precede `run`, since `CurrentTurn` can only cancel work it has been given.
    this.turn.carryOn(attempt, outcome);
    return attempt.run();
  }

  /** Has the question shown. Answers how to take that back, or nothing when it isn't to be sent after all. */
  private async prepare(
    { text, threadId, options }: Omit<Question, 'takeBack'>,
    isCurrent: () => boolean,
  ): Promise<Pick<Question, 'takeBack'> | undefined> {
    const { onBeforeSend, onSendFailed } = this.parts;
    try {
      const takeBack = await onBeforeSend?.(text, threadId, options);
      if (isCurrent()) return { takeBack };
      // The turn ended during the wait, when it had no work yet to cancel, so the screen is put
      // back here.
      if (takeBack) tell(takeBack);
    } catch (error) {
      logFailure('[useAgentChat] Send preparation failed:', error);
    }
    tell(() => onSendFailed?.(options, NOT_SENT));
    // Reached when the hook threw and when the turn was over. Ending a turn that is no longer
    // current would wipe the state of a newer one.
    if (isCurrent()) this.turn.end();
    return undefined;
  }

  async sendInstruction(request: InstructionRequest): Promise<boolean> {
    const { conversation, world } = this.parts;
    const { agentId, threadId: shownThreadId } = conversation.getState();
    const threadId = request.threadIdOverride || shownThreadId;
    const message = request.message.trim();
    // A refusal here calls neither `onConfirm` nor `onComplete`; false is all the caller gets.
    if (!request.instructionId || !message || !this.canBegin(agentId, threadId)) return false;

    const isCurrent = this.turn.begin('instruction', threadId);
    const skillId = request.skillId || request.instructionId;
    const about = { feature: 'skill', agent_id: agentId, skill_id: skillId };
    const outcome = new TurnOutcome('skill', world.clock.now, about);
    const asked = { ...request, message, agentId, threadId };
    const run = new InstructionRun(this.parts, this.turn, isCurrent, asked, outcome);
    this.turn.carryOn(run, outcome);
    return run.start();
  }

  stop(): void {
    this.turn.stop();
  }

  interrupt(): Promise<void> {
    return this.userStop.interrupt();
  }

  /** For a screen that goes away. */
  dispose(): void {
    // The flag keeps new turns out, and unsubscribing before the stop keeps its change to the
    // reply from reaching `followThread`.
    this.isDisposed = true;
    this.stopListening.forEach((stop) => stop());
    this.turn.stop();
  }

  /**
   * Status and reply are those of the conversation on the screen, whichever thread is meant; only
   * the check for a running replacement uses the ids passed in.
   */
  private canBegin(agentId: string, threadId: string): boolean {
    const { conversation, world } = this.parts;
    const { reply, threadStatus } = conversation.getState();
    return (
      !this.isDisposed &&
      threadStatus !== 'PROCESSING' &&
      !reply.disableBottomInput &&
      world.userId() !== '' &&
      !isThreadMessageReplacementActive(agentId, threadId)
    );
  }
}

const isProfile = (part: MessagePart) =>
  part.type === 'RESOURCE' && part.resource.type === 'PROFILE' && !!part.resource.id;

/** The whole thread is taken over, once it shows the edit. */
const editSyncOf = (question: string, options: ChatSendOptions): MessageSyncOptions => ({
  authoritative: true,
  replaceMessageId: options.replaceMessageId,
  replacementTransactionId: options.replacementTransactionId,
  expectedReplacementText: question,
  activateThread: false,
  replacementStreamCompleted: true,
});
