// What a stem, a branch or a pillar of one person is to that of another, by the engine that finds the relations within
// a chart. The names are those for which the app has texts.
import { getWuXingFromDiZhi, getWuXingFromTiangan } from '../../src/bazi/Bazi';
import { HeavenStem, relations, TRINES, type SixtyCycle } from '../../src/bazi/rules';
import { getOtherWuXing } from '../../src/bazi/utils/shi-shen';

/** In the order in which they count. */
const BRANCH_RELATIONS = [
  ['地支冲', '相冲'],
  ['地支合', '六合'],
  ['地支害', '相害'],
  ['地支刑', '相刑'],
  ['地支半合', '半合'],
  ['拱', '半合'],
  ['地支破', '相破'],
  ['地支暗合', '暗合'],
] as const;
const SEASONS = ['亥子丑', '寅卯辰', '巳午未', '申酉戌'];
/** A punishment shows beside these. */
const MAY_PUNISH = ['相冲', '六合', '相害'];

export interface Side {
  pillar: SixtyCycle;
  /** 1 male, 0 female */
  gender: number;
}

export function branchRelation(one: SixtyCycle, other: SixtyCycle): string {
  const hits = hitsOf(one, other);
  const [first, second] = [one, other].map((pillar) => pillar.getEarthBranch().getName());
  const punishes = hits.has('地支刑');
  if (first === second) return punishes ? '同气兼自刑' : '同气';
  const name = BRANCH_RELATIONS.find(([relation]) => hits.has(relation))?.[1];
  if (name) return punishes && MAY_PUNISH.includes(name) ? `${name}兼相刑` : name;
  return SEASONS.some((season) => season.includes(first!) && season.includes(second!))
    ? '半会'
    : '无明显合冲刑害破';
}

export function stemRelation(one: Side, other: Side): string {
  const [first, second] = [one, other].map(({ pillar }) => pillar.getHeavenStem());
  const name = hitsOf(one.pillar, other.pillar).has('天干合')
    ? '五合'
    : elementRelation(getWuXingFromTiangan(first!.getName())!, getWuXingFromTiangan(second!.getName())!);
  if (isYang(first!) === isYang(second!)) return name;
  const isAsGenders = [one, other].every(
    ({ gender, pillar }) => isYang(pillar.getHeavenStem()) === (gender === 1),
  );
  return name + (isAsGenders ? '兼阴阳相配' : '兼阴阳互补');
}

const isYang = (stem: HeavenStem) => stem.getYinyang() === 1;

export function elementRelation(one: string, other: string): '同气' | '相生' | '相克' {
  if (one === other) return '同气';
  return [getOtherWuXing('生我', one), getOtherWuXing('我生', one)].includes(other) ? '相生' : '相克';
}

/** Only where stems and branches relate alike. */
export function wholePillarRelation(one: SixtyCycle, other: SixtyCycle): string | undefined {
  const hits = hitsOf(one, other);
  if (hits.has('双冲')) return '天克地冲';
  return hits.has('双合') ? '天地双合' : undefined;
}

const hitsOf = (...pair: SixtyCycle[]): ReadonlySet<string> =>
  new Set(
    relations.match({ pillars: pair.map((pillar) => pillar.getName()) }).map(({ relation }) => relation),
  );

/** The branches of three years that make a whole together. */
export function trineOf(branches: readonly string[]) {
  const trines = TRINES.split(' ').map((entry) => ({
    key: entry.slice(0, 3),
    element: entry.slice(3),
    branches: [...entry.slice(0, 3)],
  }));
  return trines.find((trine) => trine.branches.every((branch) => branches.includes(branch)));
}

export const elementOf = (character: string) =>
  getWuXingFromTiangan(character) ?? getWuXingFromDiZhi(character) ?? '';
