import { isCancellation } from '@/core/http/cancelToken';
import { logFailure } from '@/core/logs/logFailure';
import type { ChatWorld } from '../ChatWorld';
import { changeMessages, type Conversation } from '../Conversation';
import { getThreadMessageSyncEpoch } from '../messageSyncFence';
import { withoutLoading, type Rows } from '../rows';
import { changeThreadMessages, findThread, isPlainThread } from '../threadLists';
import type { MessageRequest } from '../threads/MessageRequest';
import type { AgentMessage } from '../types';
import { findArrivals } from '../unsent/arrivals';
import { getAgentMessageServerId } from './messageEdit';
import { loadMessagePage, MESSAGE_PAGE } from './messagePages';
import { mergeMessageRows, withClientIds } from './messageRows';
import type { PendingEdits } from './PendingEdits';

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  pending: PendingEdits;
  /** Shared with whatever else loads messages of this conversation. */
  request: MessageRequest;
}

/** Of the oldest loaded messages one of so many must be in view. */
const ROWS_BEFORE_TOP = 3;

/** Goes back in the history as the user nears its top. */
export class OlderMessages {
  /** A short conversation shows its top at once, which asks for nothing. */
  private hasScrolled = false;

  constructor(private readonly parts: Parts) {}

  onScrollBegin = (): void => {
    this.hasScrolled = true;
  };

  /** Positions count from the newest row, which is 0. */
  onViewableItemsChanged = ({
    viewableItems,
  }: {
    viewableItems: readonly { index: number | null }[];
  }): void => {
    const { messages } = this.parts.conversation.getState();
    if (!this.hasScrolled || messages.length === 0 || viewableItems.length === 0) return;
    const highest = viewableItems.reduce((most, { index }) => Math.max(most, index ?? 0), 0);
    if (highest >= messages.length - ROWS_BEFORE_TOP) void this.loadOlderMessages();
  };

  /** Never fails: who scrolls on tries again. */
  loadOlderMessages = async (): Promise<void> => {
    const { conversation, world, request, pending } = this.parts;
    const { agentId, threadId, messages, isLoadingOlder, hasMoreBefore } = conversation.getState();
    if (isLoadingOlder || !hasMoreBefore || !agentId || !threadId) return;
    // The newest messages come first: without them the older ones have no place.
    if (request.isRunning) return;
    const epoch = getThreadMessageSyncEpoch(agentId, threadId);
    const userId = world.userId();
    const mayWrite = () =>
      world.userId() === userId &&
      pending.canStartMessageSync() &&
      pending.canApplyOrdinaryMessageSync(agentId, threadId, epoch);
    if (!mayWrite()) return;

    conversation.setState({ isLoadingOlder: true });
    const cancelToken = request.begin('刷新时取消之前的请求');
    try {
      const page = await loadMessagePage(
        world,
        { agentId, threadId },
        { before: timeOfOldest(messages), cancelToken },
      );
      if (mayWrite()) this.add(agentId, threadId, page);
    } catch (error) {
      if (!isCancellation(error)) logFailure('加载更早消息失败:', error);
    } finally {
      request.end(cancelToken);
      conversation.setState({ isLoadingOlder: false });
    }
  };

  private add(agentId: string, threadId: string, page: readonly AgentMessage[]): void {
    const { conversation } = this.parts;
    if (page.length > 0 && isPlainThread(findThread(agentId, threadId))) {
      changeThreadMessages(agentId, threadId, (stored) => mergeMessageRows(page, stored));
    }
    const shown = conversation.getState();
    if (shown.agentId !== agentId || shown.threadId !== threadId) return;
    if (page.length > 0) changeMessages(conversation, (rows) => putBefore(rows, page));
    if (page.length < MESSAGE_PAGE) conversation.setState({ hasMoreBefore: false });
  }
}

/** Where the newest messages couldn't be loaded these are the newest, and questions from here may be among them. */
function putBefore(rows: Rows, page: Rows): Rows {
  const isOlder = withoutLoading(rows).some(getAgentMessageServerId);
  const copies = isOlder ? new Map<AgentMessage, AgentMessage>() : findArrivals(rows, page);
  return mergeMessageRows(
    withClientIds(page, copies),
    rows.filter((row) => !copies.has(row)),
  );
}

/** Rows of the device may stand first, with a time that the server knows nothing of. */
const timeOfOldest = (messages: readonly AgentMessage[]): string | undefined =>
  withoutLoading(messages).find((row) => row.createdAt && getAgentMessageServerId(row))?.createdAt;
