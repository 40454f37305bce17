import { padZero } from '@/bazi/dates/padZero';
import type { Lookup } from '@/i18n/textLookup';
import { requiresRoleSelection } from '../matchForm';
import { genderText } from '../participantTexts';
import type { RelationMatchListParticipant, RelationMatchType } from '../types';

/** As 2026-05-07: the date that is written in the text, whatever its time zone. A text without a date stays. */
export function formatCompactDate(text: string | undefined): string {
  const date = text?.trim() ?? '';
  const [, year, month, day] = /^(\d{4})\D+(\d{1,2})\D+(\d{1,2})/.exec(date) ?? [];
  if (year) return `${year}-${padZero(Number(month))}-${padZero(Number(day))}`;
  const time = new Date(date);
  if (Number.isNaN(time.getTime())) return date;
  return [
    String(time.getFullYear()).padStart(4, '0'),
    padZero(time.getMonth() + 1),
    padZero(time.getDate()),
  ].join('-');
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
  const { year, month, day, hour, minute } = solarTime;
  const date = `${year}-${padZero(month)}-${padZero(day)}`;
  return hour === undefined || minute === undefined ? date : `${date} ${padZero(hour)}:${padZero(minute)}`;
}
