import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import type { Profile } from '@/profiles/types';
import { LuckSignals } from './LuckSignals';
import { luckRequestOf, type LuckCycleContext, type LuckSelection } from './luckSelection';

/** The signals of what is chosen in the luck browser; until they come, those of the choice before. */
export function useLuckCycleContext(details: Profile, selection: LuckSelection): LuckCycleContext {
  const [signals] = useState(() => new LuckSignals());
  const { selectedDaYun, selectedLiuNian, selectedLiuYue, selectedLiuRi, selectedLiuShi } = selection;

  const load = useEffectEvent(() => {
    const request = luckRequestOf(selection, details.autoSouth === true);
    if (request) void signals.updateFortunesSignals(details, request);
  });
  useEffect(() => {
    load();
  }, [
    details.id,
    details.autoSouth,
    selectedDaYun,
    selectedLiuNian,
    selectedLiuYue,
    selectedLiuRi,
    selectedLiuShi,
  ]);
  useEffect(() => () => signals.close(), [signals]);

  return useStore(signals.context);
}
