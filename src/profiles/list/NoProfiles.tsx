import { Image } from 'expo-image';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/i18n/useTranslation';
import { AI_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import { CAPPED } from './ContainerView';
import type { ProfilePager } from './ProfilePager';

interface NoProfilesProps {
  pager: ProfilePager;
  isAuthenticated: boolean;
}

/** Stands in place of an empty list. */
export function NoProfiles({ pager, isAuthenticated }: NoProfilesProps) {
  const { colors, isDarkMode } = useTheme();
  const { getTranslation: t } = useTranslation();
  const isMissing = useStore(pager.activity, (activity) => activity.missing !== undefined);
  // Who keeps profiles must not read that there are none, only because nobody answered.
  const emptyText = isMissing ? 'global:error.custom' : 'main:empty';
  return (
    <View style={styles.box}>
      <Image source={AI_ICONS.HISTORY_EMPTY} style={[styles.picture, isDarkMode && styles.dimmed]} />
      <Text {...CAPPED} style={[styles.text, { color: colors.TEXT.SECONDARY }]}>
        {t(isAuthenticated ? emptyText : 'main:saveHint')}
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
