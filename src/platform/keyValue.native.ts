import AsyncStorage from '@react-native-async-storage/async-storage';
import type { KeyValueStore } from './keyValue';

export const keyValue: KeyValueStore = {
  get: (key) => AsyncStorage.getItem(key),
  set: (key, value) => AsyncStorage.setItem(key, value),
  remove: (key) => AsyncStorage.removeItem(key),
  getMany: async (keys) => Object.fromEntries(await AsyncStorage.multiGet([...keys])),
  removeMany: (keys) => AsyncStorage.multiRemove([...keys]),
  keys: async () => [...(await AsyncStorage.getAllKeys())],
};
