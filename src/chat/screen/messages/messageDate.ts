import { formatDate } from '@/core/util/Helpers';

const FIRST_MILLISECONDS = 1_000_000_000_000;

/** The day of a message, from milliseconds, seconds or a written date. Without one it is today. */
export function messageDate(createdAt: unknown, now = Date.now()): string {
  const isWritten = typeof createdAt === 'string' && createdAt.trim() !== '';
  const number = typeof createdAt === 'number' || isWritten ? Number(createdAt) : NaN;
  const written = isWritten ? Date.parse(createdAt) : NaN;
  const time = Number.isFinite(number) ? (number > FIRST_MILLISECONDS ? number : number * 1000) : written;
  const isDate = !Number.isNaN(new Date(time).getTime());
  return formatDate(new Date(isDate ? time : now), 'YYYY-MM-DD');
}
