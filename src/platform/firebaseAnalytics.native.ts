import type { FirebaseAnalytics } from './firebaseAnalytics';
import { findNativeModule } from './nativeModules';

const NATIVE_HALVES = ['NativeRNFBTurboApp', 'NativeRNFBTurboAnalytics'];

export async function loadFirebaseAnalytics(): Promise<FirebaseAnalytics | null> {
  // Without its native half, the package ends the app while it loads.
  if (!NATIVE_HALVES.every(findNativeModule)) return null;
  let sdk;
  try {
    sdk = await import('@react-native-firebase/analytics');
  } catch {
    return null;
  }
  return sdk.getAnalytics();
}
