import { updateThreadCache } from '@/core/storage/chatListCache';
import type { ChatWorld } from '../ChatWorld';
import { changeMessages, type Conversation } from '../Conversation';
import type { ChatEngineCallbacks, ChatScreenPort, MessageReplacements, MessageSync } from '../ports';
import { withoutLoading, withPlainLoading, type Rows } from '../rows';
import {
  createLoadingMessage,
  type ChatSendFailure,
  type ChatSendOptions,
  type MessageSyncOptions,
} from '../sending';
import { changeThreadMessages, findThread, isPlainThread } from '../threadLists';
import type { AgentMessage, MessageResource } from '../types';
import { upsertResourceMessage } from './assetMessages';
import { partsToSend, questionRows, subjectOf, type ComposerReset } from './question';
import { isEdit, ReplacedTurn } from './ReplacedTurn';
import { StreamedText } from './StreamedText';

interface Parts {
  conversation: Conversation;
  world: Pick<ChatWorld, 'clock' | 'userId'>;
  screen: Pick<
    ChatScreenPort,
    'stickToBottom' | 'prepareForSend' | 'animateNextLayout' | 'isNearBottom' | 'requestSmoothScrollToBottom'
  >;
  sync: Pick<MessageSync, 'updateMessagesFromServer'>;
  replacements: MessageReplacements;
  /** The question has left the composer. */
  clearSelectedProfilesAndInput(reset?: ComposerReset): void;
  /** Of a send that was no edit. */
  onChatSendFailed(failure: ChatSendFailure): void;
}

/** Turns what the engine tells of a turn into the messages that the user sees, and that the device remembers. */
export class ChatFlow {
  private readonly streamed: StreamedText;
  private readonly replaced: ReplacedTurn;
  /** Where the server has taken the newest question. */
  private acceptedIn = '';

  constructor(private readonly parts: Parts) {
    this.streamed = new StreamedText(parts);
    this.replaced = new ReplacedTurn(parts);
  }

  /** For the engine. */
  readonly callbacks = {
    onBeforeSend: (text, givenThreadId, options) => {
      const threadId = givenThreadId || this.parts.conversation.getState().threadId;
      this.streamed.finish();
      return isEdit(options)
        ? this.replaced.begin(text, threadId, options)
        : this.showQuestion(text, threadId, options);
    },
    onSendAccepted: (text, threadId, options) => {
      this.acceptedIn = threadId;
      if (isEdit(options)) this.replaced.accept(text, threadId, options);
    },
    onSendUncertain: (text, threadId, options) => {
      if (isEdit(options)) this.replaced.doubt(text, threadId, options);
    },
    onSendFailed: (options, failure) => {
      this.streamed.remove();
      // The question may be the first that was asked here: its thread is shown only with the end of a reply.
      const { conversation } = this.parts;
      if (failure.accepted && !conversation.getState().threadId)
        conversation.setState({ threadId: this.acceptedIn });
      if (isEdit(options)) this.replaced.fail(options, failure);
      else this.parts.onChatSendFailed(failure);
    },
    onStreamDone: (threadId, options) => this.finishReply(threadId, options),
    onSaveTextMessage: (text, threadId, options) => this.streamed.save(text, threadId, options?.interrupted),
    onResource: (resource) => this.showResource(resource),
    onQuestion: (questions, threadId) => {
      const shown = this.parts.conversation.getState();
      if (shown.agentId && (threadId || shown.threadId)) this.parts.conversation.setState({ questions });
    },
    onRemoveLoadingMessage: () => changeMessages(this.parts.conversation, withoutLoading),
  } satisfies ChatEngineCallbacks;

  /** For the typewriter: all of the text that it has revealed. */
  onStreamingTextDisplay(text: string, threadId?: string): void {
    this.streamed.show(text, threadId);
  }

  /** Answers what takes the question back when it hasn't reached the server. It stays on the screen then, as unsent. */
  private showQuestion(text: string, threadId: string, options: ChatSendOptions): () => void {
    const { conversation, world, screen } = this.parts;
    const { agentId, entry, messages, selectedProfiles } = conversation.getState();
    const userId = world.userId();
    const { heading, reset, match } = subjectOf(options, { agentId, entry }, threadId);
    const parts = partsToSend(text, selectedProfiles, options);
    const place = { agentId, threadId, userId };
    const question = questionRows({ text, parts, match, place, sentAt: world.clock.now() });
    const loading = createLoadingMessage();
    const before = messages.filter(
      ({ clientId }) => !clientId || !options.replaceLocalClientIds?.includes(clientId),
    );
    const remember = (rows: Rows) => {
      const { threadTitle, isTopicThread } = heading;
      if (agentId && threadId)
        void updateThreadCache(agentId, threadId, threadTitle, isTopicThread, withoutLoading(rows), userId);
    };

    screen.prepareForSend();
    screen.stickToBottom();
    // What might have been asked next belongs to the answer before, whatever becomes of this question.
    conversation.setState({ messages: [...before, ...question, loading], questions: [] });
    remember([...before, ...question]);
    this.parts.clearSelectedProfilesAndInput(reset);

    const isOfQuestion = (row: AgentMessage) => question.some(({ clientId }) => clientId === row.clientId);
    return () => {
      // The list may have changed since: whatever else came in stays.
      changeMessages(conversation, (rows) =>
        rows
          .filter((row) => row !== loading)
          .map((row) => (isOfQuestion(row) ? { ...row, localOnly: true, isInterrupted: true } : row)),
      );
      remember(before);
    };
  }

  /** The user may have asked on before the server answers: what is typed out by then isn't touched. */
  private async finishReply(threadId: string, options?: MessageSyncOptions): Promise<void> {
    const { conversation, sync } = this.parts;
    // A reply that was stopped is a message already.
    const reply = options?.preservedMessages ? undefined : this.streamed.current();
    if (options?.activateThread !== false) conversation.setState({ threadId });
    try {
      await sync.updateMessagesFromServer(threadId, options);
    } catch (error) {
      // Otherwise the device's own rows do until the next load.
      if (options?.authoritative) throw error;
    } finally {
      if (reply?.threadId === threadId) this.streamed.finish(reply);
    }
  }

  private showResource(resource: MessageResource): void {
    const { conversation, world, screen } = this.parts;
    const { agentId, threadId } = conversation.getState();
    if (!agentId) return;
    const row: AgentMessage = {
      agentId,
      clientId: resource.id && `local_resource_${threadId}_${resource.type}_${resource.id}`,
      createdAt: new Date(world.clock.now()).toISOString(),
      from: 'AI',
      type: 'RESOURCE',
      resource,
    };
    screen.animateNextLayout();
    changeMessages(conversation, (rows) => upsertResourceMessage(withPlainLoading(rows), row));
    if (screen.isNearBottom()) screen.requestSmoothScrollToBottom('resource');
    if (isPlainThread(findThread(agentId, threadId)))
      changeThreadMessages(agentId, threadId, (rows) => upsertResourceMessage(rows, row));
  }
}
