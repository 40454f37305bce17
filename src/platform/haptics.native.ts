import { AndroidHaptics, ImpactFeedbackStyle, impactAsync, performAndroidHapticsAsync } from 'expo-haptics';
import { Platform } from 'react-native';
import type { Haptics } from './haptics';

export const haptics: Haptics = {
  confirm: () =>
    Platform.OS === 'android'
      ? performAndroidHapticsAsync(AndroidHaptics.Confirm)
      : impactAsync(ImpactFeedbackStyle.Light),
};
