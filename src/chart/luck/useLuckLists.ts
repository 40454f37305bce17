import { useEffect, useEffectEvent, useState } from 'react';
import type { FortuneYearsAnalysis } from '@/bazi/utils';
import { scheduleIdleTask } from '@/core/util/taskScheduler';
import type { Profile } from '@/profiles/types';
import { luckBirthOf, luckListsOf } from './luckLists';

export type LuckLists = Partial<FortuneYearsAnalysis> & Pick<FortuneYearsAnalysis, 'daYunLiuNianList'>;

const NOTHING: LuckLists = { daYunLiuNianList: [] };

/** What was worked out before, for whoever opens the same chart again. */
const known = new WeakMap<Profile, LuckLists>();

/**
 * The luck of a profile for the tab that shows it. Working it out would hold up the tab's animation, so it waits for an
 * idle moment: until then there is `undefined`. It stays the same until its birth is another one.
 */
export function useLuckLists(details: Profile | null, isChosen: boolean): LuckLists | undefined {
  const birth = isChosen && details ? JSON.stringify([details.id, luckBirthOf(details)]) : undefined;
  const [worked, setWorked] = useState(() => {
    const lists = birth && details && known.get(details);
    return lists ? { birth, lists } : undefined;
  });

  const work = useEffectEvent(() => {
    if (!details || !birth) return;
    const lists = luckListsOrNothing(details);
    setWorked((held) => (held?.birth === birth ? held : { birth, lists }));
  });
  useEffect(() => {
    if (birth === undefined) return undefined;
    const cancel = scheduleIdleTask(() => work(), { idleTimeoutMs: 300 });
    return () => {
      cancel();
      // The browser begins anew each time the tab is chosen.
      setWorked(undefined);
    };
  }, [birth]);

  return worked?.birth === birth ? worked?.lists : undefined;
}

function luckListsOrNothing(details: Profile): LuckLists {
  const lists = known.get(details) ?? workOut(details);
  known.set(details, lists);
  return lists;
}

function workOut(details: Profile): LuckLists {
  try {
    return luckListsOf(details) ?? NOTHING;
  } catch {
    // A chart with a time that no calendar has.
    return NOTHING;
  }
}
