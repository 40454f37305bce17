// Browsers go back by themselves, and a mouse may press a row anywhere.
export const BACK_SWIPE_WIDTH = 0;
export const BackSwipeArea = () => null;
