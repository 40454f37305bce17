import { requireOptionalNativeModule } from 'expo';
import type { TrackingPermission } from './trackingPermission';

// Without its native half, the package ends the app while it loads.
const canAsk = () => requireOptionalNativeModule('ExpoTrackingTransparency') !== null;

export const trackingPermission: TrackingPermission = {
  canAsk,
  ask: async () => {
    if (!canAsk()) return;
    let permissions;
    try {
      permissions = await import('expo-tracking-transparency');
    } catch {
      return;
    }
    await permissions.requestTrackingPermissionsAsync();
  },
};
