import { BackHandler } from 'react-native';
import type { BackButton } from './backButton';
import { createBackListeners } from './backListeners';

const listeners = createBackListeners();

export const backButton: BackButton = {
  press: listeners.press,
  leavesApp: true,
  listen(onBack) {
    const forget = listeners.listen(onBack);
    // Each listener has its own place in the system's order, among those of the navigators.
    const subscription = BackHandler.addEventListener('hardwareBackPress', onBack);
    return () => {
      subscription.remove();
      forget();
    };
  },
};
