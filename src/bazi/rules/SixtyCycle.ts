import { cyclic, mod } from './basics';
import { EarthBranch } from './EarthBranch';
import { HeavenStem } from './HeavenStem';

/** Neighbours share a na yin: 甲子 and 乙丑 the first, 丙寅 and 丁卯 the second, and so on. */
const NAYIN = [
  ...['海中金', '炉中火', '大林木', '路旁土', '剑锋金', '山头火', '涧下水', '城头土', '白蜡金', '杨柳木'],
  ...['泉中水', '屋上土', '霹雳火', '松柏木', '长流水', '沙中金', '山下火', '平地木', '壁上土', '金箔金'],
  ...['覆灯火', '天河水', '大驿土', '钗钏金', '桑柘木', '大溪水', '沙中土', '天上火', '石榴木', '大海水'],
];

/** One of the sixty pairs of stem and branch: the value of a pillar; one shared instance an index. */
export class SixtyCycle {
  private static readonly all = Array.from({ length: 60 }, (_, index) => new SixtyCycle(index));
  private static readonly byName = new Map(SixtyCycle.all.map((pillar) => [pillar.name, pillar]));

  private readonly stem: HeavenStem;
  private readonly branch: EarthBranch;
  private readonly name: string;

  private constructor(readonly index: number) {
    this.stem = HeavenStem.fromIndex(index);
    this.branch = EarthBranch.fromIndex(index);
    this.name = this.stem.getName() + this.branch.getName();
  }

  static fromIndex(index: number): SixtyCycle {
    return cyclic(SixtyCycle.all, index);
  }

  static fromName(name: string): SixtyCycle {
    const pillar = SixtyCycle.find(name);
    // The four-pillar picker tells this failure from others by its message.
    if (!pillar) throw new Error('Invalid sixty cycle name');
    return pillar;
  }

  /** The pillar of that name, or nothing for a text that is none. */
  static find(name: string | undefined): SixtyCycle | undefined {
    return name === undefined ? undefined : SixtyCycle.byName.get(name);
  }

  /** Pillar of a month, counted from the 寅 month, in a year with that stem: a 甲 year opens with 丙寅. */
  static ofMonth(yearStem: HeavenStem, monthIndex: number): SixtyCycle {
    return SixtyCycle.fromIndex(yearStem.index * 12 + 2 + monthIndex);
  }

  /** Pillar of a two-hour period, counted from 子, of a day with that stem: a 甲 day opens with 甲子. */
  static ofHour(dayStem: HeavenStem, hourIndex: number): SixtyCycle {
    return SixtyCycle.fromIndex(dayStem.index * 12 + hourIndex);
  }

  getName(): string {
    return this.name;
  }

  getHeavenStem(): HeavenStem {
    return this.stem;
  }

  getEarthBranch(): EarthBranch {
    return this.branch;
  }

  next(steps: number): SixtyCycle {
    return SixtyCycle.fromIndex(this.index + steps);
  }

  getNayin(): string {
    return cyclic(NAYIN, Math.floor(this.index / 2));
  }

  /** Growth phase of the pillar's own stem at its own branch. */
  getSelfSeat(): string {
    return this.stem.getStarFortune(this.branch);
  }

  /** First pillar of the ten-day cycle that this one belongs to: 甲子, 甲戌, 甲申, 甲午, 甲辰 or 甲寅. */
  getXun(): SixtyCycle {
    return SixtyCycle.fromIndex(this.index - mod(this.index, 10));
  }

  /** The two branches that ten days leave out. */
  getKongWang(): [EarthBranch, EarthBranch] {
    const head = this.getXun().index;
    return [EarthBranch.fromIndex(head + 10), EarthBranch.fromIndex(head + 11)];
  }
}
