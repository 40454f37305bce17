import { memo, useEffect, useRef, useState } from 'react';
import { Pressable, SectionList, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { LanguageEnum } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import ContainedLoader from '@/ui/loading/ContainedLoader';
import AppModal from '@/ui/overlay/AppModal';
import ModalHeader from '@/ui/overlay/ModalHeader';
import { COLUMN_WIDTH, RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { getPhoneCountrySections, type PhoneCountry, type PhoneCountrySection } from './phoneCountries';

interface CountryPickerProps {
  visible: boolean;
  /** The chosen country. The list opens at its row. */
  countryCode: string;
  onClose: () => void;
  onSelect: (countryCode: string) => void;
}

/** The countries that codes can be sent to, over the whole screen. */
export default function CountryPicker({ visible, countryCode, onClose, onSelect }: CountryPickerProps) {
  const { colors } = useTheme();
  const { getTranslation, language } = useTranslation();
  const { top, bottom } = useSafeAreaInsets();
  const sections = useCountrySections(language, visible);
  const list = useRef<SectionList<PhoneCountry, PhoneCountrySection>>(null);
  const chosen = placeOf(countryCode, sections);
  const scrollToChosen = () => {
    if (chosen) list.current?.scrollToLocation({ ...chosen, viewPosition: 0.4, animated: false });
  };

  return (
    <AppModal
      visible={visible}
      variant="fullscreen"
      animationType="slide"
      backdropVisible={false}
      onRequestClose={onClose}
      contentStyle={{ backgroundColor: colors.BACKGROUND.SECONDARY, paddingTop: top, paddingBottom: bottom }}
    >
      <ModalHeader
        title={getTranslation('me:login.countryPickerTitle')}
        onClose={onClose}
        style={styles.column}
      />
      <SectionList
        ref={list}
        sections={sections}
        keyExtractor={({ cca2 }) => cca2}
        renderSectionHeader={({ section: { title } }) => (
          <Typography accessibilityRole="header" variant="b3" color="TERTIARY" style={styles.title}>
            {title}
          </Typography>
        )}
        renderItem={({ item, index, section }) => (
          <CountryRow
            country={item}
            isFirst={index === 0}
            isLast={index === section.data.length - 1}
            isChosen={item.cca2 === countryCode}
            onSelect={onSelect}
            onChosenLayout={scrollToChosen}
          />
        )}
        stickySectionHeadersEnabled={false}
        // The whole list stays drawn: then a long throw never reaches blank rows.
        windowSize={41}
        initialNumToRender={20 + (chosen?.rowsBefore ?? 0)}
        // The list may hear of its own height, and of its rows' places, only after the row itself.
        onLayout={scrollToChosen}
        onScrollToIndexFailed={() => requestAnimationFrame(scrollToChosen)}
        maxToRenderPerBatch={80}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        contentContainerStyle={[styles.column, styles.list]}
      />
      <ContainedLoader isLoading={sections.length === 0} />
    </AppModal>
  );
}

/** Where the list has a country: the section's title counts as its first row. */
function placeOf(countryCode: string, sections: readonly PhoneCountrySection[]) {
  let rowsBefore = 0;
  for (const [sectionIndex, { data }] of sections.entries()) {
    const index = data.findIndex(({ cca2 }) => cca2 === countryCode);
    if (index >= 0) return { sectionIndex, itemIndex: index + 1, rowsBefore: rowsBefore + index };
    rowsBefore += data.length + 2;
  }
  return undefined;
}

/** Loaded ahead of the first opening, and tried again at the next one if that failed. */
function useCountrySections(language: LanguageEnum, isOpen: boolean): PhoneCountrySection[] {
  const [loaded, setLoaded] = useState<{ language: LanguageEnum; sections: PhoneCountrySection[] }>();
  const isLoaded = loaded?.language === language;

  useEffect(() => {
    if (isLoaded) return;
    let isCurrent = true;
    getPhoneCountrySections(language)
      .then((sections) => isCurrent && setLoaded({ language, sections }))
      .catch((error: unknown) => console.error('Country names failed to load:', error));
    return () => {
      isCurrent = false;
    };
  }, [language, isOpen, isLoaded]);

  return loaded?.sections ?? [];
}

interface CountryRowProps {
  country: PhoneCountry;
  isFirst: boolean;
  isLast: boolean;
  isChosen: boolean;
  onSelect: (countryCode: string) => void;
  onChosenLayout: () => void;
}

/** The list asks for every row again whenever it adds some. */
const CountryRow = memo(function CountryRow(props: CountryRowProps) {
  const { country, isFirst, isLast, isChosen, onSelect, onChosenLayout } = props;
  const { cca2, name, callingCode } = country;
  const { colors } = useTheme();
  const codes = callingCode.map((code) => `+${code}`);
  return (
    // Over two hundred stand in the list: the kit's button, with its motion, would be a burden here.
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${name}, ${codes.join(', ')}`}
      testID={`country-selector-${cca2}`}
      accessibilityState={{ selected: isChosen }}
      aria-pressed={isChosen}
      onLayout={isChosen ? onChosenLayout : undefined}
      onPress={() => onSelect(cca2)}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: colors.BACKGROUND.CARD, borderBottomColor: colors.BORDER.LIGHT },
        isFirst && styles.first,
        isLast && styles.last,
        pressed && styles.pressed,
      ]}
    >
      <Typography variant="b1" color="PRIMARY" style={[styles.name, isChosen && styles.chosen]}>
        {name}
      </Typography>
      <Typography variant="b2" color="TERTIARY" style={styles.codes}>
        {codes.join(' / ')}
      </Typography>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center', paddingHorizontal: SPACE.L },
  list: { paddingBottom: 16 },
  title: { marginTop: 16, marginBottom: 8, marginLeft: 16 },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  first: { borderTopLeftRadius: RADIUS.CARD, borderTopRightRadius: RADIUS.CARD },
  last: {
    borderBottomLeftRadius: RADIUS.CARD,
    borderBottomRightRadius: RADIUS.CARD,
    borderBottomWidth: 0,
  },
  pressed: { opacity: 0.65 },
  name: { flex: 1 },
  chosen: { fontWeight: '600' },
  codes: { maxWidth: '50%', textAlign: 'right' },
});
