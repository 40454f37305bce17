import type { ChatWorld } from '../ChatWorld';
import { changeMessages, type Conversation } from '../Conversation';
import type { ChatEngineCallbacks, ChatScreenPort, MessageReplacements, MessageSync } from '../ports';
import { withoutLoading, withPlainLoading, type Rows } from '../rows';
import type { ChatSendFailure, MessageSyncOptions } from '../sending';
import { changeThreadMessages, findThread, isPlainThread } from '../threadLists';
import type { AgentMessage, MessageResource } from '../types';
import { upsertResourceMessage } from './assetMessages';
import { NewQuestion } from './NewQuestion';
import type { ComposerReset } from './question';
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
  clearSelectedProfilesAndInput(question: Rows, reset?: ComposerReset): void;
  /** Of a send that was no edit. */
  onChatSendFailed(failure: ChatSendFailure): void;
}

/** Turns what the engine tells of a turn into the messages that the user sees, and that the device remembers. */
export class ChatFlow {
  readonly question: NewQuestion;
  private readonly streamed: StreamedText;
  private readonly replaced: ReplacedTurn;
  /** Where the server has taken the newest question. */
  private acceptedIn = '';

  constructor(private readonly parts: Parts) {
    this.question = new NewQuestion(parts);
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
        : this.question.begin(text, threadId, options);
    },
    onSendAccepted: (text, threadId, options) => {
      this.acceptedIn = threadId;
      if (isEdit(options)) this.replaced.accept(text, threadId, options);
      else this.question.accept();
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
      if (isEdit(options)) return this.replaced.fail(options, failure);
      if (!failure.accepted) this.question.fail();
      this.parts.onChatSendFailed(failure);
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
