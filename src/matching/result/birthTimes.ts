import { isoDate } from '@/bazi/dates/isoDate';
import { padZero } from '@/bazi/dates/padZero';
import type { RelationMatchTime } from '../types';

/** "1990-01-05 08:03:09". A time that lacks a part isn't shown in part. */
export function formatRelationMatchTime(time: RelationMatchTime | undefined, unknownText: string): string {
  if (!time) return unknownText;
  const { hour, minute, second } = time;
  const isKnown = hour !== undefined && minute !== undefined && second !== undefined;
  const clock = isKnown ? [hour, minute, second].map(padZero).join(':') : unknownText;
  return `${isoDate(time)} ${clock}`;
}

/** The same for a text in any form; one without a date stays as it is. */
export function formatLegacyBirthday(text: string, unknownText: string): string {
  const date = /(\d{4})\D+(\d{1,2})\D+(\d{1,2})/.exec(text);
  if (!date) return text;
  const [found, year, month, day] = date;
  const [, hour, minute] = /(\d{1,2})[:：](\d{1,2})/.exec(text.slice(date.index + found.length)) ?? [];
  const clock = hour ? `${padZero(Number(hour))}:${padZero(Number(minute))}` : unknownText;
  return `${isoDate({ year, month, day })} ${clock}`;
}

const NO_PLACES = ['', 'unknown', 'unknown place', '未知', '未知地点'];

export const isPlaceKnown = (place: string | undefined): place is string =>
  !NO_PLACES.includes(place?.trim().toLowerCase() ?? '');
