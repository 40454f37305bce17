import { logFailure } from '@/core/logs/logFailure';
import { SerialQueue } from '@/core/util/serialQueue';
import { withTimeout } from '../ChatWorld';
import { setReply } from '../Conversation';
import type { AgentMessage } from '../types';
import { tell, type AgentChatParts } from './parts';
import type { AgentStreamEvent } from './streamEvents';
import { TypewriterFeed } from './TypewriterFeed';

const HANDOFF_LIMIT_MS = 12_000;

/**
 * What a reply says. Text goes to the typewriter as it comes. Before a card or the next questions it is saved as a
 * message of its own, once the typewriter has shown it: everything stands in the order in which the agent said it.
 */
export class StreamContent {
  /** Since the last message that was saved. */
  private text = '';
  private events = new SerialQueue();
  private readonly typewriter: TypewriterFeed;

  constructor(private readonly parts: AgentChatParts) {
    this.typewriter = new TypewriterFeed(() => parts.screen.stream());
  }

  get hasText(): boolean {
    return this.text !== '';
  }

  /**
   * Waits for the events before it, and answers whether it could be taken in. What is left of a turn that has ended says
   * nothing.
   */
  async take(event: AgentStreamEvent, threadId: string, isCurrent: () => boolean): Promise<boolean> {
    try {
      await this.events.run(() => this.apply(event, threadId, isCurrent));
      return true;
    } catch (error) {
      logFailure('[useAgentChat] Stream content task failed:', error);
      return false;
    }
  }

  private async apply(event: AgentStreamEvent, threadId: string, isCurrent: () => boolean): Promise<void> {
    const { t, message, resource, questions, process } = event;
    const { onResource, onQuestion } = this.parts;
    if (!isCurrent()) return;
    if (t) this.append(t);
    if (message?.trim()) this.text = message;
    if (resource && (await this.saveText(threadId, isCurrent))) tell(() => onResource?.(resource));
    if (questions && (await this.saveText(threadId, isCurrent)))
      tell(() => onQuestion?.(questions, threadId));
    const saysMore = t || message !== undefined || resource || questions;
    if (process && !saysMore) this.showProgress(process);
  }

  private append(more: string): void {
    if (this.text.trim() === '' && more.trim() === '') return;
    this.text += more;
    const { conversation } = this.parts;
    const { hasStreamingText, thinking } = conversation.getState().reply;
    if (!hasStreamingText || thinking !== 'output')
      setReply(conversation, { hasStreamingText: true, thinking: 'output', loadingProcessText: '' });
    this.typewriter.show(this.text);
  }

  private showProgress(label: string): void {
    const { conversation } = this.parts;
    const isTyping = this.hasText && conversation.getState().reply.thinking === 'output';
    setReply(conversation, {
      loadingProcessText: label,
      ...(!isTyping && { thinking: 'loading' }),
    });
  }

  /** False: the turn has ended meanwhile, and whoever ended it has seen to the text. */
  private async saveText(threadId: string, isCurrent: () => boolean): Promise<boolean> {
    const { conversation, world, onSaveTextMessage } = this.parts;
    const { text } = this;
    if (text !== '') {
      try {
        const shown = this.typewriter.finish(text);
        await withTimeout(world.clock, shown, HANDOFF_LIMIT_MS, 'stream text handoff timeout');
      } catch (error) {
        logFailure('[useAgentChat] Stream text handoff timed out:', error, 'warn');
      }
      if (!isCurrent()) return false;
    }
    setReply(conversation, { hasStreamingText: false });
    if (text === '') return true;
    tell(() => onSaveTextMessage?.(text, threadId));
    this.beginAnew();
    return true;
  }

  /** The user has had enough: what there is stays as a message. */
  saveInterruptedText(threadId: string): AgentMessage | undefined {
    const { text } = this;
    if (text === '') return undefined;
    this.beginAnew();
    return tell(() => this.parts.onSaveTextMessage?.(text, threadId, { interrupted: true }));
  }

  /** Settles once the typewriter has shown all. */
  showAll(): Promise<void> {
    return this.typewriter.finish(this.text);
  }

  private beginAnew(): void {
    this.text = '';
    this.typewriter.clear();
  }

  clear(): void {
    this.forget();
    this.typewriter.clear();
  }

  /** The typewriter isn't touched: its view goes by itself. Nor does the next turn wait for what it still has to show. */
  forget(): void {
    this.text = '';
    this.events = new SerialQueue();
    this.typewriter.forget();
  }
}
