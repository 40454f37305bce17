/** The local date and time of `value`, with YYYY, MM, DD, HH, mm and ss each filled in once. */
export function formatDate(value: Date | string | number, pattern = 'YYYY-MM-DD HH:mm:ss'): string {
  const date = new Date(value);
  const twoDigits = (part: number) => String(part).padStart(2, '0');
  return pattern
    .replace('YYYY', String(date.getFullYear()))
    .replace('MM', twoDigits(date.getMonth() + 1))
    .replace('DD', twoDigits(date.getDate()))
    .replace('HH', twoDigits(date.getHours()))
    .replace('mm', twoDigits(date.getMinutes()))
    .replace('ss', twoDigits(date.getSeconds()));
}

/** Calls `fn` with the last arguments once `ms` have passed without a further call. */
export function debounce<A extends unknown[]>(fn: (...args: A) => void, ms: number): (...args: A) => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (...args) => {
    clearTimeout(timer);
    timer = setTimeout(() => fn(...args), ms);
  };
}

/** Calls `fn` at once, and drops further calls for `ms`. */
export function throttle<A extends unknown[]>(fn: (...args: A) => void, ms: number): (...args: A) => void {
  let last = 0;
  return (...args) => {
    const now = Date.now();
    // Either way: a clock that was set back must not lock a button.
    if (Math.abs(now - last) < ms) return;
    last = now;
    fn(...args);
  };
}

/** For what a second tap must not open twice. */
export const preventRepeatedPress = <A extends unknown[]>(fn: (...args: A) => void, ms = 600) =>
  throttle(fn, ms);

const Helpers = { formatDate, debounce, throttle, preventRepeatedPress };
export default Helpers;
