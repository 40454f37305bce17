import { serverTimeAt } from '@/core/http/serverClock';
import { keyOfThread } from '@/core/storage/chatListRecord';
import { LatestRun } from '@/core/util/LatestRun';
import { withTimeout } from '../ChatWorld';
import { setReply } from '../Conversation';
import { getAgentMessageServerId } from '../edits/messageEdit';
import { askForThread } from '../askForThread';
import { newestMessages } from '../newestMessages';
import type { CurrentTurn } from './CurrentTurn';
import type { AgentChatParts } from './parts';
import { inspectRecoveredChatMessages } from './recoveredMessages';
import type { SendAttempt } from './SendAttempt';
import { COMPLETION } from './TurnOutcome';

const POLL_PAUSE_MS = 3000;
const MAX_POLLS = 60;
const ANSWER_LIMIT_MS = 10_000;
const READ_MESSAGES = 20;

/** The threads whose fate is being found out, by any screen. */
const watchedThreads = new Set<string>();

export const isChatSendRecoveryActive = (agentId: string, threadId: string): boolean =>
  agentId !== '' && threadId !== '' && watchedThreads.has(keyOfThread({ agentId, threadId }));

/**
 * Finds out what became of a question whose stream broke or stayed silent: asks for the thread and its newest messages
 * until the thread is idle and there is a sign that the server had the question. The question is never sent again.
 */
export class SendRecovery {
  isActive = false;
  private polls = 0;
  private sawProcessing = false;
  private sawReply = false;
  private sawQuestion = false;
  private callOffNext: (() => void) | undefined;
  /** What an earlier poll brings after a newer one has begun, or after the end, is out of date. */
  private readonly answers = new LatestRun();
  /** Nothing that was there before can tell of the question. */
  private readonly knownMessages: ReadonlySet<string>;

  constructor(
    private readonly parts: AgentChatParts,
    private readonly turn: CurrentTurn,
    private readonly send: SendAttempt,
  ) {
    const { messages } = parts.conversation.getState();
    this.knownMessages = new Set(messages.map(getAgentMessageServerId).filter((id) => id !== ''));
  }

  private get key(): string {
    return keyOfThread(this.send.question);
  }

  begin(): void {
    if (this.isActive) return;
    this.isActive = true;
    watchedThreads.add(this.key);
    this.showWork();
    setReply(this.parts.conversation, { showStop: false });
    void this.poll();
  }

  stop(): void {
    if (!this.isActive) return;
    this.isActive = false;
    watchedThreads.delete(this.key);
    this.answers.end();
    this.callOffNext?.();
  }

  /** The app is in front again: nobody wants to wait for the next turn. */
  resume(): void {
    if (this.isActive) void this.poll();
  }

  private pollLater(): void {
    this.callOffNext?.();
    this.callOffNext = this.parts.world.clock.after(POLL_PAUSE_MS, () => void this.poll());
  }

  private async poll(): Promise<void> {
    this.callOffNext?.();
    // In the background requests fail for reasons of their own.
    if (this.parts.world.appState() !== 'active') return this.pollLater();
    const isLatest = this.answers.begin();
    this.polls++;
    try {
      await this.look(isLatest);
    } catch {
      if (isLatest()) this.goOnOrGiveUp();
    }
  }

  private async look(isLatest: () => boolean): Promise<void> {
    const { send, turn } = this;
    const { agentId, threadId } = send.question;
    // An acceptance that comes while the answer is on its way is newer than the answer.
    const wasConfirmed = send.isConfirmed;
    const thread = await this.inTime('thread', askForThread(this.parts.world, agentId, threadId));
    if (!isLatest()) return;
    if (thread) turn.serverStop.offer(thread);
    const isBusy = thread?.status === 'PROCESSING';
    if (isBusy) this.showWork();
    if (!isBusy || !this.hasArrived) await this.readMessages(isLatest);
    if (!isLatest()) return;
    // Without a sign of the question the thread may still be busy with an earlier one.
    if (isBusy && this.hasArrived) {
      this.sawProcessing = true;
      send.accept();
    }
    if (isBusy) return this.pollLater();

    const isIdle = (thread?.status ?? 'IDLE') === 'IDLE';
    if (isIdle && (wasConfirmed || this.isAnswered))
      send.finish(thread && this.sawReply ? COMPLETION.recovered : undefined);
    else this.goOnOrGiveUp();
  }

  /** Only a text can be found again. */
  private get hasArrived(): boolean {
    return this.send.isConfirmed || this.sawQuestion || this.send.question.text === '';
  }

  private get isAnswered(): boolean {
    return this.hasArrived && (this.sawProcessing || this.sawReply);
  }

  private async readMessages(isLatest: () => boolean): Promise<void> {
    const { question, outcome } = this.send;
    const messages = await this.inTime('messages', this.readNewestMessages());
    if (!isLatest()) return;
    const evidence = inspectRecoveredChatMessages(messages, question.text, serverTimeAt(outcome.startedAt));
    this.sawQuestion ||= evidence.hasUserEcho;
    this.sawReply ||= evidence.hasAiAfterUserEcho || evidence.hasAiAfterSubmittedAt;
    if (evidence.hasUserEcho) this.send.accept();
  }

  private async readNewestMessages() {
    const { agentId, threadId } = this.send.question;
    const query = newestMessages(threadId, { limit: READ_MESSAGES, preferPrimary: true });
    const { data: answer } = await this.parts.world.calls.agentsMessage({ agentId }, query);
    const messages = answer.data?.results ?? [];
    return messages.filter((message) => !this.knownMessages.has(getAgentMessageServerId(message)));
  }

  private goOnOrGiveUp(): void {
    if (this.polls < MAX_POLLS) this.pollLater();
    else if (this.send.isConfirmed || this.isAnswered) this.send.finish();
    else this.send.giveUp({ definitive: false });
  }

  private showWork(): void {
    setReply(this.parts.conversation, {
      thinking: this.turn.content.hasText ? 'output' : 'loading',
      disableBottomInput: true,
    });
  }

  private inTime<T>(what: string, answer: Promise<T>): Promise<T> {
    const complaint = `chat recovery ${what} timeout`;
    return withTimeout(this.parts.world.clock, answer, ANSWER_LIMIT_MS, complaint);
  }
}
