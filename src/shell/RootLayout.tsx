import { Slot } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { LanguageProvider } from '@/i18n/LanguageContext';
import { AppModalProvider } from '@/ui/overlay/AppModalProvider';
import { OverlayHost } from '@/ui/overlay/OverlayHost';
import { loadSerifFonts } from '@/ui/theme/loadSerifFonts';
import { ThemeProvider } from '@/ui/theme/ThemeContext';

export function RootLayout() {
  useEffect(() => void loadSerifFonts(), []);
  return (
    <GestureHandlerRootView style={styles.root}>
      <LanguageProvider>
        <SafeAreaProvider>
          <ThemeProvider>
            <OverlayHost>
              <KeyboardProvider>
                <AppModalProvider>
                  <Slot />
                </AppModalProvider>
              </KeyboardProvider>
            </OverlayHost>
          </ThemeProvider>
        </SafeAreaProvider>
      </LanguageProvider>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
