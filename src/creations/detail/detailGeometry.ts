/** Points a second. */
const FLING = 1200;

/** Whether a swipe that ends here and so fast sends the sheet away. */
export function closesAt(distance: number, velocity: number, sheetHeight: number): boolean {
  'worklet';
  return distance > Math.min(sheetHeight * 0.25, 240) || velocity > FLING;
}

/** Pushed across the whole width, from either side, the sheet would sink by its whole height. */
export function pushedAside(start: number, across: number, width: number, height: number): number {
  'worklet';
  const offset = start + (Math.abs(across) * height) / Math.max(1, width);
  return Math.min(Math.round(height), Math.max(0, offset));
}
