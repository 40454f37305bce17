import { keyOfThread } from '@/core/storage/chatListRecord';
import { LatestRun } from '@/core/util/LatestRun';
import { askForThread } from '../askForThread';
import { onReturn, type ChatWorld } from '../ChatWorld';
import type { Conversation } from '../Conversation';
import { ARRIVAL_MS } from '../edits/messageRows';
import { isBusy } from '../edits/workGates';
import type { MessageSync } from '../ports';
import type { AgentThread } from '../types';

/** Between the looks at a thread. Together they are longer than a server may take to begin with a question. */
const PAUSES_MS = [1000, 3000, 6000, 12_000, 24_000, 48_000] as const;
const SOON_MS = 1000;
/** While the server is at it. */
const WORKING_MS = 10_000;

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  sync: Pick<MessageSync, 'updateMessagesFromServer'>;
  /** The user has stopped the thread's reply, and doesn't want to see it come. */
  isThreadLocallyInterrupted(threadId: string): boolean;
  /** The server may be at work on the shown thread. */
  onBusy(): void;
}

/** The app may have ended before that in the middle of anything, and what it had sent may still arrive. */
const startedAt = Date.now();
/** Threads that were left before it was clear what the server would make of them. */
const leftInDoubt = new Set<string>();
/** One for each open chat. They hear which thread a chat has shown that was closed. */
const followers = new Set<(left: string) => void>();

/**
 * A server may take a question, and finish a reply, after this device has stopped listening: after a stop that didn't reach
 * it, a failure, or a chat that was left in a hurry. For a while the thread is looked at again, and what has come is shown.
 */
export class LateArrivals {
  private watched = '';
  /** Before the looks that are still to come. */
  private pauses: readonly number[] = [];
  private seen: AgentThread['updatedAt'];
  /** On a slow network an earlier watch may still wait for an answer: it must not end the newer one. */
  private readonly watches = new LatestRun();
  private callOff = () => {};
  private readonly stopListening: (() => void)[];

  constructor(private readonly parts: Parts) {
    const { conversation, world } = parts;
    const follow = (left: string) => this.follow({ left });
    followers.add(follow);
    this.stopListening = [
      () => followers.delete(follow),
      conversation.subscribe(({ threadId }, before) =>
        this.follow({ isOpened: threadId !== before.threadId }),
      ),
      // The user may have written on another device.
      // App and network often return together, and are worth one look.
      onReturn(world, () => this.watch([...new Set([SOON_MS, ...this.pauses])])),
    ];
    this.follow({ isOpened: true });
  }

  dispose(): void {
    const state = this.parts.conversation.getState();
    if (this.watched || state.isSending || state.isDeleting || isBusy(state))
      leftInDoubt.add(keyOfThread(state));
    for (const stop of this.stopListening) stop();
    this.callOff();
    // A look that is under way plans no further one.
    this.watches.end();
    this.watched = '';
    // The thread may be open below, or have been opened anew while a question was still on its way from here.
    for (const follow of followers) follow(keyOfThread(state));
  }

  /** Looks at the shown thread after each of the pauses. */
  watch(pauses: readonly number[] = PAUSES_MS): void {
    this.watched = this.parts.conversation.getState().threadId;
    this.seen = undefined;
    const isCurrent = this.watches.begin();
    if (this.watched) this.lookLater(pauses, isCurrent);
  }

  private follow({ isOpened = false, left = '' }): void {
    const { conversation, world } = this.parts;
    const thread = keyOfThread(conversation.getState());
    const isEarly = isOpened && world.clock.now() - startedAt < ARRIVAL_MS;
    // Nobody has told this chat what went on in the other one, where a skill may still be at work.
    if (left === thread) {
      conversation.setState({ isThreadStatusKnown: false });
      this.parts.onBusy();
    }
    if (leftInDoubt.delete(thread) || isEarly) this.watch();
    else if (left === thread && !this.watched) this.watch([0]);
  }

  private lookLater(pauses: readonly number[], isCurrent: () => boolean): void {
    this.callOff();
    this.pauses = pauses;
    const [pause, ...others] = pauses;
    if (pause === undefined) this.watched = '';
    else this.callOff = this.parts.world.clock.after(pause, () => void this.look(others, isCurrent));
  }

  private async look(pauses: readonly number[], isCurrent: () => boolean): Promise<void> {
    const { conversation, world, sync } = this.parts;
    const { watched } = this;
    const isShown = () => isCurrent() && conversation.getState().threadId === watched;
    // A turn that runs brings all that there is.
    const isQuiet = () => isShown() && !isBusy(conversation.getState());
    const { agentId } = conversation.getState();
    const thread = isQuiet() ? await askForThread(world, agentId, watched).catch(() => undefined) : undefined;
    const isAtWork = thread?.status === 'PROCESSING';
    if (thread && isQuiet()) {
      if (isAtWork && !this.parts.isThreadLocallyInterrupted(watched)) this.parts.onBusy();
      // The last time in any case: messages may be found later than the thread tells of them.
      else if (!isAtWork && (thread.updatedAt !== this.seen || pauses.length === 0)) {
        this.seen = thread.updatedAt;
        await sync.updateMessagesFromServer(watched).catch(() => {});
        if (isQuiet()) conversation.setState({ questions: thread.questions ?? [] });
      }
    }
    if (isShown()) this.lookLater(isAtWork ? [WORKING_MS, ...pauses] : pauses, isCurrent);
    else if (isCurrent()) this.lookLater([], isCurrent);
  }
}
