// The rules of the four pillars: pure computation, the same on the phone, in the browser and in the back end.
export { mod, YINYANG } from './basics';
export { Bazi } from './Bazi';
export { Datetime } from './Datetime';
export { EarthBranch } from './EarthBranch';
export {
  AnnualFortune,
  DailyFortune,
  DecadeFortune,
  HourlyFortune,
  MinorFortune,
  MonthlyFortune,
} from './fortunes';
export { gods, type ShenShaName } from './gods';
export { HeavenStem } from './HeavenStem';
export { relations, TRINES } from './relations';
export { SixtyCycle } from './SixtyCycle';
export { SixtyCycleTime, type DecadeFortuneStart } from './SixtyCycleTime';
export { SolarTerm } from './SolarTerm';
export {
  createStandardTimeOffsetAt,
  createTimeOffsetAt,
  createTrueSolarTermTimeOffsetAt,
  type TimeOffsetAt,
} from './timeOffset';
