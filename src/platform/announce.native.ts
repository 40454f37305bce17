import { AccessibilityInfo } from 'react-native';

/** After what is being said already: a button that changes under the finger would cut it short. */
export const announce = (text: string): void =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
