import { useWindowDimensions } from 'react-native';

/** On a large window the lines of a report would be too long to read. */
export const PAGE_MAX_WIDTH = 760;

/** How wide the page of a chart is. Its tables share this width among their columns. */
export const usePageWidth = (): number => Math.min(useWindowDimensions().width, PAGE_MAX_WIDTH);

/** From here on there is room for two things side by side. */
export const useIsWide = (): boolean => usePageWidth() >= 700;
