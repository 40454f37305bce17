import { useLocalSearchParams, useRouter } from 'expo-router';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { LANGUAGE_OPTIONS } from '@/i18n/i18n';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import NoScrollBarFlatList from '@/ui/paging/NoScrollBarFlatList';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import ScrollableTabBar from '@/ui/paging/ScrollableTabBar';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import ArtworkSection from './ArtworkSection';
import BannerSection from './BannerSection';
import ButtonsSection from './ButtonsSection';
import CarouselSection from './CarouselSection';
import CheckBoxSection from './CheckBoxSection';
import DialogSection from './DialogSection';
import DrawerSection from './DrawerSection';
import FieldsSection from './FieldsSection';
import HeadersSection from './HeadersSection';
import LoadingSection from './LoadingSection';
import MeasuresSection from './MeasuresSection';
import MediaSection from './MediaSection';
import MenuSection from './MenuSection';
import ModalSection from './ModalSection';
import SearchSection from './SearchSection';
import SettingsSection from './SettingsSection';
import SheetSection from './SheetSection';
import TabsSection from './TabsSection';
import ThemeSection from './ThemeSection';
import ToastSection from './ToastSection';
import TypeSection from './TypeSection';

const sections: Record<string, ComponentType> = {
  Theme: ThemeSection,
  Measures: MeasuresSection,
  Type: TypeSection,
  Artwork: ArtworkSection,
  Media: MediaSection,
  Loading: LoadingSection,
  Buttons: ButtonsSection,
  CheckBox: CheckBoxSection,
  Fields: FieldsSection,
  Search: SearchSection,
  Settings: SettingsSection,
  Headers: HeadersSection,
  Tabs: TabsSection,
  Carousel: CarouselSection,
  Banner: BannerSection,
  Modal: ModalSection,
  Dialog: DialogSection,
  Drawer: DrawerSection,
  Sheet: SheetSection,
  Toast: ToastSection,
  Menu: MenuSection,
};

/** The kit's controls in their states, for those who build screens. `/gallery?section=Buttons` opens one section. */
export default function Gallery() {
  const { section = '' } = useLocalSearchParams<{ section?: string }>();
  const router = useRouter();
  const { colors } = useTheme();
  const Section = sections[section];
  const backToIndex = () => {
    if (router.canGoBack()) router.back();
    else router.setParams({ section: undefined });
  };

  return (
    <View style={[styles.page, { backgroundColor: colors.BACKGROUND.ROOT }]}>
      <ScreenHeader title={Section ? section : 'Gallery'} onBack={Section && backToIndex} />
      <LanguageSwitch />
      {Section ? (
        <NoScrollBarScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
          <Section />
        </NoScrollBarScrollView>
      ) : (
        <NoScrollBarFlatList
          data={Object.keys(sections)}
          contentContainerStyle={styles.content}
          renderItem={({ item: name }) => (
            <NativePressable
              accessibilityRole="link"
              onPress={() => router.push(`/gallery?section=${name}`)}
              style={[styles.entry, { borderBottomColor: colors.BORDER.LIGHT }]}
            >
              <Typography variant="b1">{name}</Typography>
            </NativePressable>
          )}
        />
      )}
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
