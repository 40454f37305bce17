// The clocks of phones are set by hand, or wrong. Every answer tells the server's time, to the second.
let lead = 0;

export function noteServerTime(date: string | undefined): void {
  const time = Date.parse(date ?? '');
  if (!Number.isNaN(time)) lead = time - Date.now();
}

/** Milliseconds, at most a moment too few. */
export const serverNow = (): number => Date.now() + lead;
