// What the quick actions are while the server's word for them isn't known, and what a tap on one means.
import { TRACKING_EVENTS, type TrackingEvent } from '@/analytics/TrackingEvents';
import { QUILMAR_AGENT_ID, QUILMAR_TIME_AGENT_ID, QUILMAR_WUXING_AGENT_ID } from '@/chat/engine/AgentIds';
import type { LocalizedText } from '@/chat/engine/types';
import { AssetHostUrl } from '@/core/config/RuntimeConfig';
import { recordOf, textOf } from '@/core/util/json';
import type { LanguageEnum } from '@/i18n/languages';
import type { HomeQuickAction } from './homeFeatureConfig';
import { pickText } from './localizedTexts';
import { parseAll, parseQuickActionTarget } from './quickActionTarget';

/** In order; `undefined` if a single entry makes no sense. Stricter than the server's document. */
export function parseHomeQuickActionsPayload(value: unknown): HomeQuickAction[] | undefined {
  // One refused entry makes parseAll answer `undefined` for the whole list, so a half-understood
  // payload never shows.
  const actions = parseAll(recordOf(value)['home-quick-actions'], parseEntry);
  // An empty list is refused too, since parseAll lets it through. Ids must differ: 1, 2, 2 leave a
  // set of two for three actions, and the payload is dropped.
  if (!actions?.length || new Set(actions.map(({ id }) => id)).size < actions.length) return undefined;
  // Sorts in place, which leaves the payload as it was: parseAll has built a new array.
  return actions.sort((a, b) => a.id - b.id);
}

/**
 * The bundled actions pass the same checks as a payload from outside. A slip in a single entry,
 * such as a blank title, therefore empties the whole list and not just that entry.
 */
export const getBundledHomeQuickActions = (): HomeQuickAction[] =>
  parseHomeQuickActionsPayload({ 'home-quick-actions': BUNDLED }) ?? [];

/**
 * Falls back to other languages as pickText does, and to an empty text if none has one.
 */
export const getLocalizedHomeQuickActionText = (title: LocalizedText, language: LanguageEnum): string =>
  pickText(title, language);

/** Where an action leads; `undefined` for nowhere, and then it isn't shown. */
export function resolveHomeQuickAction(
  action: Pick<HomeQuickAction, 'type' | 'skillId' | 'functionName' | 'agentId'>,
): 'agentChat' | 'relationshipMatch' | undefined {
  // These two are taken untrimmed, unlike the function name; parseQuickActionTarget has trimmed
  // them for parsed actions.
  const { type, skillId, agentId } = action;
  const functionName = action.functionName?.trim();
  if (type === 'function') {
    // Needs no agent: the name alone decides.
    if (functionName === 'baziMatch') return 'relationshipMatch';
    // A function without a name is known by its agent. With another name, say 'birthTime', the
    // same agent leads to its chat instead.
    if (!functionName && agentId === QUILMAR_AGENT_ID) return 'relationshipMatch';
  } else if (!skillId) return undefined;
  // Reached by skills with a skill id and by the remaining functions; both need an agent to talk
  // to.
  return agentId ? 'agentChat' : undefined;
}

/** What statistics call a tap. */
export function getHomeQuickActionClickEvent(
  action: Pick<HomeQuickAction, 'type' | 'skillId' | 'functionName' | 'agentId'>,
): TrackingEvent | undefined {
  const functionName = action.functionName?.trim();
  const agentId = action.agentId.trim();
  // A skill is counted by its skill id alone, whatever agent it runs on.
  if (action.type === 'skill') {
    const skillId = action.skillId?.trim();
    if (skillId === 'liuyao') return TRACKING_EVENTS.HOME_CLICK_LIU_YAO;
    // The label is cut to 20 characters and folds signs together: 'a-b' and 'a_b' both read A_B,
    // and only the hash keeps their events apart.
    return skillId ? `HOME_CLICK_SKILL_${labelOf(skillId)}_${hashOf(skillId)}` : undefined;
  }
  // A name that is given settles the lookup. If it isn't in the map, the agent's own event isn't
  // tried, and the tap gets a name built from the agent id.
  const known = functionName ? EVENTS_OF_FUNCTIONS.get(functionName) : EVENTS_OF_AGENTS.get(agentId);
  return known ?? (agentId ? `HOME_CLICK_AGENT_${labelOf(agentId)}_${hashOf(agentId)}` : undefined);
}

const { HOME_CLICK_BAZI_MATCH, HOME_CLICK_BIRTH_TIME, HOME_CLICK_XI_YONG_SHEN } = TRACKING_EVENTS;
/**
 * A map and not a plain object: a name like 'constructor' from a payload would find something
 * inherited there.
 */
const EVENTS_OF_FUNCTIONS = new Map<string, TrackingEvent>([
  ['baziMatch', HOME_CLICK_BAZI_MATCH],
  ['birthTime', HOME_CLICK_BIRTH_TIME],
  ['xiYongShen', HOME_CLICK_XI_YONG_SHEN],
]);
const EVENTS_OF_AGENTS = new Map<string, TrackingEvent>([
  [QUILMAR_AGENT_ID, HOME_CLICK_BAZI_MATCH],
  [QUILMAR_TIME_AGENT_ID, HOME_CLICK_BIRTH_TIME],
  [QUILMAR_WUXING_AGENT_ID, HOME_CLICK_XI_YONG_SHEN],
]);

/** For people who read the statistics. */
const labelOf = (id: string): string =>
  id
    .toUpperCase()
    .replace(/[^A-Z0-9]+/g, '_')
    .replace(/^_|_$/g, '')
    .slice(0, 20) || 'OTHER';

/** Tells ids with the same label apart: 32-bit FNV-1a over their UTF-16 code units. */
function hashOf(id: string): string {
  // Math.imul keeps the low 32 bits of each product, which plain multiplication would round away.
  // The result may be negative, so `>>> 0` makes it unsigned before it becomes hex, and the
  // padding keeps every hash at eight digits.
  let hash = 2166136261;
  for (let i = 0; i < id.length; i++) hash = Math.imul(hash ^ id.charCodeAt(i), 16777619);
  return (hash >>> 0).toString(16).toUpperCase().padStart(8, '0');
}

/**
 * Turns one raw entry into an action, with the language keys of the payload ('zh-cn') changed to
 * those of the app ('zh').
 */
function parseEntry(value: unknown): HomeQuickAction | undefined {
  const target = parseQuickActionTarget(value);
  const titles = recordOf(recordOf(value).title);
  const text = (language: string) => textOf(titles[language]).trim();
  const title = {
    zh: text('zh-cn'),
    'zh-TW': text('zh-tw'),
    en: text('en'),
    ja: text('ja'),
    ko: text('ko'),
    vi: text('vi'),
  };
  const url = textOf(recordOf(value).url).trim();
  // All six titles must have text after trimming; one blank language refuses the entry, and with
  // it the whole list.
  return target && isWebAddress(url) && Object.values(title).every(Boolean)
    ? { ...target, title, url }
    : undefined;
}

const isWebAddress = (url: string) => /^https?:\/\/[^\s/?#]+\S*$/i.test(url);

/**
 * Stands before BUNDLED because that calls it while the module loads. No slash is put after the
 * host, so AssetHostUrl has to bring its own.
 */
const iconOf = (name: string) => `${AssetHostUrl}dev/home_quick_action_icon_${name}.webp`;

/**
 * Written in the shape of a payload, not of HomeQuickAction, since it goes through
 * parseHomeQuickActionsPayload. Keep the ids distinct and all six titles filled.
 */
const BUNDLED = [
  {
    id: 1,
    type: 'skill',
    skillId: 'liuyao',
    agentId: QUILMAR_AGENT_ID,
    title: {
      'zh-cn': '六爻问事',
      'zh-tw': '六爻問事',
      en: 'I Ching Oracle',
      ja: '六爻占い',
      ko: '육효점',
      vi: 'Quẻ Lục Hào',
    },
    url: iconOf('1786353104203_cs93v4'),
  },
  {
    id: 2,
    type: 'function',
    functionName: 'birthTime',
    agentId: QUILMAR_TIME_AGENT_ID,
    title: {
      'zh-cn': '定时辰',
      'zh-tw': '定時辰',
      en: 'Find Birth Time',
      ja: '出生時刻推定',
      ko: '출생 시간 추정',
      vi: 'Tìm giờ sinh',
    },
    url: iconOf('1786353110695_l3ebpk'),
  },
  {
    id: 3,
    type: 'function',
    functionName: 'baziMatch',
    agentId: QUILMAR_AGENT_ID,
    title: {
      'zh-cn': '八字合盘',
      'zh-tw': '八字合盤',
      en: 'BaZi Match',
      ja: '四柱相性',
      ko: '사주 궁합',
      vi: 'Hợp Bát Tự',
    },
    url: iconOf('1786350585068_fuiwtw'),
  },
];
