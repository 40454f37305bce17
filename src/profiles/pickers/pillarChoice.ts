// The eight characters of a chart while someone enters them. Each slot shows a character from the start, but only those
// that were chosen count.
import { DI_ZHI_LIST, TIAN_GAN_LIST } from '@/bazi/Bazi';
import type { GanZhiTime } from '../types';

const UNCHOSEN = {
  yearGan: '甲',
  yearZhi: '子',
  monthGan: '乙',
  monthZhi: '丑',
  dayGan: '丙',
  dayZhi: '寅',
  timeGan: '丁',
  timeZhi: '卯',
};

/** A stem ("Gan") or a branch ("Zhi") of one of the four pillars. */
export type PillarSlot = keyof typeof UNCHOSEN;

/** Which characters were chosen. */
export type PillarMarks = Readonly<Record<PillarSlot, boolean>>;

export interface PillarChoice {
  characters: Readonly<Record<PillarSlot, string>>;
  marks: PillarMarks;
  isHourUnknown: boolean;
}

/** Each pillar with its two slots, in the order in which a chart is entered. */
export const PILLARS = [
  ['yearGanZhi', 'yearGan', 'yearZhi'],
  ['monthGanZhi', 'monthGan', 'monthZhi'],
  ['dayGanZhi', 'dayGan', 'dayZhi'],
  ['timeGanZhi', 'timeGan', 'timeZhi'],
] as const;
const SLOTS = PILLARS.flatMap(([, stem, branch]): PillarSlot[] => [stem, branch]);

export const isStemSlot = (slot: PillarSlot) => slot.endsWith('Gan');
export const charactersFor = (slot: PillarSlot): readonly string[] =>
  isStemSlot(slot) ? TIAN_GAN_LIST : DI_ZHI_LIST;

/** Takes pillars up again. Without marks, all that are given count as chosen. */
export function readPillars(given?: Partial<GanZhiTime> | null, marks?: PillarMarks | null): PillarChoice {
  const characters = { ...UNCHOSEN };
  const chosen = new Set<PillarSlot>();
  for (const [pillar, stem, branch] of PILLARS) {
    const text = given?.[pillar];
    if (text?.length !== 2) continue;
    [characters[stem], characters[branch]] = [text.charAt(0), text.charAt(1)];
    chosen.add(stem).add(branch);
  }
  return {
    characters,
    marks: marks ?? marksOf((slot) => chosen.has(slot)),
    isHourUnknown: given != null && !given.timeGanZhi,
  };
}

export function writePillars({ characters, isHourUnknown }: PillarChoice): GanZhiTime {
  const { yearGan, yearZhi, monthGan, monthZhi, dayGan, dayZhi, timeGan, timeZhi } = characters;
  return {
    yearGanZhi: yearGan + yearZhi,
    monthGanZhi: monthGan + monthZhi,
    dayGanZhi: dayGan + dayZhi,
    ...(!isHourUnknown && { timeGanZhi: timeGan + timeZhi }),
  };
}

export const chooseCharacter = (choice: PillarChoice, slot: PillarSlot, character: string): PillarChoice => ({
  ...choice,
  characters: { ...choice.characters, [slot]: character },
  marks: { ...choice.marks, [slot]: true },
});

/** An hour that was given up has to be chosen anew. */
export function toggleHour({ characters, marks, isHourUnknown }: PillarChoice): PillarChoice {
  const { timeGan, timeZhi } = UNCHOSEN;
  return {
    characters: { ...characters, timeGan, timeZhi },
    marks: { ...marks, timeGan: false, timeZhi: false },
    isHourUnknown: !isHourUnknown,
  };
}

/** Where to go on after a slot, if that isn't chosen yet. */
export function slotAfter(slot: PillarSlot, { marks, isHourUnknown }: PillarChoice): PillarSlot | undefined {
  if (isHourUnknown && slot === 'dayZhi') return undefined;
  const next = SLOTS[(SLOTS.indexOf(slot) + 1) % SLOTS.length];
  return next && !marks[next] ? next : undefined;
}

export const isComplete = ({ marks, isHourUnknown }: PillarChoice) =>
  SLOTS.every((slot) => marks[slot] || (isHourUnknown && slot.startsWith('time')));

function marksOf(isMarked: (slot: PillarSlot) => boolean): PillarMarks {
  // Each slot once, which the type of `fromEntries` forgets.
  return Object.fromEntries(SLOTS.map((slot) => [slot, isMarked(slot)])) as PillarMarks;
}
