import { getLunarTimeFromSolarTime, getSolarTimeFromLunarTime } from '@/bazi/time';
import type { GanZhiTime } from '@/bazi/types';
import type { ExtractedBirth } from '@/profiles/api/getBirth';
import type { BirthDateType } from '@/profiles/types';

/** What a recognised text changes in a form. What it said nothing of stays as it was. */
export interface RecognisedBirth {
  nickname?: string;
  gender?: '男' | '女';
  location?: string;
  dateType?: BirthDateType;
  /** For the date types "solar" and "lunar"; missing when no calendar has the date. */
  time?: { year: number; month: number; day: number; hour?: number; minute?: number };
  /** For "sizhu"; missing when the text didn't hold a whole date. */
  pillars?: GanZhiTime;
}

export function readExtractedBirth({
  type,
  params,
}: {
  type?: BirthDateType;
  params: ExtractedBirth;
}): RecognisedBirth {
  const { nickname, gender, location, yearGanZhi, monthGanZhi, dayGanZhi, timeGanZhi } = params;
  const time = type === 'solar' || type === 'lunar' ? timeOf(type, params) : undefined;
  const hasPillars = type === 'sizhu' && yearGanZhi && monthGanZhi && dayGanZhi;
  return {
    ...(nickname && { nickname }),
    // A gender that wasn't recognised may come as null or as an empty text.
    ...(typeof gender === 'number' && { gender: gender === 1 ? '男' : '女' }),
    ...(location && { location }),
    ...((time || type === 'sizhu') && { dateType: type }),
    ...(time && { time }),
    ...(hasPillars && {
      pillars: { yearGanZhi, monthGanZhi, dayGanZhi, ...(timeGanZhi && { timeGanZhi }) },
    }),
  };
}

function timeOf(
  type: 'solar' | 'lunar',
  { year, month, day, hour, minute }: ExtractedBirth,
): RecognisedBirth['time'] {
  const date = { year: year || new Date().getFullYear(), month: month || 1, day: day || 1 };
  const time = typeof hour === 'number' ? { ...date, hour, minute: minute || 0 } : date;
  try {
    if (type === 'solar') getLunarTimeFromSolarTime(time);
    else getSolarTimeFromLunarTime(time);
    return time;
  } catch {
    // A 30th of February, or a leap month that the year lacks.
    return undefined;
  }
}
