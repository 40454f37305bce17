import { useEffect, useState } from 'react';
import type { FortuneYearsAnalysis } from '@/bazi/utils';
import { scheduleIdleTask } from '@/core/util/taskScheduler';
import type { Profile } from '@/profiles/types';
import { luckListsOf } from './luckLists';

export type LuckLists = Partial<FortuneYearsAnalysis> & Pick<FortuneYearsAnalysis, 'daYunLiuNianList'>;

const NOTHING: LuckLists = { daYunLiuNianList: [] };

/**
 * The luck of a profile for the tab that shows it. Working it out would hold up the tab's animation, so it waits for an
 * idle moment: until then there is `undefined`.
 */
export function useLuckLists(details: Profile | null, isChosen: boolean): LuckLists | undefined {
  const [worked, setWorked] = useState<{ details: Profile; lists: LuckLists }>();
  const isWanted = isChosen && details !== null;

  useEffect(() => {
    if (!isWanted) return undefined;
    const work = () => setWorked({ details, lists: luckListsOrNothing(details) });
    const cancel = scheduleIdleTask(work, { idleTimeoutMs: 300 });
    return () => {
      cancel();
      // The browser begins anew each time the tab is chosen.
      setWorked(undefined);
    };
  }, [details, isWanted]);

  return worked?.details === details ? worked?.lists : undefined;
}

function luckListsOrNothing(details: Profile): LuckLists {
  try {
    return luckListsOf(details) ?? NOTHING;
  } catch {
    // A chart with a time that no calendar has.
    return NOTHING;
  }
}
