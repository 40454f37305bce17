import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import type { Profile } from '@/profiles/types';
import { LuckSignals, type LuckOutcome } from './LuckSignals';
import { luckRequestOf, type LuckSelection } from './luckSelection';

/** The signals of what is chosen in the luck browser; until they come, those of the choice before, with that choice. */
export function useLuckCycleContext(
  details: Profile,
  selection: LuckSelection,
): LuckOutcome & { reload: () => void } {
  const [signals] = useState(() => new LuckSignals());

  const reload = () => {
    const request = luckRequestOf(selection, details.autoSouth === true);
    if (request) void signals.updateFortunesSignals(details, request, selection);
  };
  const load = useEffectEvent(reload);
  useEffect(() => {
    load();
  }, [details.id, details.autoSouth, selection]);
  useEffect(() => () => signals.close(), [signals]);

  return { ...useStore(signals.outcome), reload };
}
