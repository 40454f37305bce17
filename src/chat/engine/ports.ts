// How the parts of an open conversation call each other. Each part is a plain object, made once for a chat screen.
import type { TrackingEvent } from '@/analytics/TrackingEvents';
import type {
  AgentChatStreamError,
  ChatSendFailure,
  ChatSendOptions,
  InstructionRequest,
  MessageSyncOptions,
  ReplacementNotice,
  StreamDisplay,
} from './sending';
import type { AgentMessage, AgentThread, MessageResource } from './types';

/** One turn at a time: what is sent, and the reply as it streams in. */
export interface ChatEngine {
  /** True once the turn counts as taken by the server. Never fails. */
  send(text: string, threadId?: string, options?: ChatSendOptions): Promise<boolean>;
  /** False when it was refused or couldn't begin. */
  sendInstruction(request: InstructionRequest): Promise<boolean>;
  /** Forgets the running turn on this device; the server isn't asked. */
  stop(): void;
  /** The user's stop. */
  interrupt(): Promise<void>;
}

/** What becomes of a turn, for whoever keeps the messages. */
export interface ChatEngineCallbacks {
  /**
   * Shows the question before it is sent; the answer takes that back. Failing refuses the send. It empties the composer:
   * what goes along with the question is to be read before.
   */
  onBeforeSend?(
    text: string,
    threadId: string,
    options: ChatSendOptions,
  ): Promise<(() => void) | void> | (() => void) | void;
  onSendAccepted?(text: string, threadId: string, options: ChatSendOptions): unknown;
  onSendUncertain?(text: string, threadId: string, options: ChatSendOptions): unknown;
  onSendFailed?(options: ChatSendOptions, failure: ChatSendFailure): void;
  onStreamDone?(threadId: string, options?: MessageSyncOptions): Promise<void> | void;
  /** There is a whole reply, not only an end. */
  onAiResponseDone?(threadId: string): unknown;
  onRemoveLoadingMessage?(): void;
  onSaveTextMessage?(
    text: string,
    threadId?: string,
    options?: { interrupted?: boolean },
  ): AgentMessage | undefined;
  onResource?(resource: MessageResource): void;
  onQuestion?(questions: readonly string[], threadId: string): void;
  onStreamInterrupted?(threadId: string): void;
  onInstructionError?(error: AgentChatStreamError): void;
}

/** Keeps the shown messages in step with the server. */
export interface MessageSync {
  /** Fails only where the whole thread was to be taken over. */
  updateMessagesFromServer(threadId: string, options?: MessageSyncOptions): Promise<void>;
  upsertThreadInStore(thread: AgentThread): void;
}

/** Edits whose outcome on the server isn't known yet. They fence their threads off. */
export interface MessageReplacements {
  /** Failing refuses the send. */
  onReplaceStarted(notice: ReplacementNotice): Promise<void>;
  /** False: the screen no longer takes part, and the edited rows aren't to be shown. */
  onReplaceAccepted(notice: ReplacementNotice): boolean;
  onReplaceUncertain(notice: ReplacementNotice): boolean;
  onReplaceAborted(notice: Omit<ReplacementNotice, 'expectedText'>): void;
  onReplaceFailed(
    failure: ChatSendFailure & Pick<ReplacementNotice, 'replaceMessageId' | 'replacementTransactionId'>,
  ): void;
}

/** What the plain parts ask of the screen around them. */
export interface ChatScreenPort {
  getText(): string;
  /** Also puts the cursor at the end. */
  setText(text: string): void;
  focusField(): void;
  dismissKeyboard(): void;
  translate(key: string, values?: Record<string, unknown>): string;
  toast(kind: 'success' | 'error' | 'info', text: string): void;
  /** The typewriter that shows the reply; none before the list has drawn it. */
  stream(): StreamDisplay | null;
  isNearBottom(): boolean;
  /** The list goes to its end, and stays there while it grows. */
  stickToBottom(): void;
  prepareForSend(): void;
  /** Smoothly, with the next frame, if the list may move at all. */
  requestSmoothScrollToBottom(reason: 'resource'): void;
  /** What changes next glides to its place. */
  animateNextLayout(): void;
  trackEvent(event: TrackingEvent): void;
}
