import { cyclic, mod } from './basics';
import { HeavenStem } from './HeavenStem';

const NAMES = ['子', '丑', '寅', '卯', '辰', '巳', '午', '未', '申', '酉', '戌', '亥'] as const;

/** Per branch, main stem first, then the middle and the residual one. */
const HIDDEN_STEMS = [
  ['癸'],
  ['己', '癸', '辛'],
  ['甲', '丙', '戊'],
  ['乙'],
  ['戊', '乙', '癸'],
  ['丙', '庚', '戊'],
  ['丁', '己'],
  ['己', '丁', '乙'],
  ['庚', '壬', '戊'],
  ['辛'],
  ['戊', '辛', '丁'],
  ['壬', '甲'],
] as const;

/** One of the twelve earthly branches; one shared instance an index. */
export class EarthBranch {
  static readonly NAMES = NAMES;

  private static readonly all = NAMES.map((name, index) => new EarthBranch(index, name));

  private readonly hiddenStems: readonly HeavenStem[];

  private constructor(
    readonly index: number,
    private readonly name: string,
  ) {
    this.hiddenStems = cyclic<readonly string[]>(HIDDEN_STEMS, index).map((stem) =>
      HeavenStem.fromName(stem),
    );
  }

  static fromIndex(index: number): EarthBranch {
    return cyclic(EarthBranch.all, index);
  }

  static fromName(name: string): EarthBranch {
    const branch = EarthBranch.all.find((candidate) => candidate.name === name);
    if (!branch) throw new Error(`Not an earthly branch: "${name}"`);
    return branch;
  }

  getName(): string {
    return this.name;
  }

  getHiddenStems(): HeavenStem[] {
    return [...this.hiddenStems];
  }

  /** Place in the year, whose first month is the 寅 month. */
  getMonthIndex(): number {
    return mod(this.index - 2, 12);
  }
}
