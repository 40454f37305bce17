/** A number of a date or a clock in two digits. */
export const padZero = (value: number): string => String(value).padStart(2, '0');
