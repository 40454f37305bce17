import { requireOptionalNativeModule } from 'expo';
import type { StoreReview } from './storeReview';

async function load() {
  // Without its native half, the package ends the app while it loads.
  if (!requireOptionalNativeModule('ExpoStoreReview')) return null;
  try {
    return await import('expo-store-review');
  } catch {
    return null;
  }
}

export const storeReview: StoreReview = {
  isAvailable: async () => (await load())?.isAvailableAsync() ?? false,
  hasAction: async () => (await load())?.hasAction() ?? false,
  request: async () => (await load())?.requestReview(),
};
