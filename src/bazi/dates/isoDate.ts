import { padZero } from './padZero';

type Part = number | string | null | undefined;

/** "1990-01-05", from numbers or from digits that were found in a text. */
export const isoDate = ({ year, month, day }: { year?: Part; month?: Part; day?: Part }): string =>
  `${year}-${padZero(Number(month ?? 0))}-${padZero(Number(day ?? 0))}`;
