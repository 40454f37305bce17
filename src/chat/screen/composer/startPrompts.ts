import { isFilledText } from '@/core/util/json';
import { isDedicatedAgent, QUILMAR_TIME_AGENT_ID } from '../../engine/AgentIds';
import type { Agent } from '../../engine/types';

/** What a dedicated agent's button says where the agent has no words of its own. */
interface StartTexts {
  birthTime: string;
  elements: string;
}

/** The questions that an empty chat may offer. Dedicated agents have one. */
export function startPromptsOf(
  agentId: string,
  agent: Agent | null | undefined,
  texts: StartTexts,
): string[] {
  const prompts = (Array.isArray(agent?.startPrompts) ? agent.startPrompts : []).filter(isFilledText);
  if (agentId === QUILMAR_TIME_AGENT_ID) return [texts.birthTime].filter(isFilledText);
  return isDedicatedAgent(agentId) ? [prompts[0] ?? texts.elements] : prompts;
}

const SHOWN = 3;

/** At most three different ones; where there are more, by chance. */
export function pickPrompts(
  prompts: readonly string[],
  random: () => number = Math.random,
): readonly string[] {
  if (prompts.length <= SHOWN) return prompts;
  const left = [...prompts];
  return Array.from({ length: SHOWN }, () => left.splice(Math.floor(random() * left.length), 1)).flat();
}
