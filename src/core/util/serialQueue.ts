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

/** The same for each key. */
export class SerialQueues {
  private readonly queues = new Map<string, SerialQueue>();

  run<T>(key: string, task: () => Promise<T>): Promise<T> {
    const queue = this.queues.get(key) ?? new SerialQueue();
    this.queues.set(key, queue);
    return queue.run(task);
  }
}
