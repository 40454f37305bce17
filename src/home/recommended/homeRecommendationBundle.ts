import { QUILMAR_AGENT_ID } from '@/chat/engine/AgentIds';
import { agentsList } from '@/chat/engine/api/agents';
import type { Agent } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { apiService } from '@/core/http/ApiService';
import { getHomeAgentsCacheKey, readTimedCache, writeTimedCache } from '@/core/storage/homeCache';
import {
  HOME_FEATURE_CONFIG_CACHE_KEY,
  HOME_RECOMMENDATION_BUNDLE_CACHE_KEY,
} from '@/core/storage/StorageKeys';
import { isRecord, recordOf } from '@/core/util/json';
import { SingleFlights } from '@/core/util/singleFlight';
import type { LanguageEnum } from '@/i18n/languages';
import {
  getFeatureHotSkillGroups,
  parseHomeFeatureConfig,
  type LocalizedSkillGroup,
  type LocalizedSkillItem,
} from '../featureConfig/homeFeatureConfig';
import { refreshHomeFeatureConfig } from '../featureConfig/homeFeatureConfigCache';

// The skills that the home screen recommends, together with the agents that offer them. One is useless without the
// other, so both are kept, restored and renewed as one.

const LEAST_GAP_MS = 60_000;
const onceAndQuick = { timeout: 8000, retry: 0 };

export interface HomeRecommendationBundle {
  /** In one language, as are the agents. */
  groups: readonly LocalizedSkillGroup[];
  /** All of them, in the server's order. */
  agents: readonly Agent[];
  /** In milliseconds. */
  fetchedAt: number;
}

// By language. A sign-out leaves them: they hold nothing of one user.
const snapshots = new Map<LanguageEnum, HomeRecommendationBundle>();
const refreshes = new SingleFlights<HomeRecommendationBundle>();
const refreshStarts = new Map<LanguageEnum, number>();

/** Who runs a skill: the agent that it names, else a specialist, else the main agent. */
export function findRecommendedSkillAgent(
  { quilmarSkillId, agentId }: Pick<LocalizedSkillItem, 'quilmarSkillId' | 'agentId'>,
  agents: readonly Agent[],
): Agent | undefined {
  const candidates = agents.filter(
    ({ quilmarSkills, fastOperators }) =>
      quilmarSkills?.includes(quilmarSkillId) ||
      fastOperators?.some(
        (operator) => operator.type === 'QUILMAR_SKILL' && operator.quilmarSkillId === quilmarSkillId,
      ),
  );
  return (
    (agentId ? candidates.find(({ id }) => id === agentId) : undefined) ??
    candidates.find(({ id }) => id !== QUILMAR_AGENT_ID) ??
    candidates[0]
  );
}

export const getHomeRecommendationSnapshot = (language: LanguageEnum): HomeRecommendationBundle | null =>
  snapshots.get(language) ?? null;

/** The last bundle in this language, however old, without asking the server. */
export async function restoreHomeRecommendationBundle(
  language: LanguageEnum,
): Promise<HomeRecommendationBundle | null> {
  const known = snapshots.get(language);
  if (known) return known;
  const stored = (await readTimedCache<unknown>(bundleKey(language)))?.data;
  if (isUsable(stored)) return keepUnlessNewer(language, stored);

  const composed = await composeFromCaches(language);
  if (!composed) return null;
  const kept = keepUnlessNewer(language, composed);
  if (kept === composed) store(bundleKey(language), composed);
  return kept;
}

/**
 * Asks the server, unless it was asked a moment ago. The agents that come along also replace the app's list. Fails with
 * the request; then everything stays as it was.
 */
export async function refreshHomeRecommendationBundle(
  language: LanguageEnum,
  { force = false }: { force?: boolean } = {},
): Promise<HomeRecommendationBundle> {
  return refreshes.run(language, async () => {
    const known = snapshots.get(language);
    const sinceLast = Date.now() - (refreshStarts.get(language) ?? 0);
    if (!force && known && sinceLast >= 0 && sinceLast < LEAST_GAP_MS) return known;
    refreshStarts.set(language, Date.now());
    return requestBundle(language);
  });
}

async function requestBundle(language: LanguageEnum): Promise<HomeRecommendationBundle> {
  const localeBefore = await apiService.getCurrentLocale();
  const [config, answer] = await Promise.all([
    refreshHomeFeatureConfig(onceAndQuick),
    agentsList(undefined, onceAndQuick),
  ]);
  const agents: unknown = answer.data.data?.results;
  if (!Array.isArray(agents)) throw new Error('Invalid home agents response');
  const bundle = { groups: getFeatureHotSkillGroups(config, language), agents, fetchedAt: Date.now() };
  if (!isUsable(bundle)) throw new Error('Home recommendations have no matching agents');

  snapshots.set(language, bundle);
  store(bundleKey(language), bundle);
  store(getHomeAgentsCacheKey(language), bundle.agents);
  // The user may have changed the language meanwhile: these agents speak the old one.
  if ((await apiService.getCurrentLocale()) === localeBefore) {
    useAgentsStore.getState().updateListData(bundle.agents);
  }
  return bundle;
}

/** What the sections of the home screen have stored apart makes a bundle too. */
async function composeFromCaches(language: LanguageEnum): Promise<HomeRecommendationBundle | null> {
  const [configRecord, agentsRecord] = await Promise.all([
    readTimedCache<unknown>(HOME_FEATURE_CONFIG_CACHE_KEY),
    readTimedCache<unknown>(getHomeAgentsCacheKey(language)),
  ]);
  const config = parseHomeFeatureConfig(configRecord?.data);
  if (!config || !configRecord || !agentsRecord) return null;
  const composed = {
    groups: getFeatureHotSkillGroups(config, language),
    agents: agentsRecord.data,
    fetchedAt: Math.min(configRecord.timestamp, agentsRecord.timestamp),
  };
  return isUsable(composed) ? composed : null;
}

/** A refresh may have overtaken what was being read. */
function keepUnlessNewer(
  language: LanguageEnum,
  restored: HomeRecommendationBundle,
): HomeRecommendationBundle {
  const newer = snapshots.get(language);
  if (newer) return newer;
  snapshots.set(language, restored);
  return restored;
}

/** A card that nobody can answer must not be shown: one skill without an agent spoils the whole. */
function isUsable(value: unknown): value is HomeRecommendationBundle {
  const { groups, agents, fetchedAt } = recordOf(value);
  return (
    Number.isFinite(fetchedAt) &&
    Array.isArray(groups) &&
    isAgentList(agents) &&
    groups.every(hasAgents(agents))
  );
}

const isAgentList = (value: unknown): value is readonly Agent[] =>
  Array.isArray(value) && value.every((agent) => isRecord(agent) && typeof agent.id === 'string');

const hasAgents = (agents: readonly Agent[]) => (group: unknown) => {
  const { items } = recordOf(group);
  return Array.isArray(items) && items.every((item: unknown) => isRecord(item) && hasAgent(item, agents));
};

const hasAgent = ({ quilmarSkillId, agentId }: Record<string, unknown>, agents: readonly Agent[]) =>
  typeof quilmarSkillId === 'string' &&
  findRecommendedSkillAgent(
    { quilmarSkillId, agentId: typeof agentId === 'string' ? agentId : '' },
    agents,
  ) !== undefined;

const bundleKey = (language: LanguageEnum) => `${HOME_RECOMMENDATION_BUNDLE_CACHE_KEY}:${language}`;

/** Nobody waits for it; without it the next start just asks the server. */
const store = (key: string, data: unknown) => void writeTimedCache(key, data).catch(() => undefined);
