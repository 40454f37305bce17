import { pause } from '../ChatWorld';
import { setReply } from '../Conversation';
import { askForThread } from '../askForThread';
import type { AgentThread } from '../types';
import type { AgentChatParts } from './parts';

const SECOND_READ_MS = 1000;

type StopFacts = Pick<AgentThread, 'traceId' | 'stoppable'>;

/** Whether the server can end the running reply, and by which name. The stop button follows. */
export class ServerStop {
  traceId = '';
  isStoppable = false;

  constructor(private readonly parts: AgentChatParts) {}

  /** What isn't said stays as it was. */
  learn({ traceId, stoppable }: StopFacts): void {
    this.traceId = traceId?.trim() || this.traceId;
    this.isStoppable = stoppable ?? this.isStoppable;
  }

  /** For a reply that this device follows. */
  offer(facts: StopFacts): void {
    this.learn(facts);
    setReply(this.parts.conversation, { showStop: this.isStoppable && this.traceId !== '' });
  }

  /** Asks for what the stream hasn't said. The server may know it only a moment later. */
  async ask(threadId: string, isCurrent: () => boolean): Promise<void> {
    const { conversation, world } = this.parts;
    const read = async () => {
      const thread = await askForThread(world, conversation.getState().agentId, threadId);
      if (thread && isCurrent()) this.offer(thread);
    };
    const quietly = () => read().catch(() => undefined);
    void quietly();
    await pause(world.clock, SECOND_READ_MS);
    if (isCurrent()) await quietly();
  }

  forget(): void {
    this.traceId = '';
    this.isStoppable = false;
  }
}
