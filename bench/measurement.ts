/** A thing to measure against a yardstick that runs in the same process: only their ratio means something. */
export interface Measurement {
  name: string;
  /**
   * Does the work once. With `unit: 'bytes'` it answers a size instead, and is called once only; with
   * `unit: 'milliseconds'` it has taken the time itself, of the part that counts.
   */
  run: () => unknown;
  yardstick: () => unknown;
  /** The ratio that the project has promised itself to stay below. */
  limit?: number;
  unit?: 'time' | 'bytes' | 'milliseconds';
}

/** What a file of measurements exports. */
export interface MeasurementFile {
  measurements: Measurement[];
  /** Puts away what the measurements share. */
  end?: () => Promise<unknown>;
}
