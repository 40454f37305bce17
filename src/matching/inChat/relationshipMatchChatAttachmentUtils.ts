import { isoDate } from '@/bazi/dates/isoDate';

/** The first date in a text of any form, as 1990-03-07; else the text, else the year. */
export function formatRelationshipMatchBirthday(birthday?: string, birthYear?: number): string {
  const text = birthday?.trim() ?? '';
  const [, year, month, day] = /(\d{4})\D+(\d{1,2})\D+(\d{1,2})/.exec(text) ?? [];
  if (year) return isoDate({ year, month, day });
  return text || (Number.isFinite(birthYear) ? String(birthYear) : '');
}

interface Gendered {
  gender?: number;
  genderLabel?: string;
}

/** 1 is a man whatever the label says; only then does a label count before the other number. */
export function getRelationshipMatchGenderKey({ gender, genderLabel }: Gendered): '男' | '女' | undefined {
  const label = genderLabel?.trim().toLowerCase() ?? '';
  if (gender === 1 || ['男', 'male'].includes(label)) return '男';
  return gender === 0 || ['女', 'female'].includes(label) ? '女' : undefined;
}
