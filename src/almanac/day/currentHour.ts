import { useEffect, useState } from 'react';
import type { AlmanacHour } from '../engine';

const LOOK_AGAIN_MS = 60_000;

/** The hour on the device's clock, 0 to 23. */
export function useCurrentHour(): number {
  const [hour, setHour] = useState(readHour);
  useEffect(() => {
    const timer = setInterval(() => setHour(readHour()), LOOK_AGAIN_MS);
    return () => clearInterval(timer);
  }, []);
  return hour;
}

const readHour = () => new Date().getHours();

/** Whether the double hour that begins at `startHour` contains the hour. The first one begins at 23. */
export const isCurrentDoubleHour = (startHour: number, hour: number): boolean =>
  hour === startHour || hour === (startHour + 1) % 24;

/** Cells that stay in view before the current one. */
const ROOM_BEFORE = 2.5;

/** How far a strip of the double hours is scrolled to show the current one. */
export function currentHourOffset(
  hours: readonly AlmanacHour[],
  hour: number,
  cellWidth: number,
): number | undefined {
  const index = hours.findIndex(({ startHour }) => isCurrentDoubleHour(startHour, hour));
  return index < 0 ? undefined : Math.max(0, cellWidth * (index - ROOM_BEFORE));
}
