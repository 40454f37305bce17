import { useWindowDimensions } from 'react-native';

/** Of the fields that stand one below the other in the forms. They grow with the system's text size. */
export function useFieldHeight(): number {
  const { fontScale } = useWindowDimensions();
  return Math.max(50, Math.ceil(22 * fontScale) + 24);
}
