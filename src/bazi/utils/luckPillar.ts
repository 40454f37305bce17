// What every pillar of luck shows, whether it stands for ten years or for two hours.
import { gods, HeavenStem, type SixtyCycle, type ShenShaName } from '../rules';

/** A pillar of luck, read by the day master and against the natal chart. */
export interface LuckPillarInfo {
  sixtyCycle: string;
  tiangan: string;
  dizhi: string;
  hiddenHeavenStemsName: readonly string[];
  /** Ten god of the stem. */
  heavenStemTenStar: string;
  /** Ten god of every hidden stem, in their order. */
  earthBranchTenStar: readonly string[];
  naYin: string;
  /** Growth phase of the day master at the branch. */
  xingYun: string;
  /** Growth phase of the pillar's stem at its own branch. */
  ziZuo: string;
  /** The two void branches, joined. */
  kongWang: string;
  shenSha: readonly ShenShaName[];
}

/** The day master of a stem's name. */
export function buildMe(stemName: string): HeavenStem {
  return HeavenStem.fromName(stemName);
}

export function calculateTenGods(
  me: HeavenStem,
  pillar: SixtyCycle,
): Pick<LuckPillarInfo, 'hiddenHeavenStemsName' | 'heavenStemTenStar' | 'earthBranchTenStar'> {
  const hiddenStems = pillar.getEarthBranch().getHiddenStems();
  return {
    hiddenHeavenStemsName: hiddenStems.map((stem) => stem.getName()),
    heavenStemTenStar: me.getTenGod(pillar.getHeavenStem()),
    earthBranchTenStar: hiddenStems.map((stem) => me.getTenGod(stem)),
  };
}

export function calculateSixtyCycleInfo(
  me: HeavenStem,
  pillar: SixtyCycle,
): Pick<LuckPillarInfo, 'naYin' | 'xingYun' | 'ziZuo' | 'kongWang'> {
  return {
    naYin: pillar.getNayin(),
    xingYun: me.getStarFortune(pillar.getEarthBranch()),
    ziZuo: pillar.getSelfSeat(),
    kongWang: pillar
      .getKongWang()
      .map((branch) => branch.getName())
      .join(''),
  };
}

/**
 * Reads luck pillars against one natal chart. A list of decades shows the same sixty pillars over and over, so each is
 * worked out once.
 */
export function luckPillarReader(bazi: string, me: HeavenStem): (pillar: SixtyCycle) => LuckPillarInfo {
  const natalPillars = cutPillars(bazi);
  const known = new Map<SixtyCycle, LuckPillarInfo>();
  return (pillar) => {
    let info = known.get(pillar);
    if (!info) {
      info = {
        sixtyCycle: pillar.getName(),
        tiangan: pillar.getHeavenStem().getName(),
        dizhi: pillar.getEarthBranch().getName(),
        ...calculateTenGods(me, pillar),
        ...calculateSixtyCycleInfo(me, pillar),
        shenSha: spiritsOf(pillar, natalPillars),
      };
      known.set(pillar, info);
    }
    return info;
  };
}

/** Pillars of a chart text: separated by blanks or hyphens, else two characters each. */
function cutPillars(bazi: string): string[] {
  const pieces = bazi.trim().split(/[\s-]+/);
  return pieces.length > 1 ? pieces : (bazi.trim().match(/../g) ?? []);
}

function spiritsOf(pillar: SixtyCycle, natalPillars: readonly string[]): ShenShaName[] {
  if (natalPillars.length === 0) return [];
  const pillars = [...natalPillars, pillar.getName()];
  // Only 元辰 depends on the gender. Luck pillars are always read as a man's.
  return gods.matchPillar({ pillars, gender: 1, pillarIndex: natalPillars.length });
}
