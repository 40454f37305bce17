/** One operation at a time: who asks while it runs shares its result or its failure. */
export class SingleFlight<T> {
  private running: Promise<T> | null = null;

  get isRunning(): boolean {
    return this.running !== null;
  }

  run(start: () => Promise<T>): Promise<T> {
    if (this.running) return this.running;
    const flight = start();
    this.running = flight;
    const land = () => {
      if (this.running === flight) this.running = null;
    };
    flight.then(land, land);
    return flight;
  }

  /** The next caller starts afresh. The running operation goes on for those who already wait for it. */
  forget(): void {
    this.running = null;
  }
}

/** The same for each key. */
export class SingleFlights<T> {
  private readonly running = new Map<string, Promise<T>>();

  run(key: string, start: () => Promise<T>): Promise<T> {
    const running = this.running.get(key);
    if (running) return running;
    const flight = start().finally(() => this.running.delete(key));
    this.running.set(key, flight);
    return flight;
  }
}
