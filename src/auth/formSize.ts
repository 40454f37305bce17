import { useWindowDimensions } from 'react-native';

/** The measures that all forms of this room share. */

/** How wide a form gets in a wide window, and what it leaves free at each side. */
export const FORM_WIDTH = 480;
export const FORM_PADDING = 24;

/** Small phones and large system texts leave no room for two things side by side. */
export function useIsNarrowForm(): boolean {
  const { width, fontScale } = useWindowDimensions();
  return (Math.min(width, FORM_WIDTH) - 2 * FORM_PADDING) / fontScale < 280;
}
