import { Image } from 'expo-image';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { AI_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import { CAPPED } from './ContainerView';

/** Stands in place of an empty list. */
export function NoProfiles({ isAuthenticated }: { isAuthenticated: boolean }) {
  const { colors, isDarkMode } = useTheme();
  const { getTranslation: t } = useTranslation();
  return (
    <View style={styles.box}>
      <Image source={AI_ICONS.HISTORY_EMPTY} style={[styles.picture, isDarkMode && styles.dimmed]} />
      <Text {...CAPPED} style={[styles.text, { color: colors.TEXT.SECONDARY }]}>
        {t(isAuthenticated ? 'main:empty' : 'main:saveHint')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  picture: { width: 138, height: 138 },
  dimmed: { opacity: 0.5 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
