import type { ProfileResources } from '@/chart/inChat/useProfileResource';
import { useAssetsStore } from '@/creations/useAssetsStore';
import type { Asset } from '@/creations/types';
import { watchProfiles, withChange } from '@/profiles/profileChanges';
import type { ChatEntryIntent } from './ChatEntryIntent';
import { chatWorld, type ChatWorld } from './ChatWorld';
import { changeMessages, createConversation, type Conversation } from './Conversation';
import { EditMode } from './edits/EditMode';
import { MessageDeletion } from './edits/MessageDeletion';
import { MessageEdits } from './edits/MessageEdits';
import { MessageSyncer } from './edits/MessageSyncer';
import { failureToasts, onAiResponseCompleted } from './edits/notices';
import { OlderMessages } from './edits/OlderMessages';
import { PendingEdits } from './edits/PendingEdits';
import { canSendMessage, canStartNewChat, isOnItsWay } from './edits/workGates';
import { ChartFocus } from './entry/ChartFocus';
import { ChatEntry } from './entry/ChatEntry';
import { rewriteEntry } from './entry/shownEntry';
import { withAssetChange } from './flow/assetMessages';
import { ChatFlow } from './flow/ChatFlow';
import { InstructionQueue } from './flow/InstructionQueue';
import type { ChatScreenPort } from './ports';
import { withoutLoading } from './rows';
import type { ChatSendOptions } from './sending';
import { AgentChat } from './stream/AgentChat';
import { isChatSendRecoveryActive } from './stream/SendRecovery';
import { LateArrivals } from './threads/LateArrivals';
import { MessageRequest } from './threads/MessageRequest';
import { ProfileBatchFetch } from './threads/ProfileBatchFetch';
import { ThreadChoice } from './threads/ThreadChoice';
import { ThreadMessages } from './threads/ThreadMessages';
import { ThreadStatusPolling } from './threads/ThreadStatusPolling';
import { SendAgain } from './unsent/SendAgain';
import { unsentQuestions } from './unsent/unsentQuestions';
import { UnsentRows } from './unsent/UnsentRows';
import { useAgentsStore } from './useAgentsStore';

export interface ChatSessionParts {
  /** What the screen was opened for. */
  entry: ChatEntryIntent;
  screen: ChatScreenPort;
  onSignInNeeded(): void;
  /** Whom new threads and tasks are named after. */
  threadTitleProfileName(): string;
  world?: ChatWorld;
}

/**
 * One open conversation, without its screen: it puts together the parts that send, follow, load, edit and remember. All
 * of them work on the same `conversation`.
 */
export class ChatSession {
  readonly conversation: Conversation;
  /** Of the people whom the conversation mentions. */
  readonly profiles: ProfileResources = new Map();
  readonly entry: ChatEntry;
  readonly focus: ChartFocus;
  readonly flow: ChatFlow;
  readonly queue: InstructionQueue;
  readonly editing: EditMode;
  readonly deletion: MessageDeletion;
  readonly history: OlderMessages;
  readonly sendAgain: SendAgain['sendAgain'];

  private readonly resending: SendAgain;
  private readonly engine: AgentChat;
  private readonly threads: ThreadChoice;
  private readonly sync: MessageSyncer;
  private readonly polling: ThreadStatusPolling;
  private readonly late: LateArrivals;
  /** Threads whose reply the user has stopped, while the server may still be at it. */
  private readonly interrupted = new Set<string>();
  private readonly world: ChatWorld;
  private readonly disposables: (() => void)[];

  constructor({ entry, screen, world = chatWorld, ...parts }: ChatSessionParts) {
    this.world = world;
    const conversation = createConversation(entry.id ?? '', entry.newChat ? '' : entry.threadId, entry);
    this.conversation = conversation;
    const request = new MessageRequest();
    const pending = new PendingEdits({
      conversation,
      world,
      onSettledElsewhere: () => this.late.watch(),
    });
    const shared = { conversation, world, screen, request, pending };
    const toasts = failureToasts(screen);

    this.sync = new MessageSyncer(shared);
    const edits = new MessageEdits({ ...shared, sync: this.sync, onSettled: () => this.late.watch() });
    this.flow = new ChatFlow({
      ...shared,
      sync: this.sync,
      replacements: edits,
      clearSelectedProfilesAndInput: (...sent) => this.entry.clearSelectedProfilesAndInput(...sent),
      onChatSendFailed: ({ requestStarted }) => {
        toasts.onChatSendFailed();
        if (requestStarted !== false) this.late.watch();
      },
    });
    this.engine = new AgentChat({
      ...shared,
      ...this.flow.callbacks,
      onAiResponseDone: onAiResponseCompleted,
      onStreamInterrupted: (threadId) => this.markInterrupted(threadId),
      onInstructionError: (error) => {
        toasts.onInstructionError(error);
        // The server may run it all the same.
        this.late.watch();
      },
    });

    const isThreadLocallyInterrupted = (threadId: string) => this.interrupted.has(threadId);
    this.polling = new ThreadStatusPolling({
      ...shared,
      sync: this.sync,
      isChatSendRecoveryActive,
      isThreadLocallyInterrupted,
      onThreadStatusIdleAfterLocalInterrupt: (threadId) => void this.interrupted.delete(threadId),
      onCheckFailed: () => this.late.watch(),
    });
    this.late = new LateArrivals({
      ...shared,
      sync: this.sync,
      isThreadLocallyInterrupted,
      onBusy: () => this.polling.look(),
    });
    const threadMessages = new ThreadMessages({ ...shared, onLoadFailed: () => this.late.watch() });
    this.threads = new ThreadChoice({
      ...shared,
      engine: this.engine,
      threadMessages,
      polling: this.polling,
    });
    this.focus = new ChartFocus(conversation, this.profiles);
    this.entry = new ChatEntry({
      ...shared,
      threads: {
        createDailyChat: () => this.threads.createDailyChat(),
        handleSend: (text) => this.ask(text),
      },
      profiles: this.profiles,
      isFree: () => canSendMessage(conversation.getState()),
    });
    this.queue = new InstructionQueue({
      ...shared,
      engine: this.engine,
      ensureThreadId: (options) => this.threads.ensureThreadId(options),
      threadTitleProfileName: parts.threadTitleProfileName,
      invalidatePreviewAssets: () => useAssetsStore.getState().invalidatePreviewAssets(),
    });
    this.editing = new EditMode({
      ...shared,
      chat: {
        send: (text, threadId, options) =>
          threadId ? this.engine.send(text, threadId, options) : this.ask(text, options),
      },
      isAuthenticated: () => world.userId() !== '',
      onSignInNeeded: parts.onSignInNeeded,
      onSubmit: (threadId) => void this.interrupted.delete(threadId),
    });
    this.deletion = new MessageDeletion({ ...shared, sync: this.sync });
    this.history = new OlderMessages(shared);
    this.resending = new SendAgain({
      ...shared,
      sync: this.sync,
      ask: (text, options) => this.ask(text, options),
    });
    this.sendAgain = this.resending.sendAgain;
    const people = new ProfileBatchFetch({ conversation, resources: this.profiles });

    void this.entry.chooseThread();
    for (const part of [threadMessages, this.polling, people]) part.start();
    const unsent = new UnsentRows({
      ...shared,
      sync: this.sync,
      deletion: this.deletion,
      onArrived: () => this.late.watch(),
    });
    this.disposables = [
      // First what would begin something new when the engine ends.
      () => this.queue.dispose(),
      () => this.entry.dispose(),
      () => this.late.dispose(),
      conversation.subscribe(({ threadId, canStartMessageSync }, before) => {
        // Who turns to another thread leaves the reply to the server. A first question that makes its thread doesn't.
        if (threadId && before.threadId && threadId !== before.threadId) this.engine.stop();
        if (canStartMessageSync && !before.canStartMessageSync) threadMessages.follow();
      }),
      ...[this.engine, this.editing, edits, pending, threadMessages, this.polling, people, this.focus].map(
        (part) => () => part.dispose(),
      ),
      watchProfiles((id, profile) =>
        conversation.setState(({ selectedProfiles }) => ({
          selectedProfiles: withChange(selectedProfiles, id, profile),
        })),
      ),
      // The server would take no further question there.
      useAgentsStore.subscribe(({ deletedThreadIds: deleted }, before) => {
        if (deleted === before.deletedThreadIds || !deleted.includes(conversation.getState().threadId))
          return;
        this.threads.leaveThread();
        this.focus.choose();
        rewriteEntry(conversation, { threadId: '', withoutUnsent: false });
      }),
      () => this.deletion.dispose(),
      () => unsent.dispose(),
      () => request.cancel('组件卸载，取消请求'),
      () => this.sync.dispose(),
    ];
  }

  /** The screen has gone. What was sent goes on without it until the server has it, or its user has gone too. */
  dispose(): void {
    const { conversation, world } = this;
    const userId = world.userId();
    this.queue.isLeft = true;
    const stopListening = [conversation, unsentQuestions].map(({ subscribe }) =>
      subscribe(() => endOnceSent()),
    );
    const endOnceSent = () => {
      const isSameUser = userId !== '' && world.userId() === userId;
      if (isSameUser && (this.queue.isStarting || isOnItsWay(conversation.getState()))) return;
      for (const end of [...stopListening, ...this.disposables.splice(0)]) end();
    };
    endOnceSent();
  }

  /** False while something else is under way; whoever asked keeps the text. */
  readonly handleSend = async (
    text: string,
    options?: Pick<ChatSendOptions, 'analyticsSkillId' | 'replaceLocalClientIds'>,
  ): Promise<boolean> => {
    const state = this.conversation.getState();
    if (!canSendMessage(state)) return false;
    this.conversation.setState({ isSending: true });
    try {
      return await this.ask(text, options);
    } finally {
      this.conversation.setState({ isSending: false });
    }
  };

  /** From every entry. A question shows at once, also while its thread is still being made. */
  private ask(text: string, options: ChatSendOptions = {}): Promise<boolean> {
    const send = (all: ChatSendOptions) => this.threads.handleSend(text, all);
    const { threadId } = this.conversation.getState();
    this.interrupted.delete(threadId);
    // Guests are told to sign in, and keep their text.
    const isFirst = !threadId && this.world.userId() !== '';
    return isFirst ? this.flow.question.showFirst(text, options, send) : send(options);
  }

  /** The user's stop. It also reaches a question whose thread is still being made, or asked whether it has arrived. */
  readonly stop = (): void => {
    this.resending.stopLooking();
    this.threads.cancelPendingSendPreparation();
    void this.engine.interrupt();
  };

  /** False while something is under way. Otherwise the next screen begins a new conversation. */
  readonly leaveForNewChat = (): boolean => {
    const state = this.conversation.getState();
    if (!canStartNewChat(state)) return false;
    this.entry.askForNewChat();
    return true;
  };

  /** Removes all that was said, and the chart that it was about. Answers whether the server did. */
  readonly clear = async (): Promise<boolean> => {
    const isCleared = await this.deletion.deleteChange();
    if (isCleared) this.focus.choose();
    return isCleared;
  };

  /** For the typewriter: all that it has revealed. */
  readonly onStreamingTextDisplay = (text: string): void => this.flow.onStreamingTextDisplay(text);

  /** The card of an asset tells how its making goes on. */
  readonly onAssetChange = async (asset: Asset): Promise<void> => {
    const { messages, threadId, agentId } = this.conversation.getState();
    const { rows, hasNewStatus } = withAssetChange(messages, asset);
    changeMessages(this.conversation, () => rows);
    if (!hasNewStatus) return;
    useAssetsStore.getState().invalidatePreviewAssets();
    if (asset.status === 'SUCCESS' || asset.status === 'DELETED') {
      const options = { activateThread: false, agentIdOverride: agentId };
      // It fails only where an edit isn't settled yet, which then sees to the thread itself.
      await this.sync.updateMessagesFromServer(threadId, options).catch(() => {});
    }
  };

  private markInterrupted(threadId: string) {
    if (!threadId) return;
    this.interrupted.add(threadId);
    this.polling.stopPolling();
    const shown = this.conversation.getState().threadId || threadId;
    this.conversation.setState({ threadId: shown, threadStatus: 'IDLE', isThreadStatusKnown: true });
    changeMessages(this.conversation, withoutLoading);
    this.late.watch();
  }
}
