/*
 * Follows birth data through the form and its neighbours: from a stored profile into the form,
 * from the form into a request, from recognised text or onboarding into a date, and from a profile
 * into written lines. The expected values are worked calendar dates, so solar and lunar
 * conversions are checked along with the mapping. Much of it concerns the edges: midnight, missing
 * parts, leap months and dates that don't exist.
 */
import { LanguageEnum } from '@/i18n/languages';
import { createLookup } from '@/i18n/textLookup';
import type { OnboardingProfileDraft, Profile } from '@/profiles/types';
import { buildOnboardingCreateProfileParams } from '../dashboard/onboardingProfile';
import {
  areSolarTimesEqual,
  buildSolarTimePayload,
  getSolarTimeForDateType,
  INITIAL_BIRTH_DETAILS,
  mapCreateProfileRequestParams,
  profileToBirthDetails,
} from './birthDetails';
import { birthLines } from './birthLines';
import { readExtractedBirth } from './extractedBirth';

/**
 * The same day with and without a time of day; the time leaves out its second to show where a 0 is
 * filled in.
 */
const date = { year: 1998, month: 7, day: 31 };
const time = { ...date, hour: 14, minute: 10 };

test('a birth time is whole, or a date alone, or nothing', () => {
  expect(buildSolarTimePayload(time)).toEqual({ ...time, second: 0 });
  // An hour without its minute is no birth time, so the hour is dropped and the date stays.
  expect(buildSolarTimePayload({ ...date, hour: 14 })).toEqual(date);
  expect([buildSolarTimePayload({ ...date, day: 0 }), buildSolarTimePayload(null)]).toEqual([
    undefined,
    undefined,
  ]);

  // A missing second counts as 0.
  expect(areSolarTimesEqual(time, { ...time, second: 0 })).toBe(true);
  expect(areSolarTimesEqual(undefined, null)).toBe(true);
  // A date alone differs from the same date with a time, and one differing minute or second is
  // enough.
  for (const other of [date, { ...time, minute: 11 }, { ...time, second: 1 }, undefined]) {
    expect(areSolarTimesEqual(time, other)).toBe(false);
  }
});

test('a form shows a profile as it was entered, and asks for one as it was chosen', () => {
  const profile: Profile = {
    id: 'a',
    nickname: 'Luna',
    gender: 0,
    solarTime: date,
    location: 'Unknown',
    isDst: true,
  };
  // With no forceStandardTime stored, isDst decides and autoSummer is true.
  const form = profileToBirthDetails(profile, '(no time)');
  expect(form).toMatchObject({
    ...{ nickname: 'Luna', gender: 0, location: '', sect: false, autoSummer: true, autoSouth: false },
    solar: { ...date, formatedTime: '1998-07-31 (no time)' },
    lunar: { year: 1998, month: 6, day: 9, formatedTime: '1998年 六月 初九' },
    bazi: { solarTime: date, formatedSolarTime: '1998-07-31 (no time)' },
  });
  // A stored forceStandardTime outranks isDst, which is still true here.
  expect(profileToBirthDetails({ ...profile, forceStandardTime: true, sect: 2 }, '')).toMatchObject({
    ...{ autoSummer: false, sect: true },
  });

  // A date that no calendar has can still be corrected.
  const impossible = { ...profile, solarTime: { year: 2023, month: 2, day: 31 } };
  // No lunar date is found for 31 February, yet the form opens with the rest filled in and the
  // lunar text empty.
  expect(profileToBirthDetails(impossible, '')).toMatchObject({
    nickname: 'Luna',
    lunar: { formatedTime: '' },
  });

  // 23 of the leap fourth month of 2001 is not 23 of the fourth.
  const lunar = (month: number) => ({ year: 2001, month, day: 23, formatedTime: '' });
  // A negative month stands for the leap month of that number.
  const solarOf = (month: number) =>
    getSolarTimeForDateType('lunar', { ...INITIAL_BIRTH_DETAILS, lunar: lunar(month) });
  expect([solarOf(-4), solarOf(4)]).toEqual([
    { year: 2001, month: 6, day: 14 },
    { year: 2001, month: 5, day: 15 },
  ]);
  // The solar part has a time and the pillars part a date alone, so the result shows which of them
  // was read.
  const details = { ...INITIAL_BIRTH_DETAILS, solar: { ...time, formatedTime: '' }, bazi: form.bazi };
  expect(mapCreateProfileRequestParams('solar', details)).toEqual({
    ...{ solarTime: { ...time, second: 0 }, location: '', gender: 1, nickname: '', sect: 1 },
    ...{ forceStandardTime: false, autoSouth: false, useTrueSolarTerm: true },
  });
  // The same details asked for by pillars give the date alone and turn useTrueSolarTerm off.
  expect(mapCreateProfileRequestParams('bazi', details)).toMatchObject({
    solarTime: date,
    useTrueSolarTerm: false,
  });
});

test('a recognised text changes only what it tells', () => {
  // Hour 0 is midnight and not a gap, so it is kept and its missing minute becomes 0; the empty
  // nickname is left out.
  expect(
    readExtractedBirth({ type: 'solar', params: { ...date, hour: 0, nickname: '', gender: 0 } }),
  ).toEqual({
    ...{ dateType: 'solar', gender: '女' },
    time: { ...date, hour: 0, minute: 0 },
  });
  // Parsed JSON brings in nulls past the type check. Year 0 gives way to the current year, month
  // and day to 1, and the null hour leaves a date alone.
  const nothing = JSON.parse('{"gender": null, "location": null, "hour": null, "year": 0}');
  expect(readExtractedBirth({ type: 'lunar', params: nothing })).toEqual({
    dateType: 'lunar',
    time: { year: new Date().getFullYear(), month: 1, day: 1 },
  });
  const pillars = { yearGanZhi: '戊寅', monthGanZhi: '己未' };
  // Without a day pillar the kind of date is still told, but no pillars are.
  expect(readExtractedBirth({ type: 'sizhu', params: pillars })).toEqual({ dateType: 'sizhu' });
  const whole = { ...pillars, dayGanZhi: '丁丑' };
  // The hour pillar may be missing from a whole date.
  expect(readExtractedBirth({ type: 'sizhu', params: whole }).pillars).toEqual(whole);
});

test('a recognised date that no calendar has is left out, and every number but 1 is a woman’s', () => {
  const read = (type: 'solar' | 'lunar', month: number, day: number) =>
    readExtractedBirth({ type, params: { year: 1990, month, day, gender: 2 } });
  // With the date its kind goes too, so the form isn't switched to a calendar it gets no date for.
  expect([read('solar', 2, 30), read('lunar', -4, 1)]).toEqual([{ gender: '女' }, { gender: '女' }]);
  // The year has a leap fifth month.
  expect(read('lunar', -5, 1)).toMatchObject({ dateType: 'lunar', time: { month: -5 } });
});

// In 2002 there is no leap fourth month, so the ordinary one is taken and its first day is 12 May.
// A 31 June moves back to the 30th.
test.each<[string, Partial<OnboardingProfileDraft>, object]>([
  [
    'a leap month that the year lacks',
    { dateKind: 'lunar', year: 2002, month: -4, day: 1 },
    { year: 2002, month: 5, day: 12 },
  ],
  ['a day that the month lacks', { month: 6, day: 31 }, { month: 6, day: 30 }],
  ['midnight', { hour: 0, minute: 0 }, { hour: 0, minute: 0, second: 0 }],
])('onboarding makes a date of %s', (_, entered, solarTime) => {
  const draft: OnboardingProfileDraft = {
    ...{ dateKind: 'solar', ...date, location: '', nickname: ' ', gender: '男' },
    ...entered,
  };
  const body = buildOnboardingCreateProfileParams(draft);
  expect(body.solarTime).toMatchObject(solarTime);
  // An hour appears just where one was entered; a test for truth would lose midnight.
  expect('hour' in body.solarTime).toBe('hour' in entered);
  expect(body).not.toHaveProperty('nickname');
});

// The fourth line is the lunar one, after gender, place and solar date.
test('a birth date in the lunar calendar is written out as a whole, whatever its label says', () => {
  const profile: Profile = { id: 'a', nickname: 'Luna', gender: 0, solarTime: time };
  const lines = birthLines(profile, createLookup(LanguageEnum.KO), LanguageEnum.KO);
  expect(lines[3]).toMatch(/: 음력 戊\(무\)寅\(인\)년/);
});
