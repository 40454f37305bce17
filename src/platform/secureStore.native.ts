import * as Keychain from 'expo-secure-store';
import type { SecureStore } from './secureStore';

const inService = (service?: string) => (service ? { keychainService: service } : {});

export const secureStore: SecureStore = {
  get: (key, service) => Keychain.getItemAsync(key, inService(service)),
  set: (key, value, service) => Keychain.setItemAsync(key, value, inService(service)),
  remove: (key, service) => Keychain.deleteItemAsync(key, inService(service)),
};
