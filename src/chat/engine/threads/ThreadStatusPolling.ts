import { logFailure } from '@/core/logs/logFailure';
import { askForThread } from '../askForThread';
import { onReturn, type ChatWorld } from '../ChatWorld';
import { changeMessages, setReply, type Conversation } from '../Conversation';
import type { MessageSync } from '../ports';
import { withoutLoading } from '../rows';
import { createLoadingMessage } from '../sending';
import type { AgentThread } from '../types';

const POLL_MS = 3000;
const RELOAD_AGAIN_MS = 1200;
const NO_QUESTIONS: readonly string[] = [];

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  sync: MessageSync;
  /** Looks for the outcome of a send, and asks for the thread on its own. */
  isChatSendRecoveryActive(agentId: string, threadId: string): boolean;
  /** The user has stopped the thread's reply, and the server has still been at it when it was last asked. */
  isThreadLocallyInterrupted(threadId: string): boolean;
  onThreadStatusIdleAfterLocalInterrupt(threadId: string): void;
  /** Nothing is known of the thread. Nobody asks again before it is shown anew, or the app or its network returns. */
  onCheckFailed?(): void;
}

interface Showing {
  agentId: string;
  threadId: string;
  isOver: boolean;
}

/**
 * Follows a reply that the server makes without a stream to this device: begun on another one, or before the app was
 * closed. The conversation shows that it is coming, and gets it once it is there.
 */
export class ThreadStatusPolling {
  private showing: Showing = { agentId: '', threadId: '', isOver: true };
  private wasSeenBusy = false;
  /** It was this object that said so. */
  private isShownAsBusy = false;
  private callOffPoll: (() => void) | null = null;
  private callOffReload: (() => void) | null = null;
  private stopListening: (() => void)[] = [];

  constructor(private readonly parts: Parts) {}

  start(): void {
    const { conversation, world } = this.parts;
    this.stopListening = [
      conversation.subscribe(() => this.follow()),
      onReturn(world, () => this.checkAgain()),
    ];
    this.follow();
  }

  dispose(): void {
    for (const stop of this.stopListening) stop();
    this.leave();
    this.showing = { agentId: '', threadId: '', isOver: true };
  }

  /** Until the thread is shown anew, or the app or its network returns. */
  stopPolling(): void {
    this.callOffPoll?.();
    this.callOffPoll = null;
  }

  /** Asks for the shown thread now. */
  look(): void {
    void this.check(this.showing);
  }

  private follow(): void {
    const { conversation } = this.parts;
    const { agentId, threadId } = conversation.getState();
    if (agentId === this.showing.agentId && threadId === this.showing.threadId) return;
    this.leave();
    this.showing = { agentId, threadId, isOver: !agentId || !threadId };
    if (!this.showing.isOver) {
      conversation.setState({ isThreadStatusKnown: false });
      void this.check(this.showing);
      return;
    }
    this.wasSeenBusy = false;
    conversation.setState({ threadStatus: 'IDLE', isThreadStatusKnown: false });
    setReply(conversation, { thinking: 'end' });
  }

  private leave(): void {
    this.showing.isOver = true;
    this.stopPolling();
    this.forgetReload();
  }

  private forgetReload(): void {
    this.callOffReload?.();
    this.callOffReload = null;
  }

  private checkAgain(): void {
    const { agentId, threadId } = this.showing;
    if (!this.parts.isChatSendRecoveryActive(agentId, threadId)) this.look();
  }

  private async check(showing: Showing): Promise<void> {
    if (showing.isOver) return;
    try {
      const thread = await askForThread(this.parts.world, showing.agentId, showing.threadId);
      if (!showing.isOver) this.take(showing, thread);
    } catch (error) {
      if (!showing.isOver) this.giveUp(error);
    }
  }

  private take(showing: Showing, thread: AgentThread | undefined): void {
    const { conversation, sync } = this.parts;
    const { threadId } = showing;
    const said = thread?.status || 'IDLE';
    const wasStopped = this.parts.isThreadLocallyInterrupted(threadId);
    // The server needs a moment to stop; people have seen the reply end already.
    const isStopping = wasStopped && said === 'PROCESSING';
    const status = isStopping ? 'IDLE' : said;
    const hasEnded = status === 'IDLE' && !isStopping && this.wasSeenBusy;

    if (wasStopped && !isStopping) this.parts.onThreadStatusIdleAfterLocalInterrupt(threadId);
    if (thread && !isStopping) sync.upsertThreadInStore(thread);
    conversation.setState({ threadStatus: status, isThreadStatusKnown: true });
    // The user may have asked something before this answer came. A reply that streams to this device brings its own.
    if (conversation.getState().reply.streamKind === null)
      conversation.setState({ questions: thread?.questions?.length ? thread.questions : NO_QUESTIONS });

    if (status === 'IDLE') {
      this.stopPolling();
      this.forgetReload();
      this.wasSeenBusy = false;
      this.isShownAsBusy = false;
      if (hasEnded) void this.fetchReply(showing);
    } else if (status === 'PROCESSING' && !this.callOffPoll) {
      this.forgetReload();
      this.wasSeenBusy = true;
      this.showThatReplyComes();
      this.poll(showing);
    }
  }

  /** What is sent from here has a loading row and a stream of its own. */
  private showThatReplyComes(): void {
    const { conversation } = this.parts;
    if (conversation.getState().reply.thinking !== 'end') return;
    this.isShownAsBusy = true;
    setReply(conversation, { thinking: 'loading' });
    changeMessages(conversation, (messages) =>
      messages.some(({ loading }) => loading) ? messages : [...messages, createLoadingMessage()],
    );
  }

  private poll(showing: Showing): void {
    this.callOffPoll = this.parts.world.clock.after(POLL_MS, () => {
      this.poll(showing);
      void this.check(showing);
    });
  }

  /** Twice: the server may list the last messages a moment after it has called the thread idle. */
  private async fetchReply(showing: Showing): Promise<void> {
    const { conversation, world, sync } = this.parts;
    const reload = (complaint: string) =>
      sync.updateMessagesFromServer(showing.threadId).catch((error) => logFailure(complaint, error));
    changeMessages(conversation, withoutLoading);
    setReply(conversation, { thinking: 'end' });
    await reload('同步 thread 消息失败:');
    if (showing.isOver) return;
    this.forgetReload();
    this.callOffReload = world.clock.after(RELOAD_AGAIN_MS, () => {
      this.callOffReload = null;
      void reload('重试同步 thread 消息失败:');
    });
  }

  private giveUp(error: unknown): void {
    const { conversation } = this.parts;
    logFailure('获取 thread 状态失败:', error);
    // A reply that streams to this device goes on.
    if (this.isShownAsBusy) setReply(conversation, { thinking: 'end' });
    this.isShownAsBusy = false;
    conversation.setState({ threadStatus: 'IDLE', isThreadStatusKnown: true });
    this.stopPolling();
    this.parts.onCheckFailed?.();
  }
}
