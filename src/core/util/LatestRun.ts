/** Tells the newest run of some work from those that it has overtaken, whose results come too late. */
export class LatestRun {
  private newest = 0;

  /** Begins a run. The answer tells, after every wait, whether the run still counts. */
  begin(): () => boolean {
    const run = ++this.newest;
    return () => run === this.newest;
  }

  /** Whatever is still under way comes too late. */
  end(): void {
    this.newest++;
  }
}
