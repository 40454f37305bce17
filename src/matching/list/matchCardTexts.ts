/*
 * Writes a card's line about a person, leaving out empty parts, with the birth taken from
 * solarTime where there is one and from the birthday text otherwise.
 */
import { isoDate } from '@/bazi/dates/isoDate';
import { padZero } from '@/bazi/dates/padZero';
import type { Lookup } from '@/i18n/textLookup';
import { requiresRoleSelection } from '../matchForm';
import { genderText } from '../participantTexts';
import type { RelationMatchListParticipant, RelationMatchType } from '../types';

/** As 2026-05-07: the date that is written in the text, whatever its time zone. A text without a date stays. */
export function formatCompactDate(text: string | undefined): string {
  const date = text?.trim() ?? '';
  // Reads the digits as they stand: 2026-05-07T23:30Z gives 2026, 05 and 07 without passing
  // through Date, which could move it to the next day.
  const [, year, month, day] = /^(\d{4})\D+(\d{1,2})\D+(\d{1,2})/.exec(date) ?? [];
  if (year) return isoDate({ year, month, day });
  // Text in another form is parsed, and its local date is used. Empty text is an invalid date too
  // and comes back empty.
  const time = new Date(date);
  if (Number.isNaN(time.getTime())) return date;
  const fullYear = String(time.getFullYear()).padStart(4, '0');
  return isoDate({ year: fullYear, month: time.getMonth() + 1, day: time.getDate() });
}

/** Role, gender and birth, as far as they are known. */
export const describeParticipant = (
  participant: RelationMatchListParticipant,
  relationType: RelationMatchType,
  t: Lookup,
): string =>
  [
    requiresRoleSelection(relationType) ? participant.roleLabel?.trim() : '',
    genderText(participant, t),
    birthText(participant),
  ]
    .filter(Boolean)
    .join(' · ');

function birthText({ solarTime, birthday }: RelationMatchListParticipant): string {
  if (!solarTime) return formatCompactDate(birthday);
  const { hour, minute } = solarTime;
  const date = isoDate(solarTime);
  // Compared with undefined because hour 0 and minute 0 are real times: midnight must not lose its
  // time.
  return hour === undefined || minute === undefined ? date : `${date} ${padZero(hour)}:${padZero(minute)}`;
}
