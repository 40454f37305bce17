import { SixtyCycle } from './SixtyCycle';

/** A chart: pillars in the order year, month, day, hour. */
export class Bazi {
  private readonly sixtyCycles: readonly SixtyCycle[];

  constructor(sixtyCycles: readonly SixtyCycle[]) {
    this.sixtyCycles = [...sixtyCycles];
  }

  /** Reads two characters a pillar, such as 甲子乙丑丙寅丁卯. */
  static fromName(name: string): Bazi {
    const pillars: SixtyCycle[] = [];
    for (let at = 0; at < name.length; at += 2) pillars.push(SixtyCycle.fromName(name.slice(at, at + 2)));
    return new Bazi(pillars);
  }

  getSixtyCycles(): SixtyCycle[] {
    return [...this.sixtyCycles];
  }

  getName(): string {
    return this.sixtyCycles.map((pillar) => pillar.getName()).join('');
  }

  getSelfSeats(): string[] {
    return this.sixtyCycles.map((pillar) => pillar.getSelfSeat());
  }

  /** Growth phases of the day stem at every pillar's branch. */
  getStarFortunes(): string[] {
    const day = this.sixtyCycles[2];
    if (!day) throw new Error('A chart without a day pillar has no day master');
    return this.sixtyCycles.map((pillar) => day.getHeavenStem().getStarFortune(pillar.getEarthBranch()));
  }
}
