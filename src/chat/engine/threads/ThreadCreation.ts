/*
 * Turns the wish to chat about something into a thread on the server, and then points the
 * conversation at it. The public methods check what they were given, describe the thread and hand
 * it to `create`, which asks the server, claims the new id for the message loader, shows it, and
 * then fills the thread lists and the device cache. Guards by key keep repeated requests from
 * making a second thread, within one instance and, for guidance and matches, across instances.
 * Failures and cancellations end as an empty id, so callers test the id and catch nothing.
 */
import { isCancellation, type CancelToken } from '@/core/http/cancelToken';
import { logFailure } from '@/core/logs/logFailure';
import { updateThreadCache } from '@/core/storage/chatListCache';
import { recordOf, textOf } from '@/core/util/json';
import { SingleFlights } from '@/core/util/singleFlight';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { QUILMAR_AGENT_ID } from '../AgentIds';
import type { ChatEntryIntent } from '../ChatEntryIntent';
import type { ChatWorld } from '../ChatWorld';
import type { Conversation } from '../Conversation';
import { searchThreadsOf } from '../edits/threadUpdates';
import type { ChatScreenPort } from '../ports';
import { agentName, putThreads } from '../threadLists';
import type { ThreadResource } from '../types';
import type { ThreadMessages } from './ThreadMessages';
import {
  buildDailyGuidanceThreadTag,
  buildLegacyDailyGuidanceThreadTag,
  buildRelationshipMatchThreadTag,
  getDailyGuidanceDateKey,
} from './threadTags';

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  screen: Pick<ChatScreenPort, 'translate'>;
  threadMessages: Pick<ThreadMessages, 'expectNewThread'>;
}

/**
 * `create` splits this up: `agentId` is an argument of the call, and the rest is sent as its body.
 */
interface NewThread {
  agentId: string;
  title: string;
  /** Both are missing on a plain chat. */
  tags?: string[];
  resources?: ThreadResource[];
}

/** Threads that two screens may want at the same moment. */
const sharedCreations = new SingleFlights<string>();

/**
 * Makes threads for questions that have none yet, and shows them. All answer the new id, and "" when there is none:
 * they never fail. The token calls the creation off. Who asks again meanwhile gets the same thread.
 */
export class ThreadCreation {
  /** By kind. */
  private readonly creations = new SingleFlights<string>();

  constructor(private readonly parts: Parts) {}

  /** A plain chat with the agent of the conversation. */
  createDailyThread(title: string, token: CancelToken): Promise<string> {
    const { agentId } = this.parts.conversation.getState();
    if (!agentId) return NONE;
    // The title goes in twice: once with its fallback, for the server, and once as it was given,
    // so that `create` can tell a chosen title from the default one.
    return this.creations.run('plain', () =>
      this.create({ agentId, title: title || this.parts.screen.translate('agent:dailyChat') }, token, title),
    );
  }

  /** About the profile of the dashboard. */
  createHandle(title: string, token: CancelToken): Promise<string> {
    const { id, nickname } = useProfilesDashboard.getState().profileUserId;
    if (!id) return NONE;
    return this.creations.run('profile', async () => {
      const threadId = await this.create(
        {
          agentId: QUILMAR_AGENT_ID,
          title: title || this.parts.screen.translate('agent:threadTitle', { content: nickname }),
          tags: [id],
          resources: [{ type: 'PROFILE', id }],
        },
        token,
      );
      // Not awaited, so the caller gets its id without waiting for the search. `refreshThreadsOf`
      // catches its own failures, hence no rejection is left unhandled.
      if (threadId) void this.refreshThreadsOf(id);
      return threadId;
    });
  }

  createDailyGuidanceThread(
    guidance: NonNullable<ChatEntryIntent['dailyGuidance']>,
    token: CancelToken,
  ): Promise<string> {
    const { date } = guidance;
    const profileId = guidance.profileId.trim();
    const day = getDailyGuidanceDateKey(date);
    // Both parts are needed for the key below; a profile id of blanks counts as none after the
    // trim.
    if (!profileId || !day) return NONE;
    // The description is passed as a function, so it is built only by the caller whose request
    // really makes the thread.
    return this.createShared('guidance', `${profileId}:${day}`, token, () => ({
      agentId: QUILMAR_AGENT_ID,
      title: guidance.threadTitle.trim() || this.parts.screen.translate('agent:dailyGuidance.threadTitle'),
      tags: [buildDailyGuidanceThreadTag(profileId, date), buildLegacyDailyGuidanceThreadTag(profileId)],
      resources: [
        { type: 'PROFILE', id: profileId },
        { type: 'DAILY_GUIDANCE', id: profileId, date },
      ],
    }));
  }

  createRelationshipMatchThread(
    match: NonNullable<ChatEntryIntent['relationshipMatch']>,
    token: CancelToken,
  ): Promise<string> {
    const assetId = match.assetId.trim();
    const sessionId = match.entrySessionId.trim();
    if (!assetId || !sessionId) return NONE;
    // The session only keeps creations apart and isn't stored with the thread: session `s1` with
    // asset `a1` shares the key `match:s1:a1`, while `s2` with the same asset makes a thread of
    // its own.
    return this.createShared('match', `${sessionId}:${assetId}`, token, () => ({
      agentId: QUILMAR_AGENT_ID,
      title:
        match.threadTitle.trim() ||
        match.title.trim() ||
        this.parts.screen.translate('relationship_match:result.chatCardTitle'),
      tags: [buildRelationshipMatchThreadTag(assetId)],
      resources: [{ type: 'ASSET', id: assetId }],
    }));
  }

  /**
   * Two guards, one inside the other: the outer one joins requests of this instance by kind, the
   * inner one joins requests of all instances by kind and topic.
   */
  private createShared(
    kind: string,
    topic: string,
    token: CancelToken,
    describe: () => NewThread,
  ): Promise<string> {
    return this.creations.run(kind, async () => {
      let isOurs = false;
      const threadId = await sharedCreations.run(`${kind}:${topic}`, () => {
        // Runs only for the caller that starts the creation. One that joins a running creation
        // keeps `false`.
        isOurs = true;
        return this.create(describe(), token);
      });
      // `create` has changed only the conversation of the instance that ran it, so one that joined
      // must turn its own conversation to the thread.
      if (threadId && !isOurs) this.parts.conversation.setState({ threadId });
      return threadId;
    });
  }

  /** A plain chat is listed under the name of its agent, unless it was given a title. */
  private async create(thread: NewThread, token: CancelToken, givenTitle = ''): Promise<string> {
    const { conversation, world, threadMessages } = this.parts;
    const { agentId, ...body } = thread;
    // Remembered before the wait, because another user may have signed in by the time the answer
    // is here.
    const userId = world.userId();
    try {
      const answer = await world.calls.createAgentThread(agentId, body, { cancelToken: token });
      // The creation may have been called off just as the answer arrived; nothing may be shown or
      // stored then.
      token.throwIfRequested();
      const id = idIn(answer);
      // Thrown only to reach the `catch` below, which logs it and answers the empty id.
      if (!id || world.userId() !== userId) throw new Error('There is no new thread for this user');

      // A question from another chat may have brought the conversation to its thread: what is shown belongs there.
      const { threadId: shown } = conversation.getState();
      if (shown) return shown;
      // Must come before the id is set: that wakes the message loader at once, and without the
      // announcement it would load the thread as an old one.
      threadMessages.expectNewThread(id);
      conversation.setState({ threadId: id });
      const now = new Date(world.clock.now()).toISOString();
      // Dates fall back in a chain: with neither from the server both are `now`, and with only
      // `createdAt` the update date equals it.
      const { createdAt = now, updatedAt = createdAt, ...made } = answer.data ?? {};
      // Later spreads win: what was asked for overrides the server's record, and the id found
      // above and the completed dates override both.
      await putThreads(agentId, [{ userId, ...made, ...thread, id, createdAt, updatedAt }], userId);
      const isTopic = thread.tags !== undefined;
      // With an empty given title and an agent called Shan, the cache lists the chat as "Shan",
      // though the thread itself carries the translated default title.
      const heading = isTopic ? thread.title : givenTitle || agentName(agentId) || thread.title;
      void updateThreadCache(agentId, id, heading, isTopic, [], userId);
      return id;
    } catch (error) {
      if (!isCancellation(error)) logFailure('[useThreadCreation] Create thread failed:', error);
      return '';
    }
  }

  /** The profile may have threads from other devices. */
  private async refreshThreadsOf(profileId: string): Promise<void> {
    const { world } = this.parts;
    const userId = world.userId();
    try {
      const threads = await searchThreadsOf(world, QUILMAR_AGENT_ID, { tags: profileId, more: 10 });
      // An empty result leaves the lists alone, and a result for a user who has left meanwhile is
      // dropped.
      if (threads?.length && world.userId() === userId) await putThreads(QUILMAR_AGENT_ID, threads, userId);
    } catch (error) {
      logFailure('[useThreadCreation] Refresh profile threads failed:', error, 'warn');
    }
  }
}

/**
 * Stands below the class but is read only when a method runs, and by then the module has been
 * evaluated.
 */
const NONE = Promise.resolve('');

/** Servers wrap the record in one envelope more or less. */
function idIn(answer: unknown): string {
  const body = recordOf(answer);
  // The first id that isn't empty wins, the innermost first: `{ data: { id: 't1' }, id: 'x' }`
  // gives `t1`, and `{ _id: 't2' }` gives `t2`.
  return [recordOf(body.data).id, body.id, body._id].map(textOf).find(Boolean) ?? '';
}
