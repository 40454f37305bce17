import { useEffect, useState } from 'react';
import { LatestRun } from '@/core/util/LatestRun';
import type { LanguageEnum } from '@/i18n/languages';
import { isChineseRegion, restoreRegion, saveRegion, type ChineseRegion } from './chineseRegions';

export interface ChineseRegionProps {
  /** Kept by the caller. Without it the almanac keeps the choice itself, on the device. */
  holidayRegion?: ChineseRegion;
  defaultHolidayRegion?: ChineseRegion;
  onHolidayRegionChange?: (region: ChineseRegion) => void;
}

/** Whose holidays readers of traditional Chinese see. */
export function useChineseRegion(
  language: LanguageEnum,
  { holidayRegion, defaultHolidayRegion, onHolidayRegionChange }: ChineseRegionProps,
) {
  const [kept, keep] = useState<ChineseRegion>(
    isChineseRegion(defaultHolidayRegion) ? defaultHolidayRegion : 'TW',
  );
  const [isRestored, setIsRestored] = useState(false);
  const [restoring] = useState(() => new LatestRun());
  const isKeptHere = language === 'zh_tw' && holidayRegion === undefined;

  useEffect(() => {
    if (!isKeptHere) return;
    const isCurrent = restoring.begin();
    void restoreRegion().then((stored) => {
      if (!isCurrent()) return;
      if (stored) keep(stored);
      setIsRestored(true);
    });
    return () => {
      restoring.end();
      setIsRestored(false);
    };
  }, [isKeptHere, restoring]);

  return {
    region: holidayRegion ?? kept,
    /** False while the stored choice is being read: nothing need be loaded for a region that then changes. */
    isReady: !isKeptHere || isRestored,
    changeRegion(region: ChineseRegion) {
      if (isKeptHere) {
        // What was stored before no longer matters.
        restoring.end();
        setIsRestored(true);
      }
      if (holidayRegion === undefined) keep(region);
      onHolidayRegionChange?.(region);
      void saveRegion(region);
    },
  };
}
