import type { ChatWorld } from '../ChatWorld';
import { changeMessages, type Conversation } from '../Conversation';
import { getAgentMessageServerId } from '../edits/messageEdit';
import type { ChatScreenPort } from '../ports';
import { putRow, rowText, uniqueId, withPlainLoading } from '../rows';
import { changeThreadMessages } from '../threadLists';
import type { AgentMessage } from '../types';

interface Parts {
  conversation: Conversation;
  world: Pick<ChatWorld, 'clock'>;
  screen: Pick<ChatScreenPort, 'animateNextLayout'>;
}

/** What makes the row the same one while its text changes. */
type Identity = Readonly<Record<'clientId' | 'agentId' | 'threadId' | 'createdAt', string>>;

/**
 * The row in which a reply is typed out. It keeps its identity when the text is saved, and when the server's copy takes
 * its place, so that people see one answer grow and stay.
 */
export class StreamedText {
  private shown?: Identity;

  constructor(private readonly parts: Parts) {}

  /** For every step of the typewriter, with all of the text so far. */
  show(text: string, givenThreadId?: string): void {
    const { agentId, threadId } = this.placeOf(givenThreadId);
    if (!text || !agentId || !threadId) return;
    const identity = this.shownAt(agentId, threadId) ?? this.begin(agentId, threadId);
    const { conversation } = this.parts;
    const { messages: rows } = conversation.getState();
    const index = rows.findLastIndex(({ clientId }) => clientId === identity.clientId);
    const before = rows[index];
    if (before?.isStreaming && before.text === text && before.content === text) return;
    if (before && getAgentMessageServerId(before)) {
      // A reload has put the server's copy here, and that has all of the text.
      if (rowText(before).startsWith(text)) return;
      // Or it took the first few words for those of another answer.
      this.shown = undefined;
      return this.show(text, threadId);
    }
    const state = { localOnly: true, isInterrupted: false, isStreaming: true };
    const row = { ...before, ...identity, ...wordsOfAgent(text), ...state };
    conversation.setState({ messages: putRow(rows, index, row) });
  }

  /** The reply that is being typed out. */
  current(): Identity | undefined {
    return this.shown;
  }

  /** All of the reply is there; what comes now belongs to another. */
  finish(ended = this.shown): void {
    if (!ended) return;
    if (this.shown === ended) this.shown = undefined;
    changeMessages(this.parts.conversation, (rows) =>
      rows.map((row) =>
        row.clientId === ended.clientId && row.isStreaming ? { ...row, isStreaming: false } : row,
      ),
    );
  }

  /** What the server has too stays. */
  remove(): void {
    const ended = this.shown;
    if (!ended) return;
    this.shown = undefined;
    changeMessages(this.parts.conversation, (rows) =>
      rows.filter((row) => row.clientId !== ended.clientId || getAgentMessageServerId(row)),
    );
  }

  /** Something else follows the text, or the user has stopped it: it becomes a message of its own. */
  save(text: string, givenThreadId?: string, isInterrupted = false): AgentMessage | undefined {
    const { agentId, threadId } = this.placeOf(givenThreadId);
    if (!text.trim() || !agentId) return undefined;
    const shown = this.shownAt(agentId, threadId);
    if (shown) this.shown = undefined;
    else if (!isInterrupted) this.parts.screen.animateNextLayout();

    const now = this.parts.world.clock.now();
    const saved: AgentMessage = {
      agentId,
      threadId,
      clientId: isInterrupted ? `local_interrupted_${threadId}_${now}` : undefined,
      createdAt: new Date(now).toISOString(),
      ...shown,
      ...wordsOfAgent(text),
      localOnly: isInterrupted,
      isInterrupted,
      isStreaming: false,
    };
    changeMessages(this.parts.conversation, (rows) => {
      const index = shown ? rows.findLastIndex(({ clientId }) => clientId === shown.clientId) : -1;
      return putRow(withPlainLoading(rows), index, saved);
    });
    if (threadId && !isInterrupted) changeThreadMessages(agentId, threadId, (rows) => [...rows, saved]);
    return saved;
  }

  private placeOf(givenThreadId?: string) {
    const { agentId, threadId } = this.parts.conversation.getState();
    return { agentId, threadId: givenThreadId || threadId };
  }

  private shownAt(agentId: string, threadId: string): Identity | undefined {
    return this.shown?.agentId === agentId && this.shown.threadId === threadId ? this.shown : undefined;
  }

  private begin(agentId: string, threadId: string): Identity {
    const now = this.parts.world.clock.now();
    const clientId = uniqueId('local_streaming', threadId, now);
    return (this.shown = { clientId, agentId, threadId, createdAt: new Date(now).toISOString() });
  }
}

const wordsOfAgent = (text: string) => ({ from: 'AI', type: 'TEXT', content: text, text }) as const;
