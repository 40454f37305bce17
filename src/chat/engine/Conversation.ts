import { createStore, type StoreApi } from 'zustand/vanilla';
import type { Profile } from '@/profiles/types';
import type { ChatEntryIntent } from './ChatEntryIntent';
import type { InstructionTask } from './sending';
import type { AgentMessage } from './types';

/**
 * What one open chat screen shows and does. Sending, loading, editing and following a thread all write here, so that
 * each of them sees at once what the others have changed; the screen only draws it.
 */
export interface ConversationState {
  agentId: string;
  /** What the screen was opened for, without what has been done. */
  entry: ChatEntryIntent;
  /** Empty until the first question has made a thread. */
  threadId: string;
  /** Oldest first. */
  messages: readonly AgentMessage[];
  /** The thread's first load is under way. */
  isLoading: boolean;
  isLoadingOlder: boolean;
  /** The server may have messages from before the oldest one here. */
  hasMoreBefore: boolean;

  /** What the server last said of the thread. */
  threadStatus: 'IDLE' | 'PROCESSING';
  /** It has said something of this thread. */
  isThreadStatusKnown: boolean;
  /** What the user might ask next. */
  questions: readonly string[];

  /** They go along with the next question. */
  selectedProfiles: readonly Profile[];
  /** By the id of the instruction; those that wait for their turn count too. */
  runningInstructions: Readonly<Record<string, boolean>>;
  /** Of every thread of the agent, in the order in which they were asked for. */
  waitingInstructions: readonly InstructionTask[];

  reply: ReplyState;

  /** It is sent by itself as soon as nothing stands in its way. */
  waitingQuestion: string;

  /** Work that keeps other work from beginning. */
  isSending: boolean;
  isDeleting: boolean;
  /** The key of the row whose question is being edited; empty otherwise. */
  editedRowKey: string;
  isSubmittingEdit: boolean;
  /** The edits that outlived the app are known again. Until then nothing is loaded, and nothing begins. */
  canStartMessageSync: boolean;
  /** An edit of a question of this thread isn't settled yet. */
  isReplacementActive: boolean;
}

/** How far the reply to a question is. */
export interface ReplyState {
  /** What this device has asked for and follows. */
  streamKind: 'chat' | 'instruction' | null;
  thinking: ThinkingState;
  /** What the agent says that it is doing. */
  loadingProcessText: string;
  showStop: boolean;
  disableBottomInput: boolean;
  /** Stays once set. */
  hasSentMessage: boolean;
  hasStreamingText: boolean;
}

/** Nothing under way; sent; at work without text; text is coming. */
export type ThinkingState = 'end' | 'init' | 'loading' | 'output';

export type Conversation = StoreApi<ConversationState>;

/** Nothing is under way. */
export const IDLE_REPLY: Omit<ReplyState, 'hasSentMessage'> = {
  streamKind: null,
  thinking: 'end',
  loadingProcessText: '',
  showStop: false,
  disableBottomInput: false,
  hasStreamingText: false,
};

export const createConversation = (
  agentId: string,
  threadId = '',
  entry: ChatEntryIntent = { content: '' },
): Conversation =>
  createStore<ConversationState>()(() => ({
    agentId,
    entry,
    threadId,
    messages: [],
    isLoading: true,
    isLoadingOlder: false,
    hasMoreBefore: true,
    threadStatus: 'IDLE',
    isThreadStatusKnown: false,
    questions: [],
    selectedProfiles: [],
    runningInstructions: {},
    waitingInstructions: [],
    reply: {
      ...IDLE_REPLY,
      hasSentMessage: false,
    },
    waitingQuestion: '',
    isSending: false,
    isDeleting: false,
    editedRowKey: '',
    isSubmittingEdit: false,
    canStartMessageSync: false,
    isReplacementActive: false,
  }));

/** Whether a stop would end something on this device, also without the server. A skill that runs can't be stopped. */
export const canLocalStop = ({ reply, threadStatus }: ConversationState): boolean =>
  reply.streamKind !== 'instruction' &&
  (threadStatus === 'PROCESSING' ||
    reply.thinking !== 'end' ||
    reply.disableBottomInput ||
    reply.hasStreamingText);

/** Nobody hears of changes that change nothing. */
export function setReply(conversation: Conversation, changes: Partial<ReplyState>): void {
  const { reply } = conversation.getState();
  const next = { ...reply, ...changes };
  const isNew = (Object.keys(changes) as (keyof ReplyState)[]).some((field) => reply[field] !== next[field]);
  if (isNew) conversation.setState({ reply: next });
}

export function changeMessages(
  conversation: Conversation,
  change: (messages: readonly AgentMessage[]) => readonly AgentMessage[],
): void {
  const { messages } = conversation.getState();
  const next = change(messages);
  if (next !== messages) conversation.setState({ messages: next });
}
