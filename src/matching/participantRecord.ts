// Whether the people of a match are described as they should be.
import { isFilledText, isRecord } from '@/core/util/json';
import {
  is,
  isNumber,
  isText,
  listOf,
  optional,
  optionalText,
  recordOf,
  wholeNumber,
  type Test,
} from './shapes';
import { FIVE_ELEMENTS, type RelationMatchParticipant, type RelationMatchTime } from './types';

/**
 * Each part is tested by itself, so 31 April still passes here. Time of day may be missing, the
 * date may not.
 */
const hasTimeParts = recordOf({
  year: wholeNumber(1),
  month: wholeNumber(1, 12),
  day: wholeNumber(1, 31),
  hour: optional(wholeNumber(0, 23)),
  minute: optional(wholeNumber(0, 59)),
  second: optional(wholeNumber(0, 59)),
});
/**
 * The parts are tested first, so daysOf gets whole numbers and a month from 1 to 12.
 */
export const isRelationMatchTime = (value: unknown): value is RelationMatchTime =>
  isRecord(value) &&
  hasTimeParts(value) &&
  Number(value.day) <= daysOf(Number(value.year), Number(value.month));

function daysOf(year: number, month: number): number {
  // Every fourth year, except full centuries that 400 doesn't divide: 1900 isn't a leap year, 2000
  // is.
  const isLeapYear = (year % 4 === 0 && year % 100 !== 0) || year % 400 === 0;
  if (month === 2) return isLeapYear ? 29 : 28;
  return [4, 6, 9, 11].includes(month) ? 30 : 31;
}

/**
 * Only the label has to be filled; the other texts must be there but may be empty.
 */
const isRelationMatchPillar = recordOf({
  label: isFilledText,
  pillar: isText,
  stem: isText,
  branch: isText,
  stemElement: isText,
  branchElement: isText,
  hidden: optional(is(true, false)),
});

/**
 * Enough for a list: id, role and name are needed, and the rest is only tested if present.
 */
const LIST_PARTICIPANT: Record<string, Test> = {
  profileId: isFilledText,
  role: isFilledText,
  profileName: isFilledText,
  roleLabel: optionalText,
  zodiac: optionalText,
  gender: optional(isNumber),
  genderLabel: optionalText,
  bazi: optionalText,
  birthday: optionalText,
  solarTime: optional(isRelationMatchTime),
  trueSolarTime: optional(isRelationMatchTime),
  birthPlace: optionalText,
  birthYear: optional(isNumber),
  dayMaster: optionalText,
  dayBranch: optionalText,
  dayElement: optionalText,
};
export const isRelationMatchListParticipant = recordOf(LIST_PARTICIPANT);

/**
 * Zero is a valid share. Neither an upper limit nor the sum is tested.
 */
const isShare: Test = (value) => isNumber(value) && Number(value) >= 0;
/**
 * Later keys replace those spread in before, which turns role label and animal from optional into
 * required. The spread has to stay first. If elements are given, each of them needs its share.
 */
const isParticipant = recordOf({
  ...LIST_PARTICIPANT,
  roleLabel: isFilledText,
  zodiac: isFilledText,
  pillars: optional(listOf(isRelationMatchPillar)),
  natalFiveElementDistribution: optional(
    recordOf(Object.fromEntries(FIVE_ELEMENTS.map((element) => [element, isShare]))),
  ),
});
export const isRelationMatchParticipant = (value: unknown): value is RelationMatchParticipant =>
  isParticipant(value);
