/** The device's own date and time to the second, with its distance from UTC: 2024-03-05T09:07:03+08:00. */
export function getLocalTimeIsoWithOffset(): string {
  const now = new Date();
  const date = [now.getFullYear(), now.getMonth() + 1, now.getDate()].map(twoDigits).join('-');
  const time = [now.getHours(), now.getMinutes(), now.getSeconds()].map(twoDigits).join(':');
  const offset = -now.getTimezoneOffset();
  const distance = [Math.floor(Math.abs(offset) / 60), Math.abs(offset) % 60].map(twoDigits).join(':');
  return `${date}T${time}${offset < 0 ? '-' : '+'}${distance}`;
}

const twoDigits = (part: number) => String(part).padStart(2, '0');

/** An IANA name such as "Asia/Shanghai", where the device knows it. */
export function getResolvedTimeZone(): string | null {
  try {
    return Intl.DateTimeFormat().resolvedOptions().timeZone || null;
  } catch {
    return null;
  }
}
