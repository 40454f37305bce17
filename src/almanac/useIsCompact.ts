import { useWindowDimensions } from 'react-native';

/** Whether a page had better move together: the window is low, and texts aren't much enlarged. */
export function useIsCompact(): boolean {
  const { height, fontScale } = useWindowDimensions();
  return height < 900 && fontScale < 1.25;
}
