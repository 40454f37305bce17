// Who takes part in a match, with all that is read from their charts.
import { padZero } from '../../src/bazi/dates/padZero';
import type { BirthDateTime } from '../../src/bazi/types';
import { shownElements } from '../../src/chart/cards/favourableElements';
import { PILLAR_LABELS } from '../../src/matching/pillars';
import { ELEMENT_NAMES } from '../../src/matching/signals';
import type { FiveElement, RelationMatchParticipant, RelationMatchPillar } from '../../src/matching/types';
import { basicInfoOf } from '../chart/basicInfo';
import { readChart, type Chart } from '../chart/chart';
import type { Say } from '../chart/words';
import type { ownProfile } from '../profiles';
import { elementOf } from './relations';

export type Profile = Awaited<ReturnType<typeof ownProfile>>;

export interface Person {
  participant: RelationMatchParticipant;
  chart: Chart;
  /** Shares of the elements in percent, by their characters. */
  elements: Readonly<Record<string, number>>;
  favourable: readonly string[];
  harmful: readonly string[];
}

export interface Part {
  role: string;
  roleLabel: string;
}

export function readPerson(profile: Profile, part: Part, say: Say): Person {
  const chart = readChart(profile);
  const basicInfo = basicInfoOf(chart, say);
  const elements = basicInfo.五行情况分析['五行能量分布-百分比'];
  // As the chart's own page has them, with what the user has changed there.
  const { favourable, harmful } = shownElements({ ...profile, basicInfo });
  return {
    participant: { ...part, ...factsOf(profile, chart, elements) },
    chart,
    elements,
    favourable: favourable ?? [],
    harmful: harmful ?? [],
  };
}

/** What isn't known is left out: the app refuses a record with a null. */
function factsOf(
  { id, nickname, gender, solarTime, trueSolarTime, location }: Profile,
  { pillars, zodiac, me, day }: Chart,
  elements: Person['elements'],
): Omit<RelationMatchParticipant, keyof Part> {
  const names = pillars.map(({ pillar }) => pillar.getName());
  const isHourKnown = names.length === 4;
  return {
    profileId: id,
    profileName: nickname.trim() || id,
    zodiac,
    gender,
    genderLabel: gender === 1 ? '男' : '女',
    solarTime: withSeconds(solarTime),
    trueSolarTime: withSeconds(trueSolarTime),
    birthday: `${solarTime.year}-${padZero(solarTime.month)}-${padZero(solarTime.day)}`,
    birthYear: solarTime.year,
    birthPlace: location,
    bazi: [...names, ...(isHourKnown ? [] : ['**'])].join(' '),
    dayMaster: me.getName() + elementOf(me.getName()),
    dayElement: elementOf(me.getName()),
    dayBranch: day.branch.getName(),
    pillars: [...names.map(pillarOf), ...(isHourKnown ? [] : [UNKNOWN_HOUR])],
    natalFiveElementDistribution: Object.fromEntries(
      [...ELEMENT_NAMES].map(([key, name]) => [key, elements[name] ?? 0]),
    ) as Record<FiveElement, number>, // all five of them
  };
}

/** The app shows a time of day only with its seconds. */
const withSeconds = ({ year, month, day, hour, minute, second = 0 }: BirthDateTime) =>
  hour === undefined || minute === undefined
    ? { year, month, day }
    : { year, month, day, hour, minute, second: Math.floor(second) };

function pillarOf(pillar: string, index: number): RelationMatchPillar {
  const [stem = '', branch = ''] = pillar;
  const label = PILLAR_LABELS[index] ?? '';
  return { label, pillar, stem, branch, stemElement: elementOf(stem), branchElement: elementOf(branch) };
}

const UNKNOWN_HOUR: RelationMatchPillar = {
  label: '时柱',
  pillar: '**',
  stem: '*',
  branch: '*',
  stemElement: '',
  branchElement: '',
  hidden: true,
};
