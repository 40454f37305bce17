import {
  createContext,
  useCallback,
  useEffect,
  useMemo,
  useState,
  type ReactNode,
} from 'react';
import { Text, View } from 'react-native';
import { APP_LANGUAGE_STORAGE_KEY } from '@/core/storage/StorageKeys';
import { keyValue } from '@/platform/keyValue';
import { deviceLocales } from '@/platform/locales';
import { resolveInitialAppLanguage } from './appLanguage';
import { createLookup, type Lookup } from './textLookup';
import { LanguageEnum, loadTranslation } from './i18n';

export interface LanguageContextValue {
  language: LanguageEnum;
  /** Stores, switches and applies another language; nothing restarts. */
  setLanguage(language: LanguageEnum): Promise<void>;
  /** The text of a key in this language, else in English, else the key itself. A new function for each language. */
  getTranslation: Lookup;
}

export const LanguageContext = createContext<LanguageContextValue>({
  language: LanguageEnum.EN,
  setLanguage: async () => {},
  getTranslation: () => '',
});
export default LanguageContext;

/** Holds the language of the whole app, and shows the app only once it is known. */
export function LanguageProvider({ children }: { children: ReactNode }) {
  const [language, applyLanguage] = useState<LanguageEnum>(LanguageEnum.EN);
  const [ready, setReady] = useState(false);

  useEffect(() => {
    const start = async () => {
      const stored = await keyValue.get(APP_LANGUAGE_STORAGE_KEY);
      const initial = resolveInitialAppLanguage(stored, deviceLocales()[0] || 'en');
      await loadTranslation(initial);
      applyLanguage(initial);
    };
    start()
      .catch((error: unknown) => console.error('Error loading language:', error))
      .finally(() => setReady(true));
  }, []);

  const setLanguage = useCallback(async (next: LanguageEnum) => {
    try {
      await keyValue.set(APP_LANGUAGE_STORAGE_KEY, next);
      await loadTranslation(next);
      applyLanguage(next);
    } catch (error) {
      console.error('Error saving language:', error);
    }
  }, []);

  const value = useMemo(
    () => ({ language, setLanguage, getTranslation: createLookup(language) }),
    [language, setLanguage],
  );
  return (
    <LanguageContext.Provider value={value}>
      {ready ? (
        children
      ) : (
        <View>
          <Text>Loading languages...</Text>
        </View>
      )}
    </LanguageContext.Provider>
  );
}
