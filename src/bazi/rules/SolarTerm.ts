import { cyclic, mod } from './basics';
import { Datetime } from './Datetime';
import { SOLAR_TERM_TIMESTAMPS } from './solarTermTable';

const NAMES = [
  ...(['小寒', '立春', '惊蛰', '清明', '立夏', '芒种'] as const),
  ...(['小暑', '立秋', '白露', '寒露', '立冬', '大雪'] as const),
] as const;

type SolarTermName = (typeof NAMES)[number];

const YEARS = { minYear: 0, maxYear: SOLAR_TERM_TIMESTAMPS.length - 1 } as const;
const INSTANTS = {
  minTimestamp: SOLAR_TERM_TIMESTAMPS.at(YEARS.minYear, 0),
  maxTimestamp: SOLAR_TERM_TIMESTAMPS.at(YEARS.maxYear, NAMES.length - 1),
} as const;

interface SolarTermOptions {
  /** Southern-hemisphere chart: the same instants, named half a year on. */
  south?: boolean;
}

/** One of the twelve solar terms that open a month, in a given year. */
export class SolarTerm {
  static readonly NAMES = NAMES;
  static readonly INDEX = Object.fromEntries(NAMES.map((name, index) => [name, index])) as Record<
    SolarTermName,
    number
  >;

  readonly south: boolean;
  /** The term's instant in UTC milliseconds. */
  readonly timestamp: number;

  constructor(
    readonly year: number,
    readonly index: number,
    { south = false }: SolarTermOptions = {},
  ) {
    if (!(year >= YEARS.minYear && year <= YEARS.maxYear && index >= 0 && index < NAMES.length))
      throw outOfRange();
    this.south = south;
    this.timestamp = SOLAR_TERM_TIMESTAMPS.at(year, index);
  }

  static getSupportedYearRange(): { minYear: number; maxYear: number } {
    return YEARS;
  }

  static getSupportedTimestampRange(): { minTimestamp: number; maxTimestamp: number } {
    return INSTANTS;
  }

  /** Index of the term that opens the year: 立春, or 立秋 in the south. */
  static openingIndex(south: boolean): number {
    return south ? SolarTerm.INDEX['立秋'] : SolarTerm.INDEX['立春'];
  }

  /** The last term at or before an instant. */
  static fromTimestamp(timestamp: number, options: SolarTermOptions = {}): SolarTerm {
    if (!(timestamp >= INSTANTS.minTimestamp && timestamp <= INSTANTS.maxTimestamp)) throw outOfRange();
    // Every calendar month holds exactly one of the terms, so it is this month's or the one before.
    const { year, month } = Datetime.fromTimestamp(timestamp, 0);
    const term = new SolarTerm(year, month - 1, options);
    return term.timestamp <= timestamp ? term : term.next(-1);
  }

  getName(): SolarTermName {
    return cyclic(NAMES, this.south ? this.index + 6 : this.index);
  }

  next(steps = 1): SolarTerm {
    const position = this.year * NAMES.length + this.index + steps;
    return new SolarTerm(Math.floor(position / NAMES.length), mod(position, NAMES.length), {
      south: this.south,
    });
  }
}

function outOfRange(): RangeError {
  return new RangeError('Solar term is out of supported range');
}
