// What a guest enters during onboarding, and how one choice moves another. Whatever is chosen, the date exists.
import { normalizeDateParts, UNKNOWN_TIME } from '../pickers/dateChoice';
import type { OnboardingProfileDraft } from '../types';

export { normalizeDateParts, UNKNOWN_TIME };

export interface BirthEntry extends Required<OnboardingProfileDraft> {
  /** The birth time is not known. Hour and minute wait for the day when it is. */
  hasNoTime: boolean;
}

type DateParts = Pick<BirthEntry, 'dateKind' | 'year' | 'month' | 'day'>;

/** What a time wheel says. */
export type TimeChoice = number | typeof UNKNOWN_TIME;

export const INITIAL_BIRTH_ENTRY: BirthEntry = {
  dateKind: 'solar',
  year: 2000,
  month: 5,
  day: 15,
  hour: 14,
  minute: 10,
  hasNoTime: false,
  location: '',
  nickname: '',
  gender: '男',
};

/** Another calendar keeps the numbers: a date is not converted. */
export function changeDate(entry: BirthEntry, change: Partial<DateParts>): BirthEntry {
  const changed = { ...entry, ...change };
  return { ...changed, ...normalizeDateParts(changed) };
}

/** After an open birth time the part that wasn't chosen starts at zero. */
export function chooseHour(entry: BirthEntry, hour: TimeChoice): BirthEntry {
  if (hour === UNKNOWN_TIME) return { ...entry, hasNoTime: true };
  return { ...entry, hour, minute: entry.hasNoTime ? 0 : entry.minute, hasNoTime: false };
}

export function chooseMinute(entry: BirthEntry, minute: TimeChoice): BirthEntry {
  if (minute === UNKNOWN_TIME) return { ...entry, hasNoTime: true };
  return { ...entry, minute, hour: entry.hasNoTime ? 0 : entry.hour, hasNoTime: false };
}

export function toProfileDraft({ hasNoTime, hour, minute, ...entry }: BirthEntry): OnboardingProfileDraft {
  return {
    ...entry,
    ...(!hasNoTime && { hour, minute }),
    location: entry.location.trim(),
    nickname: entry.nickname.trim(),
  };
}
