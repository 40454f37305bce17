import { isFilledText } from '@/core/util/json';
import { mapSupportedLangsToLocale } from '@/i18n/languages';
import type { ChatEntryIntent } from '../../../engine/ChatEntryIntent';
import type { AgentFastOperator, LocalizedText, Skill } from '../../../engine/types';

/** Which skills the composer offers, and where. */
export interface SkillLists {
  attachMenu: readonly Skill[];
  quickRail: readonly Skill[];
  /** The one that the opening of the chat asked for. */
  shortcut?: Skill;
}

export interface WantedSkills {
  operators: readonly AgentFastOperator[];
  menuIds: readonly string[];
  shortcutId: string;
}

/** Agents come from the server, and any field of theirs may be missing or damaged. */
export const wantedSkills = ({ fastOperators, quilmarSkills, skillId }: ChatEntryIntent): WantedSkills => ({
  operators: Array.isArray(fastOperators) ? fastOperators : [],
  menuIds: Array.isArray(quilmarSkills) ? quilmarSkills.filter(isFilledText) : [],
  shortcutId: skillId?.trim() ?? '',
});

/** All that must be asked for, each once. */
export function skillIdsOf({ operators, menuIds, shortcutId }: WantedSkills): string[] {
  const operatorIds = operators.map((operator) =>
    operator.type === 'QUILMAR_SKILL' ? operator.quilmarSkillId : '',
  );
  return [...new Set([...menuIds, ...operatorIds, shortcutId].filter(isFilledText))];
}

/** Skills that the server doesn't know are left out; ready-made questions need no server. */
export function arrangeSkills(wanted: WantedSkills, found: readonly Skill[]): SkillLists {
  const byId = new Map(found.map((skill) => [skill.id, skill]));
  const known = (id: string) => byId.get(id) ?? [];
  return {
    attachMenu: wanted.menuIds.flatMap(known),
    quickRail: wanted.operators.flatMap((operator, index) => {
      if (operator.type === 'TEXT' && isFilledText(operator.text)) return questionItem(operator.text, index);
      return operator.type === 'QUILMAR_SKILL' ? known(operator.quilmarSkillId) : [];
    }),
    shortcut: byId.get(wanted.shortcutId),
  };
}

/** A question on the quick rail looks like a skill. By the beginning of its id, analytics knows that it is none. */
function questionItem(text: string, index: number): Skill {
  const inAllLanguages: LocalizedText = Object.fromEntries(
    Object.values(mapSupportedLangsToLocale).map((locale) => [locale, text]),
  );
  return { id: `fast-text-${index}-${text}`, type: 'DIRECT', label: inAllLanguages, prompt: inAllLanguages };
}
