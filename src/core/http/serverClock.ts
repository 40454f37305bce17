// The clocks of phones are set by hand, or wrong. Every answer tells the server's time, to the second.
let lead = 0;

export function noteServerTime(date: string | undefined): void {
  const time = Date.parse(date ?? '');
  if (!Number.isNaN(time)) lead = time - Date.now();
}

/** For a time of this device. Milliseconds, at most a moment too few. */
export const serverTimeAt = (time: number): number => time + lead;

export const serverNow = (): number => serverTimeAt(Date.now());
