// What the parts of a conversation tell each other about sending, editing and reloading.
import type { AgentMessage, MessagePart } from './types';

export interface ChatSendOptions {
  /** Exactly what is sent, in place of the chosen profiles and the text. */
  messages?: readonly MessagePart[];
  /** The send is an edit: it takes the place of this message of the server, and of all after it. */
  replaceMessageId?: string;
  replacementTransactionId?: string;
  /** Rows of the device that the new ones replace. */
  replaceLocalClientIds?: readonly string[];
  /** The skill behind the send. */
  analyticsSkillId?: string;
}

export interface ChatSendFailure {
  accepted: boolean;
  /** The server refused, or the send never began; otherwise nobody found out what became of it. */
  definitive: boolean;
  /** Only there, and false, when nothing was sent. */
  requestStarted?: false;
  errorCode?: number;
}

export interface MessageSyncOptions {
  /** Takes the whole thread from the server, in place of merging its newest messages. */
  authoritative?: boolean;
  replaceMessageId?: string;
  replacementTransactionId?: string;
  /** What the edited question must say in the reloaded thread. */
  expectedReplacementText?: string;
  /** False: the end of the reply brings nobody to this thread. */
  activateThread?: boolean;
  replacementStreamCompleted?: boolean;
  replacementObservedProcessing?: boolean;
  /** Rows of the device that stay. */
  preservedMessages?: readonly AgentMessage[];
  agentIdOverride?: string;
  /** The reload brings the thread back to how it was before this edit. */
  replacementRecoveryTransactionId?: string;
}

/** How an edit tells of itself on its way. */
export interface ReplacementNotice {
  agentId: string;
  threadId: string;
  replaceMessageId: string;
  replacementTransactionId: string;
  expectedText: string;
}

export interface AgentChatStreamError {
  hasError: boolean;
  errorCode?: number;
  businessErrorCode?: string;
  errorMessage?: string;
}

/** A skill that runs by itself, with the values of its form. */
export interface InstructionRequest {
  instructionId: string;
  skillId?: string;
  message: string;
  threadIdOverride?: string;
  data?: Readonly<Record<string, unknown>>;
  /** Once, when the server shows that it runs. */
  onConfirm?: () => void;
  /** Once, whatever became of it. */
  onComplete?: () => void;
}

/** A run of an instruction that the user has asked for. */
export interface InstructionTask {
  taskId: string;
  /** Of the instruction. */
  resourceId: string;
  skillId?: string;
  /** The values of the form. */
  instructionData?: Readonly<Record<string, unknown>>;
  /** Whom the run is about; may be empty. */
  profileName: string;
  /** Empty until the conversation has a thread. */
  threadId: string;
  displayName: string;
}

/** The typewriter that shows the reply. The list may not have drawn it yet. */
export interface StreamDisplay {
  start(): void;
  append(chunk?: string): void;
  /** Settles once all is shown. */
  end(): Promise<void>;
  clear(): void;
}

/** Holds the place of a reply. */
export function createLoadingMessage(
  given: string | { id?: string; loadingKind?: AgentMessage['loadingKind'] } = {},
): AgentMessage {
  const { id, loadingKind } = typeof given === 'string' ? { id: given } : given;
  return {
    id: id || `loading_${Date.now()}_${Math.random()}`,
    content: '',
    from: 'AI',
    loading: true,
    loadingKind,
  };
}
