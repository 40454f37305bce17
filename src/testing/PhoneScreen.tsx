import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { LanguageContext } from '@/i18n/LanguageContext';
import type { LanguageEnum } from '@/i18n/languages';
import type { Lookup } from '@/i18n/textLookup';
import { ThemeProvider } from '@/ui/theme/ThemeContext';

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 47, bottom: 34, left: 0, right: 0 },
};

interface PhoneScreenProps {
  children?: ReactNode;
  /** Without it each text reads as its key. */
  getTranslation?: Lookup;
  language?: LanguageEnum;
}

/** For component tests: what the app lays around all its screens, on a phone. */
export const PhoneScreen = ({
  children,
  getTranslation = (key) => key,
  language = 'en',
}: PhoneScreenProps) => (
  <LanguageContext value={{ language, setLanguage: async () => {}, getTranslation }}>
    <SafeAreaProvider initialMetrics={metrics}>
      <ThemeProvider>{children}</ThemeProvider>
    </SafeAreaProvider>
  </LanguageContext>
);
