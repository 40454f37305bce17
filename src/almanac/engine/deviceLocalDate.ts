// Today on this device. The home screen asks at every start, so nothing but the date module may load with this.
import { getTodayAlmanacDate } from './date';
import type { AlmanacDate } from './types';

export const getDeviceLocalDate = (instant: Date = new Date()): AlmanacDate => getTodayAlmanacDate(instant);

/** Milliseconds until one second after the next local midnight, when the date has surely changed. */
export function getNextDeviceDateChangeDelay(instant: Date = new Date()): number {
  const midnight = new Date(instant.getFullYear(), instant.getMonth(), instant.getDate() + 1);
  return Math.max(midnight.getTime() - instant.getTime() + 1000, 1000);
}
