import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** The height of the tabs that float over the bottom of the home screens. */
export const FLOATING_TAB_BAR_HEIGHT = 54;
export const FLOATING_TAB_BAR_TOP_PADDING = 4;
const FREE_SPACE_ABOVE = 12;

/** The bar reaches a little into the bottom safe area, but never touches the edge of the screen. */
export const getFloatingTabBarBottomPadding = (bottomInset: number): number => Math.max(bottomInset - 10, 6);

/** What scrolling content keeps free at its end, so that the last of it can be scrolled above the bar. */
export const getFloatingTabBarContentInset = (bottomInset: number): number =>
  FLOATING_TAB_BAR_HEIGHT +
  FLOATING_TAB_BAR_TOP_PADDING +
  getFloatingTabBarBottomPadding(bottomInset) +
  FREE_SPACE_ABOVE;

export const useFloatingTabBarContentInset = (): number =>
  getFloatingTabBarContentInset(useSafeAreaInsets().bottom);
