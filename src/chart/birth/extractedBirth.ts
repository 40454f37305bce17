import type { GanZhiTime } from '@/bazi/types';
import type { ExtractedBirth } from '@/profiles/api/getBirth';
import type { BirthDateType } from '@/profiles/types';

/** What a recognised text changes in a form. What it said nothing of stays as it was. */
export interface RecognisedBirth {
  nickname?: string;
  gender?: '男' | '女';
  location?: string;
  dateType?: BirthDateType;
  /** For the date types "solar" and "lunar". */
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
  const hasPillars = type === 'sizhu' && yearGanZhi && monthGanZhi && dayGanZhi;
  return {
    ...(nickname && { nickname }),
    // A gender that wasn't recognised may come as null or as an empty text.
    ...((gender === 1 || gender === 0) && { gender: gender === 1 ? '男' : '女' }),
    ...(location && { location }),
    ...((type === 'solar' || type === 'lunar' || type === 'sizhu') && { dateType: type }),
    ...((type === 'solar' || type === 'lunar') && { time: timeOf(params) }),
    ...(hasPillars && {
      pillars: { yearGanZhi, monthGanZhi, dayGanZhi, ...(timeGanZhi && { timeGanZhi }) },
    }),
  };
}

function timeOf({ year, month, day, hour, minute }: ExtractedBirth): RecognisedBirth['time'] {
  const date = { year: year || new Date().getFullYear(), month: month || 1, day: day || 1 };
  return typeof hour === 'number' ? { ...date, hour, minute: minute || 0 } : date;
}
