import type { ChatWorld } from '../ChatWorld';
import { changeMessages, type Conversation, type ConversationState } from '../Conversation';
import { getAgentMessageServerId, getTurnStart } from '../edits/messageEdit';
import { ARRIVAL_MS, saidAt } from '../edits/messageRows';
import type { MessageDeletion } from '../edits/MessageDeletion';
import { canDeleteMessage, isBusy } from '../edits/workGates';
import type { MessageSync } from '../ports';
import { rowTime, type Rows } from '../rows';
import { topicOf, topicTag } from '../threads/topic';
import type { AgentMessage } from '../types';
import { findArrived } from './arrivals';
import {
  changeQuestion,
  findQuestion,
  isGone,
  keepQuestion,
  loadUnsentQuestions,
  markUnsent,
  noteArrival,
  takeWithdrawn,
  unsentQuestions,
  type UnsentQuestion,
} from './unsentQuestions';

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  sync: Pick<MessageSync, 'updateMessagesFromServer'>;
  deletion: Pick<MessageDeletion, 'deleteMessage'>;
  /** The server has a question whose reply nobody follows here. */
  onArrived(): void;
}

const LOOK_AGAIN_MS = 30_000;

/**
 * Whatever loads or replaces the messages of a conversation, the questions that the server lacks stand among them, each
 * once: they are put back where they are missing, and let go where the server shows them.
 */
export class UnsentRows {
  private callOffLook = () => {};
  private nextLookAt = 0;
  private isDisposed = false;
  private seen: readonly unknown[] = [];
  private readonly stopListening: (() => void)[];

  /** To be made after whatever loads messages: that has to see a new thread first. */
  constructor(private readonly parts: Parts) {
    this.stopListening = [
      parts.conversation.subscribe(() => this.follow()),
      unsentQuestions.subscribe(({ questions }, before) => {
        this.follow();
        this.noticeArrival(before.questions.filter((question) => !questions.includes(question)));
      }),
    ];
    this.follow();
  }

  dispose(): void {
    this.isDisposed = true;
    for (const stop of this.stopListening) stop();
    this.callOffLook();
  }

  private follow(): void {
    const { conversation, world } = this.parts;
    void loadUnsentQuestions(world.userId());
    const state = conversation.getState();
    const { messages, threadId, entry, isLoading, isSending } = state;
    const { questions } = unsentQuestions.getState();
    const gates = [isSending, isBusy(state), canDeleteMessage(state)];
    const now = [questions, messages, threadId, entry, isLoading, ...gates];
    if (now.every((one, index) => one === this.seen[index])) return;
    this.seen = now;

    changeMessages(conversation, withoutGone);
    this.deleteWithdrawn();
    for (const question of questions) this.followThread(question);
    this.keepLost();
    for (const question of unsentQuestions.getState().questions) this.show(question);
    this.lookInTime();
  }

  private deleteWithdrawn(): void {
    const { conversation, deletion } = this.parts;
    const state = conversation.getState();
    const arrived = canDeleteMessage(state) ? takeWithdrawn(state.threadId, state.messages) : [];
    // Who has watched the reply keeps it.
    const unwanted = isBusy(state) ? arrived.filter(({ from }) => from === 'USER') : arrived;
    const [message, ...others] = unwanted;
    if (!message) return;
    // They aren't shown, not even for a moment.
    conversation.setState({ messages: state.messages.filter((row) => !unwanted.includes(row)) });
    void deletion.deleteMessage(message, others);
  }

  /** What was asked before there was a thread goes to the one that is made, on whichever screen. */
  private followThread(question: UnsentQuestion): void {
    const { conversation } = this.parts;
    const { threadId, messages, isSending } = conversation.getState();
    if (threadId === question.threadId || !findShown(question, messages)) return;
    if (!question.threadId) {
      // Otherwise whoever is sending it has a thread in mind.
      if (question.rows.at(-1)?.isUnsent) changeQuestion(question, { threadId });
      return;
    }
    // Without its rows: a thread that shows some already isn't loaded.
    const others = messages.filter((row) => findQuestion(row) !== question);
    if (threadId) conversation.setState({ messages: others });
    else if (!isSending) conversation.setState({ threadId: question.threadId, messages: others });
  }

  /** What the server had taken it may still have lost. */
  private keepLost(): void {
    const { conversation, world } = this.parts;
    const state = conversation.getState();
    const { agentId, threadId, messages } = state;
    messages.forEach((row, index) => {
      if (!row.isUnsent || findQuestion(row)) return;
      const rows = messages.slice(getTurnStart(messages, index), index + 1).filter(isMadeHere);
      keepQuestion(world.userId(), { agentId, threadId, topic: topicTag(topicOf(state.entry)), rows });
    });
  }

  private show(question: UnsentQuestion): void {
    const { conversation } = this.parts;
    const state = conversation.getState();
    if (!isHere(question, state)) return;
    const { messages, isLoading, threadId, entry } = state;
    const last = question.rows.at(-1)!;
    const shown = findShown(question, messages);
    const isKnown = (id: string) => question.saidBefore?.includes(id) === true;
    const copy = shown && !isMadeHere(shown) ? shown : findArrived(last, messages, isKnown);
    if (copy) {
      noteArrival(question);
      const isLeftOver = (row: AgentMessage) => isMadeHere(row) && question.rows.some(isSameRow(row));
      if (messages.some(isLeftOver))
        conversation.setState({ messages: messages.filter((row) => !isLeftOver(row)) });
      return this.expectReply();
    }

    if (!shown) {
      const isWanted = threadId !== '' || !entry.withoutUnsent;
      if (isWanted && !isLoading) conversation.setState({ messages: insertByTime(messages, question.rows) });
    } else if (shown.isUnsent && !last.isUnsent) {
      markUnsent(question.rows);
    } else if (last.isUnsent && !shown.isUnsent) {
      const marked = new Map(question.rows.map((row) => [row.clientId, row]));
      conversation.setState({ messages: messages.map((row) => marked.get(row.clientId) ?? row) });
    }
  }

  /** Nobody may be at work on a question any more. Once it can't arrive by itself, the thread tells what it is. */
  private lookInTime(): void {
    const { conversation, world, sync } = this.parts;
    const state = conversation.getState();
    const { threadId } = state;
    this.callOffLook();
    if (!threadId || isBusy(state) || this.isDisposed) return;
    const times = unsentQuestions
      .getState()
      .questions.filter((question) => isHere(question, state) && !question.rows.at(-1)?.isUnsent)
      .map(({ rows }) => rowTime(rows.at(-1)!) ?? 0);
    if (times.length === 0) return;
    const due = Math.max(Math.min(...times) + ARRIVAL_MS, this.nextLookAt);
    this.callOffLook = world.clock.after(Math.max(0, due - world.clock.now()) + 1000, () => {
      this.nextLookAt = world.clock.now() + LOOK_AGAIN_MS;
      // An edit may be in the way, or the network gone.
      void sync
        .updateMessagesFromServer(threadId)
        .catch(() => {})
        .then(() => this.lookInTime());
    });
  }

  private noticeArrival(left: readonly UnsentQuestion[]): void {
    const { messages } = this.parts.conversation.getState();
    const isWaitedFor = (question: UnsentQuestion) => {
      const shown = findShown(question, messages);
      return shown && isMadeHere(shown) && !findQuestion(shown);
    };
    if (left.some(isWaitedFor)) this.expectReply();
  }

  /** The screen that has sent the question may have gone. */
  private expectReply(): void {
    const state = this.parts.conversation.getState();
    if (!state.isSending && !isBusy(state)) this.parts.onArrived();
  }
}

const isMadeHere = (row: AgentMessage) => !getAgentMessageServerId(row);

const withoutGone = (messages: Rows): Rows => {
  const isLeftOver = (row: AgentMessage) => isGone(row) && isMadeHere(row);
  return messages.some(isLeftOver) ? messages.filter((row) => !isLeftOver(row)) : messages;
};

const isSameRow =
  ({ clientId }: AgentMessage) =>
  (row: AgentMessage) =>
    row.clientId === clientId;

const findShown = ({ rows }: UnsentQuestion, messages: Rows) => messages.find(isSameRow(rows.at(-1)!));

const isHere = (question: UnsentQuestion, { agentId, threadId, entry }: ConversationState) =>
  question.agentId === agentId &&
  question.threadId === threadId &&
  (threadId !== '' || question.topic === topicTag(topicOf(entry)));

/** The place of a reply stays below. */
function insertByTime(messages: Rows, rows: Rows): Rows {
  const time = saidAt(rows[0]!);
  const before = messages.findLastIndex((row) => !row.loading && saidAt(row) <= time) + 1;
  return [...messages.slice(0, before), ...rows, ...messages.slice(before)];
}
