import { findNativeModule } from './nativeModules';
import type { SingularSdk } from './singularSdk';

export const isSingularNativeModuleAvailable = (): boolean => findNativeModule('SingularBridge') !== null;

export async function loadSingularSdk(): Promise<SingularSdk | null> {
  // Without its native half, the package ends the app while it loads.
  if (!isSingularNativeModuleAvailable()) return null;
  try {
    return await import('singular-react-native');
  } catch {
    return null;
  }
}
