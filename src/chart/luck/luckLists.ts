import { buildFortuneYearsAnalysis, type FortuneYearsAnalysis } from '@/bazi/utils';
import type { Profile } from '@/profiles/types';

/** What luck follows from: the very clock on which the chart was read. Nothing when the chart lacks it. */
export function luckBirthOf(profile: Profile) {
  const { trueSolarTime, basicInfo, bazi = '' } = profile;
  const gender = basicInfo?.性别id;
  if (!trueSolarTime || gender === undefined || gender === null) return undefined;
  const { year, month, day, minute, second } = trueSolarTime;
  const hasTime = minute !== undefined || second !== undefined;
  return {
    bazi,
    dayStemName: basicInfo?.八字各柱信息?.日?.天干 ?? '',
    trueSolarTime: hasTime ? trueSolarTime : { year, month, day, hour: 12, minute: 0, second: 0 },
    gender,
    sect: profile.sect,
    autoSouth: profile.autoSouth,
    useTrueSolarTerm: profile.useTrueSolarTerm,
    longitude: profile.longitude,
    utcOffset: profile.utcOffset,
  };
}

/** The decades of a profile with their years; nothing without a birth, and throws when that holds what no chart can. */
export function luckListsOf(profile: Profile): FortuneYearsAnalysis | undefined {
  const birth = luckBirthOf(profile);
  return birth && buildFortuneYearsAnalysis(birth);
}
