import { Platform } from 'react-native';

/** For pressables that answer at once. Phones do so by themselves; in the browser the press is reported 50 ms late. */
export const pressWithoutDelay = Platform.OS === 'web' ? { delayPressIn: 0 } : {};
