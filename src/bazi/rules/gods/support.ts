// What the spirit rules read off a chart.
import { HeavenStem } from '../HeavenStem';
import { SixtyCycle } from '../SixtyCycle';

export interface GodCheckInput {
  /** Pillar texts: year, month, day, hour, then any further pillar that is held against the chart. */
  pillars: readonly string[];
  /** 1 male, 0 female. */
  gender: number;
  /** The pillar under test. */
  pillarIndex: number;
}

type Chart = Pick<GodCheckInput, 'pillars'>;

/** The natal pillars as one text. */
export function bazi({ pillars }: Chart): string {
  return pillars.slice(0, 4).join('');
}

/** Head of the ten-day cycle of the year pillar. */
export function yearXun({ pillars }: Chart): string | undefined {
  return SixtyCycle.find(pillars[0])?.getXun().getName();
}

/** Head of the ten-day cycle of the day pillar. */
export function dayXun({ pillars }: Chart): string | undefined {
  return SixtyCycle.find(pillars[2])?.getXun().getName();
}

export function yearNayinWuxing({ pillars }: Chart): string | undefined {
  return SixtyCycle.find(pillars[0])?.getNayin().slice(-1);
}

/** 1 for a yang year, 0 for a yin year, like the genders. */
export function yearYinyang({ pillars }: Chart): number | undefined {
  const stem = HeavenStem.NAMES.findIndex((name) => pillars[0]?.startsWith(name));
  return stem < 0 ? undefined : HeavenStem.fromIndex(stem).getYinyang();
}

/** The pillars on which the spirit of one rule falls. */
export function checkGod<Name>(
  { pillars, gender }: GodCheckInput,
  definition: { check(input: GodCheckInput): Name | undefined },
): { pillarIndex: number; god: Name }[] {
  return pillars.flatMap((pillar, pillarIndex) => {
    const god = SixtyCycle.find(pillar) && definition.check({ pillars, gender, pillarIndex });
    return god ? [{ pillarIndex, god }] : [];
  });
}
