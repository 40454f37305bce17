import { getLocales } from 'expo-localization';

export const deviceLocales = (): string[] => getLocales().map(({ languageTag }) => languageTag);
