import type { AlmanacDate, AlmanacMonthCell } from '../engine';

const MOST_MONTHS = 8;

/** The months that were looked at lately, so that turning back to one computes nothing. The oldest one goes first. */
export class MonthCells {
  private readonly months = new Map<string, AlmanacMonthCell[]>();

  constructor(private readonly compute: (year: number, month: number) => AlmanacMonthCell[]) {}

  of({ year, month }: AlmanacDate): AlmanacMonthCell[] {
    const key = `${year}-${month}`;
    let cells = this.months.get(key);
    if (!cells) {
      cells = this.compute(year, month);
      this.months.set(key, cells);
      const [oldest] = this.months.keys();
      if (oldest !== undefined && this.months.size > MOST_MONTHS) this.months.delete(oldest);
    }
    return cells;
  }
}
