import { Stack, useIsFocused, useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { AppImage } from '@/ui/media/AppImage';
import { useBackPress } from '@/ui/overlay/useBackPress';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { ME_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

/** The goodbye to a deleted account. The way back leads home too: below lie the settings of an account that has gone. */
export default function DeleteAccountSuccessScreen() {
  const { getTranslation: t } = useTranslation();
  const { colors, isDarkMode } = useTheme();
  const router = useRouter();
  const returnHome = () => router.replace('/');
  useBackPress(useIsFocused(), returnHome);
  return (
    <View style={[styles.screen, { backgroundColor: colors.BACKGROUND.ROOT }]}>
      <Stack.Screen options={{ gestureEnabled: false }} />
      <SafeAreaView style={styles.screen}>
        <NoScrollBarScrollView contentContainerStyle={styles.column}>
          <AppImage
            aria-hidden
            source={isDarkMode ? ME_ICONS.DARK_TIP : ME_ICONS.TIP}
            contentFit="contain"
            style={styles.picture}
          />
          <Typography
            variant="h5"
            accessibilityRole="header"
            style={[styles.text, { color: colors.TEXT.PRIMARY }]}
          >
            {t('me:other.deleteAccountSuccess.messageTitle')}
          </Typography>
          <Typography variant="b2" style={[styles.text, { color: colors.TEXT.SECONDARY }]}>
            {t('me:other.deleteAccountSuccess.message')}
          </Typography>
          <Button onPress={returnHome} style={styles.button}>
            {t('me:other.deleteAccountSuccess.returnHome')}
          </Button>
        </NoScrollBarScrollView>
      </SafeAreaView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 500,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    gap: 12,
  },
  picture: { width: 138, height: 138, marginBottom: 8 },
  text: { textAlign: 'center' },
  button: { width: '100%', marginTop: 20 },
});
