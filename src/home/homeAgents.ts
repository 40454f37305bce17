import { createStore } from 'zustand/vanilla';
import { agentsList } from '@/chat/engine/api/agents';
import type { Agent } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { apiService } from '@/core/http/ApiService';
import { logFailure } from '@/core/logs/logFailure';
import {
  getHomeAgentsCacheKey,
  isCacheFresh,
  readTimedCache,
  writeTimedCache,
} from '@/core/storage/homeCache';
import { SingleFlights } from '@/core/util/singleFlight';
import { mapSupportedLangsToLocale, type LanguageEnum } from '@/i18n/languages';

const REUSE_MS = 7 * 24 * 60 * 60_000;

export interface HomeLoad {
  language: LanguageEnum;
  /** Empties the list first: what it holds is in another language. */
  resetBeforeCacheRead?: boolean;
  /** Asked before each change of a store. */
  shouldApply?: () => boolean;
}

/** How the last request ended, for those who find the list empty. */
export const agentsRequest = createStore(() => ({ hasFailed: false }));

/** By language. */
const requests = new SingleFlights<readonly Agent[]>();

/**
 * Fills the list of agents: at once with the last one in this language, and with the server's unless that is of this
 * week. Without a network the old list stays. Answers the list it ended with, and never fails.
 */
export async function bootstrapHomeAgents({
  language,
  resetBeforeCacheRead = false,
  shouldApply = () => true,
}: HomeLoad): Promise<readonly Agent[]> {
  const { updateListData, setListLoading } = useAgentsStore.getState();
  const mayApply = async () => (await isStillSpoken(language)) && shouldApply();
  const show = async (agents: readonly Agent[]) => {
    if (!(await mayApply())) return;
    updateListData(agents);
    setListLoading(false);
    agentsRequest.setState({ hasFailed: false });
  };
  if (resetBeforeCacheRead && shouldApply()) updateListData([]);

  const cacheKey = getHomeAgentsCacheKey(language);
  const record = await readTimedCache<Agent[]>(cacheKey).catch(() => null);
  const cached = Array.isArray(record?.data) ? record.data : [];
  if (cached.length > 0) await show(cached);
  else if (await mayApply()) setListLoading(true);
  if (record && cached.length > 0 && isCacheFresh(record.timestamp, REUSE_MS)) return cached;

  try {
    const agents = await requests.run(cacheKey, () => requestAgents(language));
    await show(agents);
    return agents;
  } catch (error) {
    logFailure('加载智能体列表失败:', error);
    if (await mayApply()) {
      setListLoading(false);
      agentsRequest.setState({ hasFailed: true });
    }
    return cached;
  }
}

async function requestAgents(language: LanguageEnum): Promise<readonly Agent[]> {
  const { data: body } = await agentsList();
  const agents = body.data?.results;
  if (!agents) throw new Error('The answer holds no agents');
  // After a change of the language nobody knows in which one they were asked for.
  if (await isStillSpoken(language)) {
    writeTimedCache(getHomeAgentsCacheKey(language), agents).catch(() => undefined);
  }
  return agents;
}

/** The user may have changed the language meanwhile. */
async function isStillSpoken(language: LanguageEnum): Promise<boolean> {
  const locale = await apiService.getCurrentLocale();
  return locale === null || locale === mapSupportedLangsToLocale[language];
}
