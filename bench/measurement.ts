/** A thing to measure against a yardstick that runs in the same process: only their ratio means something. */
export interface Measurement {
  name: string;
  /** Does the work once. With `unit: 'bytes'` it answers a size instead, and is called once only. */
  run: () => unknown;
  yardstick: () => unknown;
  /** The ratio that the project has promised itself to stay below. */
  limit?: number;
  unit?: 'time' | 'bytes';
}
