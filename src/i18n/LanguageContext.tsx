import { createContext, useEffect, useLayoutEffect, useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { apiService } from '@/core/http/ApiService';
import { APP_LANGUAGE_STORAGE_KEY } from '@/core/storage/StorageKeys';
import { SerialQueue } from '@/core/util/serialQueue';
import { keyValue } from '@/platform/keyValue';
import { deviceLocales } from '@/platform/locales';
import { setPageLanguage } from '@/platform/pageLanguage';
import { resolveInitialAppLanguage } from './appLanguage';
import { createLookup, type Lookup } from './textLookup';
import { languageCodeMap, LanguageEnum, loadTranslation, mapSupportedLangsToLocale, Namespace } from './i18n';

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

  // Before any effect of the screens, which may send requests.
  useLayoutEffect(() => {
    apiService.setLocaleGetter(() => mapSupportedLangsToLocale[language] ?? 'zh');
    setPageLanguage(languageCodeMap[language] ?? language);
  }, [language]);

  const setLanguage = (next: LanguageEnum) =>
    changes.run(async () => {
      try {
        await keyValue.set(APP_LANGUAGE_STORAGE_KEY, next);
        const texts = await loadTranslation(next);
        // A browser without network can't fetch them. Then the language stays that the user can read.
        if (Namespace.GLOBAL in texts) applyLanguage(next);
      } catch (error) {
        console.error('Error saving language:', error);
      }
    });

  return (
    <LanguageContext value={{ language, setLanguage, getTranslation: createLookup(language) }}>
      {ready ? children : <LoadingLanguages />}
    </LanguageContext>
  );
}

/** Of two quick choices the later one holds, however long the texts of the first take. */
const changes = new SerialQueue();

/** No text can be looked up yet. */
const LoadingLanguages = () => (
  <View style={styles.center}>
    <Text style={styles.text}>Loading languages...</Text>
  </View>
);

const styles = StyleSheet.create({
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { color: '#666666' },
});
