import { cyclic, YINYANG } from './basics';
import type { EarthBranch } from './EarthBranch';
import { TEN_GODS } from './elements';

const NAMES = ['甲', '乙', '丙', '丁', '戊', '己', '庚', '辛', '壬', '癸'] as const;

const GROWTH_PHASES = [
  '长生',
  '沐浴',
  '冠带',
  '临官',
  '帝旺',
  '衰',
  '病',
  '死',
  '墓',
  '绝',
  '胎',
  '养',
] as const;

/** Index of the branch at which each stem is 长生: 亥 午 寅 酉 寅 酉 巳 子 申 卯. */
const BIRTH_BRANCHES = [11, 6, 2, 9, 2, 9, 5, 0, 8, 3] as const;

/** One of the ten heavenly stems; one shared instance an index. */
export class HeavenStem {
  static readonly NAMES = NAMES;

  private static readonly all = NAMES.map((name, index) => new HeavenStem(index, name));

  private constructor(
    readonly index: number,
    private readonly name: string,
  ) {}

  static fromIndex(index: number): HeavenStem {
    return cyclic(HeavenStem.all, index);
  }

  static fromName(name: string): HeavenStem {
    const stem = HeavenStem.all.find((candidate) => candidate.name === name);
    if (!stem) throw new Error(`Not a heavenly stem: "${name}"`);
    return stem;
  }

  getName(): string {
    return this.name;
  }

  getYinyang(): number {
    return this.index % 2 === 0 ? YINYANG.YANG : YINYANG.YIN;
  }

  /** The ten god that `other` is to this stem as the day master. */
  getTenGod(other: HeavenStem): string {
    const [same, different] = cyclic(TEN_GODS, other.elementIndex - this.elementIndex);
    return this.getYinyang() === other.getYinyang() ? same : different;
  }

  /** Growth phase at a branch: yang stems walk forward from their birth branch, yin stems backward. */
  getStarFortune(branch: EarthBranch): string {
    const steps = branch.index - cyclic(BIRTH_BRANCHES, this.index);
    return cyclic(GROWTH_PHASES, this.getYinyang() === YINYANG.YANG ? steps : -steps);
  }

  /** Place of the stem's element in generating order, two stems an element. */
  private get elementIndex(): number {
    return Math.floor(this.index / 2);
  }
}
