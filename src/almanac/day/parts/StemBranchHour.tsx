/*
 * Adapts one hour of the almanac to the general hour cell, with the stem over the branch. Both are
 * looked up as words for display, while their colours come from the untranslated keys.
 */
import type { AlmanacText } from '../../almanacText';
import type { AlmanacHour } from '../../engine';
import { isCurrentDoubleHour } from '../currentHour';
import { branchColor, HourCell, stemColor, timeRange } from './HourCell';

interface StemBranchHourProps {
  hour: AlmanacHour;
  currentHour: number;
  texts: AlmanacText;
  rangeColor?: string;
}

/** A double hour in a language that writes stem and branch as words. */
export function StemBranchHour({ hour, currentHour, texts, rangeColor }: StemBranchHourProps) {
  // A missing part becomes an empty string, so the lookups and colours below still get a string.
  const [stem = '', branch = ''] = hour.sixtyCycle;
  // With a start hour of 23 the range runs from 23 to 1, as the end is (23 + 2) % 24.
  return (
    <HourCell
      words={[
        { text: texts.term('heavenlyStems', stem), color: stemColor(stem) },
        { text: texts.term('earthBranches', branch), color: branchColor(branch) },
      ]}
      range={timeRange(hour.startHour, texts)}
      rangeColor={rangeColor}
      isCurrent={isCurrentDoubleHour(hour.startHour, currentHour)}
    />
  );
}
