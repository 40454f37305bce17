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

const ZONE_HOLDS_MS = 60_000;
let zone: { name: string | null; readAt: number } | undefined;

/** An IANA name such as "Asia/Shanghai", where the device knows it. Asking takes long enough to hold up a new screen. */
export function getResolvedTimeZone(): string | null {
  const now = Date.now();
  if (!zone || Math.abs(now - zone.readAt) > ZONE_HOLDS_MS) zone = { name: readTimeZone(), readAt: now };
  return zone.name;
}

function readTimeZone(): string | null {
  try {
    return Intl.DateTimeFormat().resolvedOptions().timeZone || null;
  } catch {
    return null;
  }
}
