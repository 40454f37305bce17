import { Platform } from 'react-native';

/** For a view that is in the tree but not on stage: neither keyboard nor screen reader finds what it holds. */
export const outOfReach = (isOut: boolean) => ({
  'aria-hidden': isOut,
  ...(Platform.OS === 'web' && { inert: isOut }),
});
