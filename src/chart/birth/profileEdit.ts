// What a user changes of a profile in the edit sheet, and what of that is sent.
import type { BirthDateType, BirthDetails, Profile, ProfileChanges } from '@/profiles/types';
import type { Gender } from '@/profiles/pickers/GenderSelector';
import {
  areSolarTimesEqual,
  getAutoSummerEnabled,
  getGenderValue,
  getSolarTimeForDateType,
  profileToBirthDetails,
} from './birthDetails';

export interface ProfileEdit {
  name: string;
  gender: Gender;
  place: string;
  dateType: BirthDateType;
  /** Only its date counts: the rest stands in fields of its own. */
  date: BirthDetails;
  sect: boolean;
  autoSummer: boolean;
  autoSouth: boolean;
}

const genderOf = ({ gender }: Profile): Gender => (gender === 0 ? '女' : '男');
const placeOf = ({ location }: Profile): string => (!location || location === 'Unknown' ? '' : location);

/** The sheet as it opens. */
export const startEdit = (profile: Profile, unknownTime: string): ProfileEdit => ({
  name: profile.nickname ?? '',
  gender: genderOf(profile),
  place: placeOf(profile),
  dateType: 'solar',
  date: profileToBirthDetails(profile, unknownTime),
  sect: profile.sect === 2,
  autoSummer: getAutoSummerEnabled(profile),
  autoSouth: Boolean(profile.autoSouth),
});

/** The new birth time; nothing while it is the old one. */
function newSolarTime(profile: Profile, { dateType, date }: ProfileEdit) {
  const entered = getSolarTimeForDateType(dateType, date);
  if (!entered) return undefined;
  // The wheels know no seconds: a stored one is no change.
  const stored = profile.solarTime && { ...profile.solarTime, second: entered.second };
  return areSolarTimesEqual(stored, entered) ? undefined : entered;
}

export const isEdited = (profile: Profile, edit: ProfileEdit): boolean =>
  edit.name.trim() !== (profile.nickname ?? '').trim() ||
  edit.gender !== genderOf(profile) ||
  edit.place.trim() !== placeOf(profile).trim() ||
  newSolarTime(profile, edit) !== undefined ||
  edit.sect !== (profile.sect === 2) ||
  edit.autoSummer !== getAutoSummerEnabled(profile) ||
  edit.autoSouth !== Boolean(profile.autoSouth);

/** Name, gender and place always go along; the rest only where it has changed. */
export function changesOf(profile: Profile, edit: ProfileEdit): ProfileChanges {
  const solarTime = newSolarTime(profile, edit);
  const sect = edit.sect ? 2 : 1;
  return {
    nickname: edit.name.trim(),
    gender: getGenderValue(edit.gender),
    location: edit.place.trim(),
    ...(solarTime && { solarTime, useTrueSolarTerm: edit.dateType !== 'sizhu' }),
    ...(sect !== profile.sect && { sect }),
    ...(edit.autoSummer !== getAutoSummerEnabled(profile) && { forceStandardTime: !edit.autoSummer }),
    ...(edit.autoSouth !== Boolean(profile.autoSouth) && { autoSouth: edit.autoSouth }),
  };
}
