/** Waits until a view has been laid out and each of its pictures has loaded. */
export class Drawing {
  readonly isDone: Promise<void>;
  private readonly missing: Set<number | 'layout'>;
  private finish = () => {};
  private fail = (_error: Error) => {};

  constructor(pictures: number) {
    this.missing = new Set(['layout', ...Array(pictures).keys()]);
    this.isDone = new Promise((resolve, reject) => {
      this.finish = resolve;
      this.fail = reject;
    });
  }

  /** Any number of times, in any order. */
  hasArrived(part: number | 'layout'): void {
    this.missing.delete(part);
    if (this.missing.size === 0) this.finish();
  }

  hasFailed(): void {
    this.fail(new Error('Cannot load basic info capture section'));
  }
}
