/*
 * Fills the hour strip with cells that show stem and branch, and tells them which hour it is now.
 * The strip calls back for each cell and reports touches through the page's callback.
 */
import type { AlmanacText } from '../../almanacText';
import type { AlmanacHour } from '../../engine';
import { useCurrentHour } from '../currentHour';
import { HourStrip } from '../parts/HourStrip';
import { StemBranchHour } from '../parts/StemBranchHour';

interface EnglishHourLuckProps {
  hours: readonly AlmanacHour[];
  texts: AlmanacText;
  onScrollActiveChange?: (isActive: boolean) => void;
}

/** The double hours from the one that begins at 23. */
export function EnglishHourLuck({ hours, texts, onScrollActiveChange }: EnglishHourLuckProps) {
  // Read here and not inside renderHour, since that is a plain callback and React hooks may not be
  // called from one. The cells thus share a single value.
  const currentHour = useCurrentHour();
  return (
    <HourStrip
      hours={hours}
      cellWidth={44}
      onScrollActiveChange={onScrollActiveChange}
      renderHour={(hour) => (
        <StemBranchHour hour={hour} currentHour={currentHour} texts={texts} rangeColor="TERTIARY" />
      )}
    />
  );
}
