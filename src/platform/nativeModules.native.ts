import { TurboModuleRegistry } from 'react-native';

export function findNativeModule(name: string): unknown {
  try {
    return TurboModuleRegistry.get(name) ?? null;
  } catch {
    // A module that can't be made is as good as none.
    return null;
  }
}
