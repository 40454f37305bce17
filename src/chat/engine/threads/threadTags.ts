// Tags tell what a topic thread is about. They are how other devices, too, find the thread of a topic again.
import { padZero } from '@/bazi/dates/padZero';
import type { CalendarDay } from '../types';

/** YYYY-MM-DD; empty for a date that isn't whole. */
export function getDailyGuidanceDateKey(date?: Partial<CalendarDay> | null): string {
  const { year, month, day } = date ?? {};
  if (!year || !month || !day) return '';
  return [String(year).padStart(4, '0'), padZero(month), padZero(day)].join('-');
}

export function buildDailyGuidanceThreadTag(profileId: string, date?: Partial<CalendarDay> | null): string {
  const tag = buildLegacyDailyGuidanceThreadTag(profileId);
  const day = getDailyGuidanceDateKey(date);
  return tag && day ? `${tag}_${day}` : tag;
}

/** Older versions of the app know no dates. */
export const buildLegacyDailyGuidanceThreadTag = (profileId: string): string =>
  profileId.trim() && `daily_guidance_${profileId.trim()}`;

export const buildRelationshipMatchThreadTag = (assetId: string): string =>
  `relation_match_${assetId.trim()}`;
