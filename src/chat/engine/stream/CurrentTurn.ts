import type { EventStream } from '@/core/http/eventStream';
import { attempt, logFailure } from '@/core/logs/logFailure';
import { LatestRun } from '@/core/util/LatestRun';
import { pause } from '../ChatWorld';
import { IDLE_REPLY, setReply, type ReplyState } from '../Conversation';
import { isReplacementSnapshotPendingError } from '../edits/messageEdit';
import type { MessageSyncOptions } from '../sending';
import { findThread } from '../threadLists';
import { SETTLING_MS, tell, type AgentChatParts } from './parts';
import { ServerStop } from './ServerStop';
import { StreamContent } from './StreamContent';
import type { TurnOutcome } from './TurnOutcome';

/** What carries the turn: a question on its way, or a skill that runs. */
interface TurnWork {
  /** Does nothing when it is over. */
  cancel(): void;
  /** The app is in front again. */
  resume?(): void;
}

/**
 * The turn that runs on this conversation, one at a time. Each begins with a function that tells whether it still is the
 * current one: after every wait the work asks it, and leaves everything to the newer turn if not.
 */
export class CurrentTurn {
  /** Of the newest turn, or the shown one. */
  threadId = '';
  work: TurnWork | null = null;
  stream: EventStream | null = null;
  outcome: TurnOutcome | null = null;
  /** What the reload after an edit has to know. */
  editSync: MessageSyncOptions | undefined;
  readonly content: StreamContent;
  readonly serverStop: ServerStop;
  private readonly turns = new LatestRun();
  private seen: readonly unknown[] = [];

  constructor(private readonly parts: AgentChatParts) {
    this.content = new StreamContent(parts);
    this.serverStop = new ServerStop(parts);
  }

  begin(
    streamKind: NonNullable<ReplyState['streamKind']>,
    threadId: string,
    editSync?: MessageSyncOptions,
  ): () => boolean {
    this.forget();
    this.threadId = threadId;
    this.editSync = editSync;
    setReply(this.parts.conversation, {
      ...IDLE_REPLY,
      streamKind,
      hasSentMessage: true,
      disableBottomInput: true,
      // An edit shows nothing before the server has taken it.
      thinking: editSync ? 'end' : 'init',
    });
    return this.turns.begin();
  }

  carryOn(work: TurnWork, outcome: TurnOutcome): void {
    this.work = work;
    this.outcome = outcome;
    this.content.clear();
  }

  /** Nothing more will come. Shows the reply to its end, and then as the server has it. */
  async finish(threadId: string, isCurrent: () => boolean, isComplete: boolean): Promise<void> {
    const { conversation, world, onStreamDone } = this.parts;
    await pause(world.clock, SETTLING_MS);
    if (!isCurrent()) return;
    try {
      await this.content.showAll();
      if (!isCurrent()) return;
      setReply(conversation, { disableBottomInput: false, showStop: false });
      await onStreamDone?.(threadId, this.editSync);
      if (!isCurrent()) return;
      if (isComplete) this.tellResponseDone(threadId);
    } catch (error) {
      if (!isReplacementSnapshotPendingError(error))
        logFailure('[useAgentChat] Error in done handler:', error);
    }
    if (!isCurrent()) return;
    this.content.clear();
    // The server may have told meanwhile that the thread is at work again.
    const { reply, threadStatus } = conversation.getState();
    this.end({ showStop: reply.showStop && threadStatus === 'PROCESSING' });
  }

  tellResponseDone(threadId: string): void {
    void attempt('[useAgentChat] Error in AI response done hook:', async () => {
      await this.parts.onAiResponseDone?.(threadId);
    });
  }

  /** Ends the turn on this device, wherever it stands. */
  stop(): void {
    this.cancel();
    this.end();
  }

  /** Nothing more comes of it. What it has brought so far is still there. */
  cancel(): void {
    this.turns.end();
    this.work?.cancel();
    this.closeStream();
    tell(() => this.parts.onRemoveLoadingMessage?.());
  }

  /** Nothing is under way any more. What is left of the turn comes too late. */
  end(stays: Partial<ReplyState> = {}): void {
    this.turns.end();
    this.forget();
    setReply(this.parts.conversation, { ...IDLE_REPLY, ...stays });
  }

  /** For work that outlives its turn: tells whether nothing has begun or ended since. */
  watch(): () => boolean {
    return this.turns.begin();
  }

  private forget(): void {
    this.closeStream();
    this.work = null;
    this.outcome = null;
    this.editSync = undefined;
    this.serverStop.forget();
    this.content.forget();
  }

  closeStream(): void {
    this.stream?.close();
    this.stream = null;
  }

  /** A reply that another device began can be stopped here too, once the server has told of it. */
  readonly followThread = (): void => {
    const { conversation } = this.parts;
    const { agentId, threadId, threadStatus, reply } = conversation.getState();
    const thread = findThread(agentId, threadId);
    const facts = [threadId, threadStatus, thread?.traceId, thread?.stoppable];
    if (facts.every((fact, index) => fact === this.seen[index])) return;
    const isOther = threadId !== this.seen[0] && threadId !== this.threadId;
    this.seen = facts;

    if (isOther) {
      this.threadId = threadId;
      this.outcome = null;
      this.serverStop.forget();
    }
    if (thread) this.serverStop.learn(thread);
    const { traceId, isStoppable } = this.serverStop;
    const isOurs = reply.streamKind === 'chat' && isStoppable;
    const isElsewhere =
      reply.streamKind !== 'instruction' && threadStatus === 'PROCESSING' && thread?.stoppable === true;
    setReply(conversation, { showStop: traceId !== '' && (isOurs || isElsewhere) });
  };
}
