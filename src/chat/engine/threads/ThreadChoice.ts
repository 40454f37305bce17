/*
 * Decides which thread a question belongs to, has one made if need be, and hands the question to
 * the engine. handleSend lets one question through at a time; sendToThread shows the wait, gets
 * the thread through prepareThread and sends. ensureThreadId takes the same way to a thread but
 * sends nothing. Each preparation has a token of its own, and a stop cancels those under way,
 * after which their thread is no longer used. The wish for a new chat lasts until the conversation
 * has a thread.
 */
import { CancelToken } from '@/core/http/cancelToken';
import type { ChatWorld } from '../ChatWorld';
import { setReply, type Conversation } from '../Conversation';
import type { ChatEngine, ChatScreenPort } from '../ports';
import type { ChatSendOptions } from '../sending';
import { keepMatchThread } from '../entry/shownEntry';
import { isPlainThread } from '../threadLists';
import { isGone } from '../unsent/unsentQuestions';
import { useAgentsStore } from '../useAgentsStore';
import { ThreadCreation } from './ThreadCreation';
import type { ThreadMessages } from './ThreadMessages';
import type { ThreadStatusPolling } from './ThreadStatusPolling';
import { messagesAbout, topicOf, type Topic } from './topic';

/**
 * The class itself touches neither world nor threadMessages: the whole object goes on to
 * ThreadCreation.
 */
interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  engine: Pick<ChatEngine, 'send' | 'stop'>;
  screen: Pick<ChatScreenPort, 'translate' | 'toast' | 'setText'>;
  threadMessages: Pick<ThreadMessages, 'expectNewThread'>;
  polling: Pick<ThreadStatusPolling, 'stopPolling'>;
}

/** Finds or makes the thread for a question, and sends the question there. */
export class ThreadChoice {
  private readonly creation: ThreadCreation;
  /** The user asked for a new chat, even where the agent has a plain one already. */
  private isNewChat = false;
  /**
   * Set from the call of handleSend until the engine has answered, so it also covers the wait for
   * a thread.
   */
  private isSending = false;
  /** What a stop has to call off. */
  private readonly preparations = new Set<CancelToken>();

  constructor(private readonly parts: Parts) {
    this.creation = new ThreadCreation(parts);
    // Runs at any change of the conversation, not just at a change of thread.
    parts.conversation.subscribe(({ threadId }) => {
      if (threadId) this.isNewChat = false;
    });
  }

  /** Begins an empty conversation. Its thread comes with the first question. */
  createDailyChat(): void {
    this.leaveThread();
    this.parts.screen.setText('');
  }

  /** What is being typed stays, for a conversation of its own. */
  leaveThread(): void {
    const { conversation, engine, polling } = this.parts;
    engine.stop();
    polling.stopPolling();
    conversation.setState({
      threadId: '',
      messages: [],
      isLoading: false,
      threadStatus: 'IDLE',
      selectedProfiles: [],
    });
    // After threadId has been emptied: set earlier, it would be cleared again by the next state
    // change that still carries the old thread.
    this.isNewChat = true;
    setReply(conversation, { thinking: 'end' });
  }

  /** True once the server has taken the question. One at a time: others are refused. */
  async handleSend(
    text: string,
    options: Pick<ChatSendOptions, 'messages' | 'replaceLocalClientIds' | 'analyticsSkillId'> = {},
  ): Promise<boolean> {
    if (this.isSending) return false;
    // Set before anything is awaited, so a second tap in the same moment already finds it.
    this.isSending = true;
    try {
      return await this.sendToThread(text, options);
    } finally {
      this.isSending = false;
    }
  }

  private async sendToThread(text: string, options: ChatSendOptions): Promise<boolean> {
    const { conversation, engine } = this.parts;
    // Read before the wait, as is the topic: the question goes out with what was chosen when it
    // was sent.
    const { selectedProfiles } = conversation.getState();
    const topic = topicOf(conversation.getState().entry);
    const { match } = topic;
    const preparation = new CancelToken();
    const threadId = await this.whileShownAsBusy(() => this.prepareThread(topic, '', preparation));
    const { analyticsSkillId, replaceLocalClientIds = [] } = options;
    // The question was shown meanwhile, on other screens too.
    const isDeleted = replaceLocalClientIds.some((clientId) => isGone({ clientId }));
    // Comes before the check for a missing thread. A stop also yields an empty id, and would
    // otherwise be reported as a failure.
    if (preparation.reason !== undefined || isDeleted) return false;
    if (!threadId) {
      this.sayThatThereIsNone(topic);
      return false;
    }
    // Kept before the send, so the match has its thread even if the question isn't accepted.
    if (match) keepMatchThread(conversation, match, { threadId, accepted: false });

    const replaced = replaceLocalClientIds.filter(Boolean);
    // Messages that the caller brings go out as they are; otherwise the topic and the chosen
    // profiles decide what accompanies the text.
    const messages = options.messages ?? messagesAbout(topic, text, selectedProfiles);
    const isAccepted = await engine.send(text, threadId, {
      ...(replaced.length > 0 && { replaceLocalClientIds: replaced }),
      ...(analyticsSkillId && { analyticsSkillId }),
      ...(messages && { messages }),
    });
    if (isAccepted && match) keepMatchThread(conversation, match, { threadId, accepted: true });
    return isAccepted;
  }

  /** The thread for a question or an instruction. Empty when there is none to be had, or the user didn't wait. */
  ensureThreadId({ threadTitle = '' }: { threadTitle?: string } = {}): Promise<string> {
    return this.prepareThread(
      topicOf(this.parts.conversation.getState().entry),
      threadTitle.trim(),
      new CancelToken(),
    );
  }

  /** For a stop that comes before there is a reply. */
  cancelPendingSendPreparation(): void {
    // Reaches the preparations of ensureThreadId too. They leave the set by themselves, once their
    // choice of a thread has ended.
    for (const preparation of this.preparations) preparation.cancel('用户暂停发送');
  }

  private async prepareThread(topic: Topic, title: string, token: CancelToken): Promise<string> {
    this.preparations.add(token);
    const threadId = await this.chooseThread(topic, title, token);
    this.preparations.delete(token);
    // A thread that turns up in spite of a stop is held back here, so callers see the same empty
    // id as for none.
    return token.reason === undefined ? threadId : '';
  }

  /**
   * The first that applies wins: the open thread, then guidance, match and profile, and last a
   * plain thread. That one is the first in the agent's list, unless the user wants a new chat.
   */
  private async chooseThread({ isProfile, guidance, match }: Topic, title: string, token: CancelToken) {
    const { agentId, threadId } = this.parts.conversation.getState();
    if (threadId) return threadId;
    if (guidance) return this.creation.createDailyGuidanceThread(guidance, token);
    if (match) return this.creation.createRelationshipMatchThread(match, token);
    if (isProfile) return this.creation.createHandle(title, token);
    const threads = useAgentsStore.getState().threadsByAgentId[agentId];
    const plain = this.isNewChat ? undefined : threads?.find(isPlainThread);
    return plain?.id || this.creation.createDailyThread(title, token);
  }

  private async whileShownAsBusy(prepare: () => Promise<string>): Promise<string> {
    const { conversation } = this.parts;
    // With an open thread there is nothing to wait for, and the screen would just flicker.
    if (conversation.getState().threadId) return prepare();
    conversation.setState({ isLoading: true });
    setReply(conversation, { thinking: 'loading' });
    const threadId = await prepare();
    // The wait ends here with or without a thread, before the engine is given the question.
    conversation.setState({ isLoading: false });
    setReply(conversation, { thinking: 'end' });
    return threadId;
  }

  private sayThatThereIsNone({ guidance, match }: Topic): void {
    const { screen } = this.parts;
    // A missing topic gives undefined, and ?? moves on. With a match alone the second text is
    // taken, with neither the general one.
    const reason =
      (guidance && 'agent:dailyGuidance.startFailed') ??
      (match && 'relationship_match:states.chatError') ??
      'agent:agentchat.generateFailedPleaseRetry';
    screen.toast('error', screen.translate(reason));
  }
}
