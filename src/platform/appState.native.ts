import { AppState } from 'react-native';
import type { AppStateEvents } from './appState';

export const appStateEvents: AppStateEvents = {
  listen(onChange) {
    const subscription = AppState.addEventListener('change', onChange);
    return () => subscription.remove();
  },
};
