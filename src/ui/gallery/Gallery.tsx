/// <reference types="expo/types/metro-require" />
import { useLocalSearchParams, useRouter } from 'expo-router';
import { lazy, Suspense, type ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { LANGUAGE_OPTIONS } from '@/i18n/i18n';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import ScrollableTabBar from '@/ui/paging/ScrollableTabBar';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

/** Each `<Name>Section.tsx` beside this file is a section: its one component, loaded when it is opened. */
const files = require.context('.', false, /Section\.tsx$/);
const sections: Record<string, ComponentType> = Object.fromEntries(
  files.keys().map((file) => [
    file.replace(/^\.\/|Section\.tsx$/g, ''),
    lazy(async () => {
      const exported = files<Record<string, ComponentType>>(file);
      return { default: exported.default ?? Object.values(exported)[0] ?? Nothing };
    }),
  ]),
);
const Nothing = () => null;

/** The kit's controls in their states, for those who build screens. `/gallery?section=Buttons` opens one section. */
export default function Gallery() {
  const { section = '' } = useLocalSearchParams<{ section?: string }>();
  const router = useRouter();
  const { colors } = useTheme();
  const Section = sections[section];

  return (
    <View style={[styles.page, { backgroundColor: colors.BACKGROUND.ROOT }]}>
      <ScreenHeader
        title={Section ? section : 'Gallery'}
        onBack={Section ? () => router.navigate('/gallery') : undefined}
      />
      <LanguageSwitch />
      <NoScrollBarScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
        {Section ? (
          <Suspense>
            <Section />
          </Suspense>
        ) : (
          Object.keys(sections).map((name) => (
            <NativePressable
              key={name}
              accessibilityRole="link"
              onPress={() => router.navigate(`/gallery?section=${name}`)}
              style={[styles.entry, { borderBottomColor: colors.BORDER.LIGHT }]}
            >
              <Typography variant="b1">{name}</Typography>
            </NativePressable>
          ))
        )}
      </NoScrollBarScrollView>
    </View>
  );
}

function LanguageSwitch() {
  const { language, setLanguage } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={{ borderBottomWidth: 1, borderBottomColor: colors.BORDER.LIGHT }}>
      <ScrollableTabBar
        items={LANGUAGE_OPTIONS.map(({ value, label }) => ({
          key: value,
          content: (
            <Typography
              variant="b2"
              language={value}
              style={{ color: value === language ? colors.TEXT.QUATERNARY : colors.TEXT.SECONDARY }}
            >
              {label}
            </Typography>
          ),
        }))}
        selectedItem={language}
        onItemSelect={(value) => void setLanguage(value)}
        contentContainerStyle={styles.languages}
        tabStyle={styles.language}
        activeTabStyle={{ backgroundColor: colors.BACKGROUND.OCTONARY }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  languages: { paddingHorizontal: 12, paddingVertical: 8, gap: 4 },
  language: { paddingHorizontal: 12, paddingVertical: 6, borderRadius: 16 },
  content: { padding: 16 },
  entry: { paddingVertical: 14, borderBottomWidth: 1 },
});
