/*
 * Holds requests for skill runs and passes them to the engine one at a time for each open chat. A
 * request runs at once when its conversation is free; otherwise it joins a list that is shared by
 * the queues with the same user and agent and written to the key-value store. Changes to the
 * conversation's state drive the rest: they reload the list when user or agent changes, give tasks
 * without a thread the new one, and schedule the next run. A task leaves the list before it runs,
 * so neither another chat nor a later start of the app picks it up again.
 */
import { logFailure } from '@/core/logs/logFailure';
import { SerialQueue } from '@/core/util/serialQueue';
import { keyValue } from '@/platform/keyValue';
import type { ChatWorld } from '../ChatWorld';
import { changeMessages, type Conversation } from '../Conversation';
import type { PendingEdits } from '../edits/PendingEdits';
import type { ChatEngine, ChatScreenPort } from '../ports';
import { uniqueId } from '../rows';
import { createLoadingMessage, type InstructionTask } from '../sending';
import { readTasks } from './instructionTasks';

interface Parts {
  conversation: Conversation;
  world: Pick<ChatWorld, 'clock' | 'userId'>;
  engine: Pick<ChatEngine, 'sendInstruction'>;
  pending: Pick<PendingEdits, 'canStartMessageSync' | 'isReplacementActive'>;
  screen: Pick<ChatScreenPort, 'translate' | 'toast' | 'stickToBottom' | 'animateNextLayout' | 'trackEvent'>;
  /** Makes the thread where there is none; empty when that failed. */
  ensureThreadId(options: { threadTitle?: string }): Promise<string>;
  /** Whom a run is about when its request doesn't say. */
  threadTitleProfileName(): string;
  /** The home screen shows what was made last. */
  invalidatePreviewAssets(): void;
}

/**
 * A blank or absent displayName becomes the translated default, and a blank or absent profileName
 * the one from threadTitleProfileName().
 */
export type InstructionWish = Pick<InstructionTask, 'resourceId' | 'skillId' | 'instructionData'> &
  Partial<Pick<InstructionTask, 'displayName' | 'profileName'>>;

/** With the one that runs. */
const MOST_TASKS = 10;

/** Of all open chat screens. Those of one user and agent show one list: otherwise each would run the same tasks. */
const queues = new Set<InstructionQueue>();
/**
 * One for all queues, so reads and writes happen in the order in which they were asked for,
 * whichever chat asked.
 */
const storage = new SerialQueue();

/**
 * Runs of an agent's skills take minutes. They go one at a time; the others wait, also beyond the end of the app, until
 * their conversation is shown and free.
 */
export class InstructionQueue {
  /** The server hasn't shown yet that it runs the task. */
  isStarting = false;
  /** The screen has gone, and the form with all that was entered there. */
  isLeft = false;
  /**
   * Belongs to this chat alone and is in neither the shared list nor the store.
   */
  private running?: InstructionTask;
  /**
   * Names the list that this queue shows now. It is empty until the first load, and lags behind
   * ownStorageKey() between a change of user or agent and the next change of state.
   */
  private storageKey = '';
  /**
   * Set while a run is scheduled, so it also serves as the mark that keeps a second timer from
   * being started.
   */
  private callOffNextRun?: () => void;
  private readonly unsubscribe: () => void;

  constructor(private readonly parts: Parts) {
    queues.add(this);
    void this.load();
    this.unsubscribe = parts.conversation.subscribe(({ threadId }, before) => {
      // A new key means another list, so tasks of the old one mustn't be moved into the thread
      // that is shown now.
      if (this.storageKey !== this.ownStorageKey()) void this.load();
      else if (threadId && !before.threadId) this.followIntoThread(threadId);
      this.runNextSoon();
    });
  }

  /**
   * Leaves the stored list alone and doesn't stop a request that the engine has already been
   * given.
   */
  dispose(): void {
    queues.delete(this);
    this.unsubscribe();
    this.callOffNextRun?.();
  }

  /** False when the request was refused, or its run couldn't start. */
  readonly generateInstruction = async (wish: InstructionWish): Promise<boolean> => {
    const { conversation, screen, world } = this.parts;
    const { waitingInstructions: waiting, threadId } = conversation.getState();
    screen.trackEvent('CHAT_CLICK_LINGHUNBANNV_GENERATE');
    // With one running and nine waiting, 9 + 1 reaches 10 and the request is refused. With none
    // running, ten may wait.
    if (waiting.length + (this.running ? 1 : 0) >= MOST_TASKS) {
      screen.toast('info', screen.translate('agent:agentchat.instructionQueueFull', { max: MOST_TASKS }));
      return false;
    }
    const task: InstructionTask = {
      taskId: uniqueId('instruction_task', world.clock.now()),
      resourceId: wish.resourceId,
      skillId: wish.skillId,
      instructionData: wish.instructionData,
      profileName: wish.profileName?.trim() || this.parts.threadTitleProfileName().trim(),
      threadId,
      displayName: wish.displayName?.trim() || this.defaultName(),
    };
    // run() sets the running task before its first await, so a second request in the same moment
    // already finds it and waits.
    if (!this.running && this.canRun()) return this.run(task);
    this.changeWaiting([...waiting, task]);
    screen.toast('info', screen.translate('agent:agentchat.instructionQueued'));
    return true;
  };

  readonly removeQueuedInstructionTask = (taskId: string): void => {
    const { waitingInstructions: waiting } = this.parts.conversation.getState();
    const left = waiting.filter((task) => task.taskId !== taskId);
    if (left.length < waiting.length) this.changeWaiting(left);
  };

  /**
   * A conversation without a thread passes once the general checks do, as it has no thread status
   * to wait for. With a thread, the status must be known and idle, and no replacement may be
   * active there.
   */
  private canRun(): boolean {
    const { conversation, pending } = this.parts;
    const { agentId, threadId, reply, ...state } = conversation.getState();
    const isBusy = state.isSending || state.isDeleting || state.editedRowKey || reply.disableBottomInput;
    if (isBusy || reply.thinking !== 'end' || !pending.canStartMessageSync()) return false;
    const isThreadFree = state.isThreadStatusKnown && state.threadStatus === 'IDLE';
    return !threadId || (isThreadFree && !pending.isReplacementActive(agentId, threadId));
  }

  /**
   * Takes the oldest task of the thread that is shown. Tasks of other threads are passed over and
   * keep their places.
   */
  private nextTask(): InstructionTask | undefined {
    const { waitingInstructions: waiting, threadId } = this.parts.conversation.getState();
    const next = this.running ? undefined : waiting.find((task) => task.threadId === threadId);
    return next && this.isUppermost() && this.canRun() ? next : undefined;
  }

  /** Of the chats that show the thread. Those below don't know what goes on in it. */
  private isUppermost(): boolean {
    const threadOf = ({ parts }: InstructionQueue) => parts.conversation.getState().threadId;
    const isHere = (queue: InstructionQueue) =>
      queue.storageKey === this.storageKey && threadOf(queue) === threadOf(this);
    // A Set keeps the order of insertion, so the last match is the chat opened latest. If that one
    // moves to another thread, the chat below becomes the last match for this one.
    return [...queues].findLast(isHere) === this;
  }

  /** Whoever says that the conversation is free may still have a few steps to do. */
  private runNextSoon(): void {
    if (this.callOffNextRun || !this.nextTask()) return;
    this.callOffNextRun = this.parts.world.clock.after(0, () => {
      this.callOffNextRun = undefined;
      // Asked again because the state may have changed since the timer was set.
      const task = this.nextTask();
      if (!task) return;
      // Taken out first, in all queues and in the store. This changes the state and may schedule
      // another round, but that round finds a task running and does nothing.
      this.removeQueuedInstructionTask(task.taskId);
      void this.run(task);
    });
  }

  /**
   * Resolves to true when the engine took the request, or when the task went back to the list
   * because the user had left.
   */
  private async run(task: InstructionTask): Promise<boolean> {
    const { conversation, screen, engine, invalidatePreviewAssets } = this.parts;
    const requestId = `local_instruction_request_${task.taskId}`;
    const loadingId = `loading_instruction_${task.taskId}`;
    let isConfirmed = false;
    let hasEnded = false;
    // Can be reached through onComplete, a refused start and an error, perhaps more than once for
    // a run; the first call decides whether a toast is shown.
    const end = (hasFailed = false) => {
      if (hasEnded) return;
      hasEnded = true;
      this.isStarting = false;
      // The loading row goes in any case, the request's row unless the server has confirmed it.
      changeMessages(conversation, (rows) =>
        rows.filter(({ id }) => id !== loadingId && (isConfirmed || id !== requestId)),
      );
      if (hasFailed) screen.toast('error', screen.translate('agent:agentchat.generateFailedPleaseRetry'));
      this.setRunning(undefined);
    };

    // Lasts until the server confirms or the run ends, whichever is first.
    this.isStarting = true;
    this.setRunning(task);
    try {
      // The rows are added after this, so that they carry the id of a thread that exists.
      const threadId = await this.threadFor(task);
      const message = screen.translate('agent:agentchat.generateNow');
      this.showRequest(requestId, loadingId, threadId, message);
      const hasStarted = await engine.sendInstruction({
        instructionId: task.resourceId,
        skillId: task.skillId,
        message,
        threadIdOverride: threadId,
        data: task.instructionData,
        onConfirm: () => {
          isConfirmed = true;
          this.isStarting = false;
          screen.stickToBottom();
          changeMessages(conversation, (rows) =>
            rows.map((row) => (row.id === requestId ? { ...row, localOnly: false } : row)),
          );
        },
        onComplete: () => {
          invalidatePreviewAssets();
          end();
        },
      });
      // Does nothing if onComplete has already ended the run.
      if (!hasStarted) end(true);
      return hasStarted;
    } catch (error) {
      logFailure('Generate instruction failed:', error);
      // Without a thread nothing was sent: the next screen of this user tries again.
      const isKept = this.isLeft && this.storageKey === this.ownStorageKey();
      // Goes to the front, ahead of tasks that were asked for later.
      if (isKept) this.changeWaiting([task, ...conversation.getState().waitingInstructions]);
      // A task that was kept isn't reported as failed.
      end(!isKept);
      return isKept;
    }
  }

  /**
   * The title joins the parts that aren't empty: 'Summary' and 'Mei' give 'Summary-Mei', 'Summary'
   * alone stays as it is. If no id comes back, the conversation's own thread serves; without
   * either this throws, and run() handles it.
   */
  private async threadFor({ displayName, profileName }: InstructionTask): Promise<string> {
    const threadTitle = [displayName, profileName].filter(Boolean).join('-');
    const threadId = await this.parts.ensureThreadId({ threadTitle });
    const found = threadId || this.parts.conversation.getState().threadId;
    if (!found) throw new Error('Instruction thread is unavailable');
    return found;
  }

  /**
   * Both ids come from the task, so run() can later find exactly these two rows to confirm or
   * remove them.
   */
  private showRequest(id: string, loadingId: string, threadId: string, text: string): void {
    const { conversation, screen, world } = this.parts;
    screen.animateNextLayout();
    screen.stickToBottom();
    // They belong to the answer before.
    conversation.setState({ questions: [] });
    changeMessages(conversation, (rows) => [
      ...rows,
      {
        id,
        clientId: id,
        agentId: conversation.getState().agentId,
        threadId,
        from: 'USER',
        type: 'TEXT',
        content: text,
        text,
        localOnly: true,
        createdAt: new Date(world.clock.now()).toISOString(),
      },
      createLoadingMessage({ id: loadingId, loadingKind: 'instruction' }),
    ]);
  }

  /** What was asked for before the conversation had a thread belongs to its first one. */
  private followIntoThread(threadId: string): void {
    const { waitingInstructions: waiting } = this.parts.conversation.getState();
    // Without this check each new thread would cause a needless write. Tasks that already have a
    // thread keep it.
    if (waiting.some((task) => !task.threadId))
      this.changeWaiting(waiting.map((task) => (task.threadId ? task : { ...task, threadId })));
  }

  private setRunning(task: InstructionTask | undefined): void {
    // Must precede the change of state below: the subscription reacts to that change and looks at
    // this field to decide whether the next task may start.
    this.running = task;
    this.showWaiting(this.parts.conversation.getState().waitingInstructions);
  }

  /**
   * Replaces the whole list, on the screens at once and in the store later. A failed write is
   * logged, and the screens keep the new list.
   */
  private changeWaiting(tasks: readonly InstructionTask[]): void {
    this.share(tasks);
    // Fixed now, because this queue may have moved to another user's or agent's list by the time
    // the write has its turn.
    const key = this.storageKey;
    storage
      .run(() => keyValue.set(key, JSON.stringify(tasks)))
      .catch((error) => logFailure('[InstructionQueue] persist failed:', error));
  }

  private share(tasks: readonly InstructionTask[]): void {
    // Each queue adds its own running task, so the same list can give different busy marks in two
    // chats.
    for (const queue of queues) if (queue.storageKey === this.storageKey) queue.showWaiting(tasks);
  }

  private showWaiting(tasks: readonly InstructionTask[]): void {
    // Waiting tasks are marked as well: with 'a' running and 'b' waiting, both get true. Two tasks
    // for one resource share a mark.
    const busy = this.running ? [this.running, ...tasks] : tasks;
    this.parts.conversation.setState({
      waitingInstructions: tasks,
      runningInstructions: Object.fromEntries(busy.map(({ resourceId }) => [resourceId, true])),
    });
  }

  private ownStorageKey(): string {
    const userId = this.parts.world.userId() || 'guest';
    return `instruction_queue_v1_${userId}_${this.parts.conversation.getState().agentId || 'unknown'}`;
  }

  /** Each user has a queue for each agent. */
  private async load(): Promise<void> {
    const isOfAnother = this.storageKey !== '';
    // Set before anything is awaited, so that requests made during the read are stored under the
    // new key.
    const key = (this.storageKey = this.ownStorageKey());
    // Clears the previous user's or agent's tasks from the screen at once; their stored list isn't
    // touched.
    if (isOfAnother) this.showWaiting([]);
    // An open queue has the current list, which the store may not have yet. If that queue is still
    // reading, its share() reaches this one afterwards.
    const other = [...queues].find((queue) => queue !== this && queue.storageKey === key);
    if (other) return this.showWaiting(other.parts.conversation.getState().waitingInstructions);
    try {
      const text = await storage.run(() => keyValue.get(key));
      const tasks = readTasks(text, this.defaultName());
      // The user or agent may have changed during the read, and then the result belongs to a list
      // that is no longer shown.
      if (key !== this.storageKey || !tasks) return;
      // Meanwhile more may have been asked for, and stored without these.
      const { waitingInstructions: newer } = this.parts.conversation.getState();
      // With 'a' stored and 'b' just asked for, the list becomes 'a', 'b' and is written again.
      // Without newer tasks the store is already right, and showing the list is enough.
      if (newer.length > 0) this.changeWaiting([...tasks, ...newer]);
      else this.share(tasks);
    } catch (error) {
      logFailure('[InstructionQueue] hydrate failed:', error);
    }
  }

  private defaultName = () => this.parts.screen.translate('agent:agentchat.instructionTaskDefaultName');
}
