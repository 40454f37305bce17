import { getRandomValues } from 'expo-crypto';

// The phones' script engine has no source of its own.
export const secureRandomNumbers = (count: number): Uint32Array => getRandomValues(new Uint32Array(count));
