/** The device and the state of the app on it. */
export interface Device {
  /** What the maker of the device says of it. Nothing where that can't be asked. */
  facts(): Partial<DeviceFacts>;
  os(): { name: string; version: string };
  /** "active", "background" or "inactive". */
  appState(): string;
  window(): Metrics;
  screen(): Metrics;
}

export interface DeviceFacts {
  modelName: string | null;
  osVersion: string | null;
  brand: string | null;
  manufacturer: string | null;
  platformApiLevel: number | null;
  /** In bytes. */
  totalMemory: number | null;
}

/** Lengths in layout units. */
export interface Metrics {
  width: number;
  height: number;
  /** Pixels for each layout unit. */
  scale: number;
  /** What the user chose for texts. */
  fontScale: number;
}

const metrics: Metrics = { width: 390, height: 844, scale: 1, fontScale: 1 };

export const device: Device = {
  facts: () => ({}),
  os: () => ({ name: 'node', version: process.version }),
  appState: () => 'active',
  window: () => metrics,
  screen: () => metrics,
};
