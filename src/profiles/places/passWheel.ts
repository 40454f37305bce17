/** Props for a layer over the screen that is there for taps only. Phones have no wheel. */
export const passWheel = {};
