/*
 * Plays a thread's server and the chat screen around it, for tests of editing, deleting and paging
 * messages. The screen's parts share one conversation, one world and one set of pending edits, so
 * what one of them changes the others see. Their calls reach the server's message list, whose
 * answers a test can delay or make fail. The conversation starts with copies of the server's
 * messages, so fill the server before opening the chat.
 */
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import type { TrackingEvent } from '@/analytics/TrackingEvents';
import { chatWorld, pause, type ChatWorld } from '../ChatWorld';
import { createConversation } from '../Conversation';
import { EditMode } from '../edits/EditMode';
import { MessageDeletion } from '../edits/MessageDeletion';
import { MessageEdits } from '../edits/MessageEdits';
import { MessageSyncer } from '../edits/MessageSyncer';
import { OlderMessages } from '../edits/OlderMessages';
import { PendingEdits } from '../edits/PendingEdits';
import type { ChatSendOptions } from '../sending';
import { MessageRequest } from '../threads/MessageRequest';
import type { AgentMessage } from '../types';

/** For tests: the server's side of the thread "t" of the agent "a". Time is that of Jest's faked clock. */
export class ThreadOnServer {
  /** Oldest first. */
  messages: AgentMessage[] = [];
  status: 'IDLE' | 'PROCESSING' = 'IDLE';
  /** Answers tell how things stood when they were asked for, and come so much later. */
  delayMs = 0;
  /**
   * Looked at when the delay is over, so a call already on its way fails too if this is set
   * meanwhile.
   */
  isOutOfReach = false;
  /** Offsets of the pages of messages that were asked for. */
  pages: number[] = [];
  /**
   * Selectors as they were passed, noted even if the call then fails.
   */
  deletions: unknown[] = [];

  readonly world: ChatWorld = {
    ...chatWorld,
    calls: {
      ...chatWorld.calls,
      agentsMessage: async (_agent, { filter, pagination }) => {
        const { offset, limit } = pagination!;
        this.pages.push(offset);
        // ISO times compare correctly as strings. "~" sorts after every digit, so without a bound
        // all messages pass; a given bound is itself excluded.
        const { $lt: end = '~' } = (filter?.createdAt ?? {}) as { $lt?: string };
        // filter makes a new array, so reversing it leaves the stored order alone. With q1, a2, q3
        // stored, offset 0 and limit 2 give q3, a2.
        const found = this.messages.filter(({ createdAt = '' }) => createdAt < end).reverse();
        const data = await this.answer({ results: found.slice(offset, offset + limit) });
        return { data, status: 200, statusText: '', headers: {}, config: {}, code: 1 } as never;
      },
      searchAgentThreads: () => this.answer({ results: [{ id: 't', agentId: 'a', status: this.status }] }),
      clearAgentMessages: (selector) => {
        this.deletions.push(selector);
        // Without an id the whole thread is emptied. This happens before the answer, so a deletion
        // whose answer fails has still taken place on the server.
        this.messages = selector.id ? this.messages.filter(({ id }) => id !== selector.id) : [];
        return this.answer({ result: true });
      },
    },
  };

  /**
   * Promise<never> fits the return type of any call, so one helper can serve them all.
   */
  private async answer<T>(data: T): Promise<never> {
    // Copied before the pause: changes made while the answer is under way don't show in it.
    const copy = JSON.parse(JSON.stringify(data)) as T;
    if (this.delayMs > 0) await pause(chatWorld.clock, this.delayMs);
    if (this.isOutOfReach) throw { code: 'NETWORK_ERROR', message: 'no network', status: 0 };
    return { code: 1, data: copy } as never;
  }
}

/** A message as the server has it: "q1" is a question, anything else an answer. The number tells its time. */
export const stored = (id: string, text = id): AgentMessage => ({
  id,
  from: id.startsWith('q') ? 'USER' : 'AI',
  type: 'TEXT',
  text,
  createdAt: new Date(Date.UTC(2026, 0, 1, 0, Number(id.replace(/\D/g, '')))).toISOString(),
});

/** A chat screen on the thread, with all that edits need. */
export function openChat(server: ThreadOnServer) {
  const conversation = createConversation('a', 't');
  // Each message is copied, so that changing a field on one side doesn't reach the other.
  conversation.setState({ messages: server.messages.map((message) => ({ ...message })) });
  const { world } = server;
  const request = new MessageRequest();
  const toasts: string[] = [];
  const composer = { text: '' };
  const screen = {
    toast: (_kind: string, text: string) => void toasts.push(text),
    translate: (key: string) => key,
    getText: () => composer.text,
    setText: (text: string) => void (composer.text = text),
    trackEvent: (_event: TrackingEvent) => {},
    dismissKeyboard: () => {},
  };
  // One PendingEdits goes to every part through this object, and leave disposes of it last.
  const parts = { conversation, world, request, screen, pending: new PendingEdits({ conversation, world }) };
  const sync = new MessageSyncer(parts);
  const onSettled = jest.fn();
  const edits = new MessageEdits({ ...parts, sync, onSettled });
  const deletion = new MessageDeletion({ ...parts, sync });
  // Reports success without touching the server; a test that wants the new message stored must add
  // it itself.
  const send = jest.fn(async (_text: string, _threadId?: string, _options?: ChatSendOptions) => true);
  return {
    ...parts,
    sync,
    edits,
    onSettled,
    toasts,
    composer,
    send,
    older: new OlderMessages(parts),
    deletion,
    editMode: new EditMode({
      ...parts,
      chat: { send },
      isAuthenticated: () => true,
      onSignInNeeded: () => {},
      onSubmit: () => {},
    }),
    // An empty text also falls back to the content.
    texts: () => conversation.getState().messages.map(({ text, content }) => text || content),
    isLocked: () => conversation.getState().isReplacementActive,
    leave() {
      deletion.dispose();
      edits.dispose();
      parts.pending.dispose();
    },
  };
}

/**
 * Fills the real stores for code that reads them; the edit mode opened above counts as signed in
 * regardless.
 */
export function signIn(id = 'mei'): void {
  useUserStore.setState({ userInfo: { id } });
  useAuthStore.setState({ isAuthenticated: true });
}

/** Lets time pass, and all that happens in it. */
export const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
