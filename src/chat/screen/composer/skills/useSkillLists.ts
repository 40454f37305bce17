import { useEffect, useState } from 'react';
import { useRetryOnReturn } from '@/ui/util/useRetryOnReturn';
import { searchQuilmarSkills } from '../../../engine/api/agents';
import type { ChatEntryIntent } from '../../../engine/ChatEntryIntent';
import type { Skill } from '../../../engine/types';
import { arrangeSkills, skillIdsOf, wantedSkills, type SkillLists } from './skillLists';

interface Search {
  ids: readonly string[];
  /** `null`: there was no answer. */
  found: readonly Skill[] | null;
}

/** The skills of the agent and of the opening. Without an answer of the server only the ready-made questions are there. */
export function useSkillLists(intent: ChatEntryIntent): { lists: SkillLists; isLoaded: boolean } {
  const wanted = wantedSkills(intent);
  // The intent is written anew for much that has nothing to do with skills.
  const key = JSON.stringify(skillIdsOf(wanted));
  const [search, setSearch] = useState<Search>({ ids: [], found: [] });
  const [attempt, setAttempt] = useState(0);
  // Once a shortcut is taken, fewer skills are wanted than before: the others needn't go and come again.
  const isKnown = search.found !== null && skillIdsOf(wanted).every((id) => search.ids.includes(id));
  const isLoaded = isKnown || JSON.stringify(search.ids) === key;

  useEffect(() => {
    if (isKnown) return;
    const ids: string[] = JSON.parse(key);
    let isCurrent = true;
    void findSkills(ids).then((found) => {
      if (isCurrent) setSearch({ ids, found });
    });
    return () => {
      isCurrent = false;
    };
  }, [key, isKnown, attempt]);
  useRetryOnReturn(search.found === null, () => setAttempt(attempt + 1));

  return { lists: arrangeSkills(wanted, search.found ?? []), isLoaded };
}

async function findSkills(ids: string[]): Promise<readonly Skill[] | null> {
  try {
    const { data } = await searchQuilmarSkills({
      filter: { id: { $in: ids } },
      pagination: { offset: 0, limit: ids.length },
    });
    return data?.results ?? [];
  } catch {
    return null;
  }
}
