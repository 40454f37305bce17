import { Platform } from 'react-native';

/** How long a finger must rest before the press begins. Browsers, which call it otherwise, would wait 50 ms unasked. */
export const pressDelay = (ms = 0) =>
  Platform.OS === 'web' ? { delayPressIn: ms } : { unstable_pressDelay: ms };
