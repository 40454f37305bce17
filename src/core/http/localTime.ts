import { formatDate } from '@/core/util/Helpers';

/** The device's own date and time to the second, with its distance from UTC: 2024-03-05T09:07:03+08:00. */
export function getLocalTimeIsoWithOffset(): string {
  const now = new Date();
  const offset = -now.getTimezoneOffset();
  const distance = [Math.floor(Math.abs(offset) / 60), Math.abs(offset) % 60]
    .map((part) => String(part).padStart(2, '0'))
    .join(':');
  return `${formatDate(now, 'YYYY-MM-DDTHH:mm:ss')}${offset < 0 ? '-' : '+'}${distance}`;
}

/** An IANA name such as "Asia/Shanghai", where the device knows it. */
export function getResolvedTimeZone(): string | null {
  try {
    return Intl.DateTimeFormat().resolvedOptions().timeZone || null;
  } catch {
    return null;
  }
}
