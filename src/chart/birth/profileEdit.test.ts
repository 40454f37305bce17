/*
 * Checks when an edit counts as a change and which fields are then sent. An edit is made by
 * opening the sheet on a stored profile, and single fields are replaced in it.
 */
import type { Profile } from '@/profiles/types';
import { changesOf, isEdited, startEdit } from './profileEdit';

/**
 * Blanks around the name, the place "Unknown" and second 35 are stored here because none of them
 * may pass for an edit.
 */
const profile: Profile = {
  id: 'mei',
  nickname: ' Mei ',
  gender: 0,
  solarTime: { year: 1990, month: 2, day: 3, hour: 10, minute: 20, second: 35 },
  location: 'Unknown',
  sect: 1,
  forceStandardTime: false,
};

test('nothing is changed by opening the sheet, nor by blanks, nor by the second that no wheel shows', () => {
  const edit = startEdit(profile, 'unknown');
  expect(edit).toMatchObject({ gender: '女', place: '', dateType: 'solar', autoSummer: true });
  expect(isEdited(profile, edit)).toBe(false);
  // The lunar form of the same moment is no change either.
  expect(isEdited(profile, { ...edit, name: 'Mei', dateType: 'lunar' })).toBe(false);
});

test('only what has changed is sent with the name, the gender and the place', () => {
  const edit = startEdit(profile, 'unknown');
  expect(changesOf(profile, { ...edit, name: 'Mei Lin' })).toEqual({
    nickname: 'Mei Lin',
    gender: 0,
    location: '',
  });
  const time = { year: 1991, month: 5, day: 6 };
  // The new date stands in the pillars part alone, so dateType decides that it is read.
  const pillars = { ...edit.date, bazi: { solarTime: time, formatedSolarTime: '' } };
  const changed = {
    ...edit,
    dateType: 'sizhu',
    date: pillars,
    sect: true,
    autoSummer: false,
    autoSouth: true,
  } as const;
  expect(isEdited(profile, changed)).toBe(true);
  expect(changesOf(profile, changed)).toMatchObject({
    solarTime: time,
    useTrueSolarTerm: false,
    sect: 2,
    forceStandardTime: true,
    autoSouth: true,
  });
});

test('a profile from before there was a choice of midnight gets one with its next save', () => {
  // The missing choice becomes 1 in the request, though the untouched sheet doesn't count as
  // edited.
  const old = { ...profile, sect: undefined };
  expect(changesOf(old, startEdit(old, 'unknown'))).toHaveProperty('sect', 1);
});
