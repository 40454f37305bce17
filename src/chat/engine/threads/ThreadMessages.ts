import { isCancellation, type CancelToken } from '@/core/http/cancelToken';
import { logFailure } from '@/core/logs/logFailure';
import { loadChatListFromCache, updateThreadCache } from '@/core/storage/chatListCache';
import type { ChatWorld } from '../ChatWorld';
import { changeMessages, type Conversation } from '../Conversation';
import { getAgentMessageServerId } from '../edits/messageEdit';
import { MESSAGE_PAGE } from '../edits/messagePages';
import { withClientIds } from '../edits/messageRows';
import type { PendingEdits } from '../edits/PendingEdits';
import { getThreadMessageSyncEpoch, isThreadMessageSyncEpochCurrent } from '../messageSyncFence';
import { loadNewestMessages } from '../newestMessages';
import { findThread, isPlainThread, loadedMessages, putThreadMessages, threadHeading } from '../threadLists';
import type { AgentMessage } from '../types';
import type { MessageRequest } from './MessageRequest';
import { findArrivals } from '../unsent/arrivals';
import { findQuestion } from '../unsent/unsentQuestions';
import { areSameMessages } from './sameMessages';

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  /** Shared with whatever else loads messages of this conversation. */
  request: MessageRequest;
  pending: Pick<PendingEdits, 'canStartMessageSync' | 'canApplyOrdinaryMessageSync'>;
  /** Nobody else loads the messages, unless the thread is shown anew. */
  onLoadFailed?(): void;
}

/** One showing of a thread. */
interface Showing {
  agentId: string;
  threadId: string;
  userId: string;
  epoch: number;
  token: CancelToken;
  isOver: boolean;
  /** The rows that came from here; all others on the screen are newer. */
  rows: readonly AgentMessage[];
}

/**
 * Fills the screen whenever it turns to another thread: at once with the messages that the device remembers, then with
 * the server's. An answer that comes too late, or while a question is being edited, changes nothing.
 */
export class ThreadMessages {
  private showing: Showing | null = null;
  /** What the last showing was for. */
  private shown = '';
  private newThreadId = '';
  private unsubscribe?: () => void;

  constructor(private readonly parts: Parts) {}

  start(): void {
    this.unsubscribe = this.parts.conversation.subscribe(() => this.follow());
    this.follow();
  }

  dispose(): void {
    this.unsubscribe?.();
    this.leave();
    this.shown = '';
  }

  /** The rows of the question for which the thread was made are all that it has. To be said before it is shown. */
  expectNewThread(threadId: string): void {
    this.newThreadId = threadId;
  }

  /** To be called also when `canStartMessageSync` has changed its answer. */
  follow(): void {
    const { conversation, request, pending } = this.parts;
    const { agentId, threadId, messages } = conversation.getState();
    const canStart = pending.canStartMessageSync();
    const wanted = JSON.stringify([agentId, threadId, canStart]);
    if (wanted === this.shown) return;
    this.shown = wanted;
    this.leave();

    if (!canStart) {
      request.cancel('等待消息编辑状态恢复，取消普通消息请求');
      conversation.setState({ messages: [], isLoading: true });
    } else if (!agentId || !threadId) {
      request.cancel('当前无有效线程，取消之前的请求');
      conversation.setState({ isLoading: false });
    } else if (threadId === this.newThreadId) {
      this.newThreadId = '';
      conversation.setState({ isLoading: false, hasMoreBefore: false });
    } else if (messages.some((row) => isMadeHere(row) && !row.isUnsent && row.threadId === threadId)) {
      // The thread is shown because a question on it was answered, and the end of a reply has a reload of its own.
      conversation.setState({ isLoading: false, hasMoreBefore: true });
    } else {
      void this.show(agentId, threadId);
    }
  }

  private leave(): void {
    if (!this.showing) return;
    this.showing.isOver = true;
    this.parts.request.cancel('线程已切换，取消旧线程消息请求', this.showing.token);
    this.showing = null;
  }

  private async show(agentId: string, threadId: string): Promise<void> {
    const { conversation, world, request } = this.parts;
    const showing: Showing = {
      agentId,
      threadId,
      userId: world.userId(),
      epoch: getThreadMessageSyncEpoch(agentId, threadId),
      token: request.begin('切换线程，取消之前的请求'),
      isOver: false,
      rows: conversation.getState().messages,
    };
    this.showing = showing;
    const isBeingEdited = !this.mayWrite(showing);
    const loaded = loadedMessages(agentId, threadId);
    this.putOnScreen(showing, loaded);
    conversation.setState({ isLoading: loaded.length === 0, hasMoreBefore: true });

    const known = loaded.length > 0 ? loaded : await this.showStored(showing, isBeingEdited);
    if (showing.isOver) return;
    if (!isBeingEdited) await this.showNewest(showing, known);
    request.end(showing.token);
    // Also when an edit or a deletion has called the request off: they load what they need by themselves.
    if (!showing.isOver) conversation.setState({ isLoading: false });
  }

  /** While a question is being edited, the messages from before are all there is to show. */
  private async showStored(showing: Showing, isBeingEdited: boolean): Promise<readonly AgentMessage[]> {
    const { agentId, threadId, epoch } = showing;
    const chats = await loadChatListFromCache<AgentMessage>(showing.userId);
    let stored = chats.find((chat) => chat.agentId === agentId && chat.threadId === threadId)?.messages ?? [];
    // A sign-out leaves the edit on the device, but not the messages.
    if (isBeingEdited && stored.length === 0) stored = await this.loadNewest(showing).catch(() => []);
    const isUntouched = !showing.isOver && isThreadMessageSyncEpochCurrent(agentId, threadId, epoch);
    const mayWrite = (isBeingEdited && isUntouched) || this.mayWrite(showing);
    if (stored.length > 0 && mayWrite && !this.isOvertaken(showing)) {
      this.putOnScreen(showing, stored);
      this.parts.conversation.setState({ isLoading: false });
    }
    return stored;
  }

  private async showNewest(showing: Showing, known: readonly AgentMessage[]): Promise<void> {
    const { conversation } = this.parts;
    const { agentId, threadId, userId } = showing;
    const mayWrite = () => this.mayWrite(showing) && !this.isOvertaken(showing);
    // What could be read before can be read after.
    const limit = Math.max(MESSAGE_PAGE, known.length);
    try {
      const page = await this.loadNewest(showing, limit);
      if (this.mayWrite(showing) && this.isOvertaken(showing)) this.dropUnknown(showing);
      if (!mayWrite()) return;
      if (isPlainThread(findThread(agentId, threadId))) putThreadMessages(agentId, threadId, page);
      this.putOnScreen(showing, page);
      conversation.setState({ hasMoreBefore: page.length >= limit });
      if (page.length === 0) return;
      const { threadTitle, isTopicThread } = threadHeading(agentId, threadId);
      await updateThreadCache(agentId, threadId, threadTitle, isTopicThread, page, userId, mayWrite);
    } catch (error) {
      if (isCancellation(error)) return;
      logFailure('加载消息失败:', error);
      if (!showing.isOver) this.parts.onLoadFailed?.();
    }
  }

  private loadNewest({ token: cancelToken, ...thread }: Showing, limit = MESSAGE_PAGE) {
    return loadNewestMessages(thread, limit, { cancelToken }, this.parts.world.calls.agentsMessage);
  }

  private mayWrite({ agentId, threadId, userId, epoch, isOver }: Showing): boolean {
    const { world, pending } = this.parts;
    if (isOver || world.userId() !== userId) return false;
    return pending.canApplyOrdinaryMessageSync(agentId, threadId, epoch);
  }

  /** On a slow network a whole turn may have come and gone, and have brought newer messages of the server. */
  private isOvertaken({ rows }: Showing): boolean {
    const ids = new Set(rows.map(getAgentMessageServerId));
    return this.parts.conversation
      .getState()
      .messages.some((row) => !isMadeHere(row) && !ids.has(getAgentMessageServerId(row)));
  }

  /** The device remembers questions also when the app ended before they had left. By now the server would show them. */
  private dropUnknown({ rows }: Showing): void {
    const isUnknown = (row: AgentMessage) => isMadeHere(row) && !row.localOnly && rows.includes(row);
    changeMessages(this.parts.conversation, (current) =>
      current.some(isUnknown) ? current.filter((row) => !isUnknown(row)) : current,
    );
  }

  /** A question that was sent meanwhile, and the place of its reply, stay below. */
  private putOnScreen(showing: Showing, messages: readonly AgentMessage[]): void {
    const known = new Set(showing.rows.map(getAgentMessageServerId));
    changeMessages(this.parts.conversation, (current) => {
      const sentMeanwhile = current.filter((row) => isMadeHere(row) && !showing.rows.includes(row));
      // On a slow network the server may show it already.
      const copies = findArrivals(sentMeanwhile, messages, (id) => known.has(id));
      // Those that couldn't be sent are put back where they were asked.
      const isUnsent = (row: AgentMessage) => findQuestion(row)?.rows.at(-1)?.isUnsent === true;
      const newer = sentMeanwhile.filter((row) => !copies.has(row) && !isUnsent(row));
      // What the device remembers may hold a question that was sent a moment ago.
      const isNewer = ({ clientId }: AgentMessage) =>
        newer.some((row) => clientId && row.clientId === clientId);
      const older = copies.size > 0 ? withClientIds(messages, copies) : messages;
      const next = newer.length > 0 ? [...older.filter((row) => !isNewer(row)), ...newer] : older;
      const rows = areSameMessages(current, next) ? current : next;
      showing.rows = rows.slice(0, rows.length - newer.length);
      return rows;
    });
  }
}

const isMadeHere = (row: AgentMessage) => row.loading || !getAgentMessageServerId(row);
