/** Runs asynchronous tasks one at a time, in the order of the calls. A task that fails holds up none of the later ones. */
export class SerialQueue {
  private tail: Promise<unknown> = Promise.resolve();

  /** Answers what the task answers, and fails as it fails. */
  run<T>(task: () => Promise<T>): Promise<T> {
    const turn = this.tail.then(task);
    this.tail = turn.catch(() => undefined);
    return turn;
  }
}
