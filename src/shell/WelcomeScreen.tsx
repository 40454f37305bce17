import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { apiService } from '@/core/http/ApiService';
import { useTranslation } from '@/i18n/useTranslation';
import BrandLogo from '@/ui/media/BrandLogo';
import { useTheme } from '@/ui/theme/ThemeContext';
import { TypographyStyles } from '@/ui/theme/Fonts';

const LOOK_AGAIN_MS = 2000;

/** Greets, and says so while the back end can't be reached. */
export function WelcomeScreen() {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const backend = useBackendState();
  const message = {
    unknown: 'global:loading',
    answering: 'global:splash.title1',
    silent: 'global:error.custom',
  }[backend];

  return (
    <View style={[styles.screen, { backgroundColor: colors.BACKGROUND.ROOT }]}>
      <BrandLogo />
      <Text role="heading" style={[TypographyStyles.h3, { color: colors.TEXT.PRIMARY }]}>
        {getTranslation('global:loginPage.title')}
      </Text>
      <Text role="status" style={[styles.message, { color: colors.TEXT.SECONDARY }]}>
        {getTranslation(message)}
      </Text>
    </View>
  );
}

function useBackendState() {
  const [state, setState] = useState<'unknown' | 'answering' | 'silent'>('unknown');
  useEffect(() => {
    let next: ReturnType<typeof setTimeout>;
    let left = false;
    const look = async () => {
      const answers = await apiService
        .getHttpClient()
        .get('/health', {}, { retry: 0, timeout: 5000 })
        .then(
          () => true,
          () => false,
        );
      if (left) return;
      setState(answers ? 'answering' : 'silent');
      next = setTimeout(look, LOOK_AGAIN_MS);
    };
    void look();
    return () => {
      left = true;
      clearTimeout(next);
    };
  }, []);
  return state;
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32 },
  message: { textAlign: 'center' },
});
