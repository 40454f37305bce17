import { isRecord } from '@/core/util/json';
import { SingleFlights } from '@/core/util/singleFlight';
import { agentsList } from './api/agents';
import type { Agent } from './types';
import { useAgentsStore } from './useAgentsStore';

/** By agent id. */
const requests = new SingleFlights<Agent | undefined>();

/** The agent as the app knows it, else as the server does; `undefined` when there is none. */
export async function resolveChatAgent(agentId: string): Promise<Agent | undefined> {
  const known = useAgentsStore.getState().listData.find(({ id }) => id === agentId);
  return known ?? refreshChatAgent(agentId);
}

/** Asks the server in any case, and brings the app's list up to date. */
export async function refreshChatAgent(agentId: string): Promise<Agent | undefined> {
  return agentId.trim() ? requests.run(agentId, () => loadAgent(agentId)) : undefined;
}

async function loadAgent(agentId: string): Promise<Agent | undefined> {
  const query = { filter: { id: { $eq: agentId } }, pagination: { offset: 0, limit: 1 } };
  const isWanted = (entry: unknown): entry is Agent => isRecord(entry) && entry.id === agentId;
  const agent = resultsIn(await agentsList(query)).find(isWanted);
  if (!agent) return undefined;
  const { listData, updateListData } = useAgentsStore.getState();
  const isListed = listData.some(isWanted);
  updateListData(isListed ? listData.map((one) => (isWanted(one) ? agent : one)) : [...listData, agent]);
  return agent;
}

/** Servers wrap the list of agents in one envelope more or less. */
function resultsIn(response: unknown): unknown[] {
  const body = isRecord(response) ? response.data : undefined;
  const content = isRecord(body) ? body.data : undefined;
  const lists = [content, body, response].map((level) => (isRecord(level) ? level.results : undefined));
  return lists.find(Array.isArray) ?? [];
}
