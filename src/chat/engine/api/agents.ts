import { getApiUrlForRequest } from '@/core/config/ApiConfig';
import { HttpMethod } from '@/core/config/apiTypes';
import { apiService } from '@/core/http/ApiService';
import { openEventStream, type EventStream } from '@/core/http/eventStream';
import type { SearchQuery, SearchResultPage } from '@/core/http/search';
import { SENT_ONCE, settleSentOnce } from '@/core/http/sentOnce';
import type { ApiEnvelope, HttpResponse, RequestOptions } from '@/core/http/types';
import type {
  Agent,
  AgentFeedItem,
  AgentMessage,
  AgentThread,
  MessagePart,
  Skill,
  ThreadResource,
} from '../types';

/**
 * The calls about agents, their threads, messages and skills, and the feed. They decide nothing: a failure is the
 * client's `ApiError`. Those about agents, messages and the feed answer the whole response, the others its envelope.
 * Options of the caller win over those given here.
 */

type Page<T> = SearchResultPage<T> | null;
type Done = { result?: boolean } | null;
interface ThreadAddress {
  agentId: string;
  threadId: string;
}

// Agents and skills

/** All agents, if no query is given. Their texts come in the language of the app. */
export const agentsList = (query?: SearchQuery, options?: RequestOptions) =>
  post<Page<Agent>>(agentsPath('search'), query, { enableLog: false, ...options });

export const searchQuilmarSkills = (query: SearchQuery, options?: RequestOptions) =>
  bodyOf(post<Page<Skill>>(agentsPath('quilmar-skills', 'search'), query, options));

// Threads

/** Of all agents, unless the query names one. */
export const searchAgentThreads = (query: SearchQuery, options?: RequestOptions) =>
  bodyOf(post<Page<AgentThread>>(agentsPath('search-threads'), query, options));

interface NewThread {
  title: string;
  tags?: readonly string[];
  resources?: readonly ThreadResource[];
}

/** A lost answer makes no second thread. */
export const createAgentThread = (agentId: string, body: NewThread, options?: RequestOptions) =>
  settleSentOnce(
    `thread ${agentId} ${JSON.stringify(body)}`,
    () =>
      bodyOf(post<AgentThread | null>(agentsPath(agentId, 'threads'), body, { ...SENT_ONCE, ...options })),
    (since) => findCreatedThread(agentId, body, since),
  );

async function findCreatedThread(agentId: string, { title, tags = [] }: NewThread, since: number) {
  const { data } = await searchAgentThreads({
    filter: { agentId },
    sort: [{ field: 'createdAt', order: -1 }],
    pagination: { offset: 0, limit: 10 },
  });
  const thread = data?.results?.find(
    (one) =>
      Date.parse(one.createdAt ?? '') >= since &&
      one.title === title &&
      (one.tags ?? []).join() === tags.join(),
  );
  return thread && { code: 1, data: thread };
}

/** Fails with the code 409 while the agent is replying on the thread. */
export const updateAgentThread = (
  { agentId, threadId }: ThreadAddress,
  body: { title: string },
  options?: RequestOptions,
) =>
  bodyOf(
    apiService.getHttpClient().patch<ApiEnvelope>(agentsPath(agentId, 'threads', threadId), body, options),
  );

export const clearThreads = (selector: { id: { $in: readonly string[] } }, options?: RequestOptions) =>
  bodyOf(post<Done>(agentsPath('delete-threads'), selector, options));

/** Ends the reply that the trace names. It was stopped when the code is 1 and `result` is true. */
export const stopStreamChat = (
  { agentId, threadId }: ThreadAddress,
  body: { traceId: string },
  options?: RequestOptions,
) => bodyOf(post<Done>(agentsPath(agentId, 'threads', threadId, 'stop'), body, options));

// Messages

export interface MessageSearchQuery extends SearchQuery {
  /** Finds also what was written a moment ago. */
  preferPrimary?: boolean;
}

export const agentsMessage = (
  { agentId }: { agentId: string },
  query: MessageSearchQuery,
  options?: RequestOptions,
) =>
  post<Page<AgentMessage>>(agentsPath(agentId, 'messages', 'search'), query, { enableLog: true, ...options });

/** The messages of the threads; with an id only that message. They are gone when the code is 1 and `result` is true. */
export const clearAgentMessages = (
  selector: { agentId: string; threadId: { $in: readonly string[] }; id?: string },
  options?: RequestOptions,
) => bodyOf(post<Done>(agentsPath('delete-messages'), selector, options));

// Replies, event by event. These calls have neither a time limit nor further attempts, and renew no token.

/** With the id of a message the question replaces that one, and all that came after it. */
export const agentChatStream = (
  { id }: { id: string },
  body: { messages: readonly MessagePart[]; threadId: string; replaceMessageId?: string },
) => openStream(agentsPath(id, 'stream-chat'), { ...body, verbose: true });

export const agentStreamInstruction = (
  { id }: { id: string },
  body: { threadId: string; instruction: string; message: string; data?: Readonly<Record<string, unknown>> },
) => openStream(agentsPath(id, 'stream-instruction'), { ...body, retryable: true });

async function openStream(path: string, body: object): Promise<EventStream> {
  const locale = await apiService.getCurrentLocale();
  const client = apiService.getHttpClient();
  return openEventStream({
    url: client.buildUrl(path),
    method: HttpMethod.POST,
    headers: { ...client.defaultHeaders, ...(locale && { 'x-locale': locale }) },
    body: JSON.stringify(body),
  });
}

// The feed

/** Here `offset` counts pages. */
export const getFeeds = (query: SearchQuery, options?: RequestOptions) =>
  postToFeeds<(Partial<SearchResultPage<AgentFeedItem>> & { reports?: AgentFeedItem[] }) | null>(
    ['search'],
    query,
    options,
  );

export const likeFeed = ({ id }: { id: string }, body?: object, options?: RequestOptions) =>
  postToFeeds([id, 'like'], body, options);

export const unlikeFeed = ({ id }: { id: string }, body?: object, options?: RequestOptions) =>
  postToFeeds([id, 'unlike'], body, options);

const postToFeeds = <T>(parts: readonly string[], body: object | undefined, options?: RequestOptions) =>
  post<T>(`${getApiUrlForRequest('backup')}/rest/feeds/${pathOf(parts)}`, body, {
    enableLog: false,
    useAccessToken: true,
    ...options,
  });

const post = <T>(url: string, body: object | undefined, options?: RequestOptions) =>
  apiService.getHttpClient().post<ApiEnvelope<T>>(url, body, options);

const bodyOf = async <T>(response: Promise<HttpResponse<T>>): Promise<T> => (await response).data;

const agentsPath = (...parts: string[]) => `/rest/agents/${pathOf(parts)}`;
/** Ids may come from a link that somebody sent. */
const pathOf = (parts: readonly string[]) => parts.map(encodeURIComponent).join('/');
