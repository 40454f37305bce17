import { updateThreadCache } from '@/core/storage/chatListCache';
import type { ChatWorld } from '../ChatWorld';
import { changeMessages, type Conversation } from '../Conversation';
import { getAgentMessageServerId } from '../edits/messageEdit';
import { isSameLocalAndServerMessage } from '../edits/messageRows';
import type { ChatScreenPort } from '../ports';
import { withoutLoading, type Rows } from '../rows';
import { createLoadingMessage, type ChatSendOptions } from '../sending';
import { messagesAbout, topicOf, topicTag } from '../threads/topic';
import {
  changeQuestion,
  findQuestion,
  forgetRows,
  keepQuestion,
  letGo,
  markUnsent,
  threadlessQuestions,
  type UnsentQuestion,
} from '../unsent/unsentQuestions';
import { partsToSend, questionRows, subjectOf, type ComposerReset } from './question';

interface Parts {
  conversation: Conversation;
  world: Pick<ChatWorld, 'clock' | 'userId'>;
  screen: Pick<ChatScreenPort, 'stickToBottom' | 'prepareForSend'>;
  clearSelectedProfilesAndInput(question: Rows, reset?: ComposerReset): void;
}

/** A question on its way: it shows at once, and is kept until the server has it. */
export class NewQuestion {
  private rows: Rows = [];

  constructor(private readonly parts: Parts) {}

  /** Shows a question for which `send` has yet to find a thread, and hands it on with all that goes along. */
  async showFirst(
    text: string,
    given: ChatSendOptions,
    send: (options: ChatSendOptions) => Promise<boolean>,
  ): Promise<boolean> {
    const { agentId, entry, selectedProfiles } = this.parts.conversation.getState();
    const about = given.messages ?? messagesAbout(topicOf(entry), text, selectedProfiles);
    const options = { ...given, messages: partsToSend(text, selectedProfiles, { messages: about }) };
    // Who comes back to a topic too soon may ask for the same thing again, without a word of their own.
    const isSame = ({ rows }: UnsentQuestion) => contentOf(rows) === contentOf(options.messages);
    const earlier = threadlessQuestions(agentId, topicTag(topicOf(entry))).filter(isSame);
    if (earlier.some(({ rows }) => !rows.at(-1)?.isUnsent)) return false;
    const replaced = earlier.flatMap(({ rows }) => idsOf(rows));
    const { question } = this.put(text, '', {
      ...options,
      replaceLocalClientIds: [...replaced, ...(given.replaceLocalClientIds ?? [])],
    });
    this.parts.clearSelectedProfilesAndInput(question);
    const isSent = await send({ ...options, replaceLocalClientIds: idsOf(question) });
    // Once there is a thread it has other rows.
    if (!isSent) markUnsent(question);
    return isSent;
  }

  /** Answers what takes the question back when it hasn't reached the server. It stays on the screen then. */
  begin(text: string, threadId: string, options: ChatSendOptions): () => void {
    const { conversation, world } = this.parts;
    const { agentId, entry } = conversation.getState();
    const { heading, reset } = subjectOf(options, { agentId, entry }, threadId);
    const userId = world.userId();
    const remember = (rows: Rows) => {
      const { threadTitle, isTopicThread } = heading;
      if (agentId && threadId)
        void updateThreadCache(agentId, threadId, threadTitle, isTopicThread, withoutLoading(rows), userId);
    };
    const loading = createLoadingMessage();
    const { before, question } = this.put(text, threadId, options, [loading]);
    remember([...before, ...question]);
    this.parts.clearSelectedProfilesAndInput(question, reset);

    const ids = new Set(question.map(({ clientId }) => clientId));
    return () => {
      // The list may have changed since: whatever else came in stays, and what the server has shown.
      changeMessages(conversation, (rows) =>
        rows
          .filter((row) => row !== loading)
          .map((row) =>
            ids.has(row.clientId) && !getAgentMessageServerId(row)
              ? { ...row, localOnly: true, isInterrupted: true }
              : row,
          ),
      );
      remember(before);
    };
  }

  /** The server has it. */
  accept(): void {
    letGo(findQuestion(this.rows.at(-1)));
  }

  /** It is certain that the server doesn't have it. */
  fail(): void {
    markUnsent(this.rows);
  }

  private put(text: string, threadId: string, options: ChatSendOptions, below: Rows = []) {
    const { conversation, world, screen } = this.parts;
    const { agentId, entry, messages, selectedProfiles } = conversation.getState();
    const { replaceLocalClientIds: replaced = [], analyticsSkillId: skillId } = options;
    const userId = world.userId();
    const question = questionRows({
      text,
      parts: partsToSend(text, selectedProfiles, options),
      match: subjectOf(options, { agentId, entry }, threadId).match,
      place: { agentId, threadId, userId },
      sentAt: world.clock.now(),
    });
    const topic = topicTag(topicOf(entry));
    const before = messages.filter(({ clientId }) => !clientId || !replaced.includes(clientId));

    screen.prepareForSend();
    screen.stickToBottom();
    // Other screens that show them go along.
    const isReplaced = ({ rows }: UnsentQuestion) => idsOf(rows).some((id) => replaced.includes(id));
    for (const shown of threadlessQuestions(agentId, topic).filter(isReplaced))
      if (threadId) changeQuestion(shown, { threadId });
    forgetRows(replaced);
    // What might have been asked next belongs to the answer before, whatever becomes of this question.
    conversation.setState({ messages: [...before, ...question, ...below], questions: [] });
    const isSame = (row: Rows[number]) => isSameLocalAndServerMessage(question.at(-1), row);
    const saidBefore = before.filter(isSame).map(getAgentMessageServerId).filter(Boolean);
    keepQuestion(userId, { agentId, threadId, topic, rows: question, skillId, saidBefore });
    this.rows = question;
    return { before, question };
  }
}

/** The same words about somebody else are another question. */
const contentOf = (parts: readonly { text?: string; resource?: { id?: string } }[]) =>
  JSON.stringify(parts.map(({ text = '', resource }) => resource?.id ?? text.trim()));

const idsOf = (rows: Rows) => rows.flatMap(({ clientId }) => clientId || []);
