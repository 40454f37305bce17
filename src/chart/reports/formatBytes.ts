/**
 * Divides by 1024 until the value is below it or GB is reached, so 2048 GB stays "2048.0 GB".
 */
const UNITS = ['B', 'KB', 'MB', 'GB'];

/** 1536 as "1.5 KB". */
export function formatBytes(bytes: number): string {
  // Negated so that NaN ends here too, along with zero and negative sizes.
  if (!(bytes > 0)) return '0 B';
  let value = bytes;
  let unit = 0;
  while (value >= 1024 && unit < UNITS.length - 1) {
    value /= 1024;
    unit += 1;
  }
  return `${value.toFixed(unit === 0 ? 0 : 1)} ${UNITS[unit]}`;
}
