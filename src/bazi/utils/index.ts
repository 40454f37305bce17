// The luck lists of a chart, and the rules that screens need beside them.
export { DecadeFortune, EarthBranch, HeavenStem, SixtyCycle, SixtyCycleTime } from '../rules';
export {
  buildDecadeFortune,
  buildFortuneYearsAnalysis,
  getChildLimit,
  getFirstDecadeFortune,
  getJiaoYunTime,
  getStartYunTime,
  type ChildLimit,
  type DaYunPeriod,
  type DaYunYearEntry,
  type FortuneYearsAnalysis,
  type JiaoYunTime,
  type LiuNianPeriod,
  type StartYunTime,
} from './fortuneYears';
export {
  buildLiuRi,
  buildLiuShi,
  buildLiuYue,
  type FortuneOptions,
  type LiuRiPeriod,
  type LiuShiPeriod,
  type LiuYuePeriod,
} from './luckCalendar';
export { buildMe, calculateSixtyCycleInfo, calculateTenGods, type LuckPillarInfo } from './luckPillar';
