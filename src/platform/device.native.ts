import { AppState, Dimensions, Platform } from 'react-native';
import type { Device } from './device';

export const device: Device = {
  facts: () => {
    try {
      // eslint-disable-next-line @typescript-eslint/no-require-imports -- An app binary without the module still runs.
      return require('expo-device') as typeof import('expo-device');
    } catch {
      return {};
    }
  },
  os: () => ({ name: Platform.OS, version: String(Platform.Version) }),
  appState: () => AppState.currentState,
  window: () => Dimensions.get('window'),
  screen: () => Dimensions.get('screen'),
};
