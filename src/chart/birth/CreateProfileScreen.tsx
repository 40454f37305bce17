import ChevronRight from 'lucide-react-native/icons/chevron-right';
import ChevronsDown from 'lucide-react-native/icons/chevrons-down';
import ChevronsUp from 'lucide-react-native/icons/chevrons-up';
import History from 'lucide-react-native/icons/history';
import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { ImageBackground, Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import { useAuth } from '@/auth/useAuth';
import { useTranslation } from '@/i18n/useTranslation';
import BirthDatePicker, { type BirthDatePickerHandle } from '@/profiles/pickers/BirthDatePicker';
import GenderSelector from '@/profiles/pickers/GenderSelector';
import LocationAutocompleteInput from '@/profiles/places/LocationAutocompleteInput';
import StableSingleLineTextInput from '@/profiles/places/StableSingleLineTextInput';
import NativePressable from '@/ui/controls/NativePressable';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import TipsModel from '@/ui/overlay/TipsModel';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { BACKGROUNDS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { WikiTipProps } from '../termTip';
import { AdvancedOptions } from './AdvancedOptions';
import { useCreateProfileForm } from './useCreateProfileForm';

/** Adds a person: typed in field by field, or read out of a sentence. */
export default function Index() {
  const router = useRouter();
  const { getTranslation: t } = useTranslation();
  const { isAuthenticated } = useAuth();
  const { BACKGROUND, BORDER, BUTTON, TEXT } = useTheme().colors;
  const picker = useRef<BirthDatePickerHandle>(null);
  const form = useCreateProfileForm(picker);
  const { details, isRecognising, isCreating } = form;
  const [isAdvancedOpen, setIsAdvancedOpen] = useState(false);
  const [tip, setTip] = useState<WikiTipProps>();
  const [isTipOpen, setIsTipOpen] = useState(false);

  const isBusy = isRecognising || isCreating;
  const canExplore = form.hasDate && !isBusy;
  const looks = isAuthenticated
    ? { enabled: BUTTON.PRIMARY.BACKGROUND, disabled: BUTTON.PRIMARY_DISABLED.BACKGROUND }
    : { enabled: '#6B440D', disabled: '#D6C4AA' };
  const Chevrons = isAdvancedOpen ? ChevronsUp : ChevronsDown;
  const field = [styles.field, { borderColor: BORDER.PRIMARY }];

  const screen = (
    <>
      <ScreenHeader
        title={t('me:menu.addReport')}
        {...(!isAuthenticated && { backgroundColor: BACKGROUND.ROOT, borderBottomColor: 'transparent' })}
        right={
          <NativePressable
            accessibilityLabel={t('home:reports.viewAllProfiles')}
            hitSlop={8}
            onPress={() => router.push('/me/settings/profilesHistory')}
          >
            <History size={20} color={TEXT.PRIMARY} />
          </NativePressable>
        }
      />
      <NoScrollBarScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
        <View style={[styles.card, { borderColor: BORDER.PRIMARY, backgroundColor: BACKGROUND.CARD }]}>
          <View
            style={[styles.paste, { borderColor: BORDER.PRIMARY, backgroundColor: BACKGROUND.CARD_LIGHT }]}
          >
            <TextInput
              value={form.pasteText}
              onChangeText={form.setPasteText}
              multiline
              placeholder={t('home:pasteInput.placeholder')}
              accessibilityLabel={t('home:pasteInput.placeholder')}
              placeholderTextColor={TEXT.PLACEHOLDER}
              style={[styles.pasteInput, { color: TEXT.PRIMARY }]}
            />
            <NativePressable
              accessibilityLabel={t('home:smartRecognition')}
              accessibilityState={{ busy: isRecognising }}
              disabled={isBusy}
              disabledOpacity={null}
              hitSlop={8}
              onPress={form.handleSmartRecognition}
              style={[styles.recognise, { backgroundColor: looks.enabled }]}
            >
              {isRecognising ? (
                <LoadingIndicator isLoading size={14} />
              ) : (
                <Text style={[styles.recogniseText, { color: TEXT.LIGHT }]}>
                  {t('home:smartRecognition')}
                </Text>
              )}
            </NativePressable>
          </View>
          <View style={styles.person}>
            <StableSingleLineTextInput
              value={form.name}
              onChangeText={form.setName}
              placeholder={t('home:nameInput.placeholder')}
              containerStyle={[field, styles.name]}
            />
            <GenderSelector
              selectedGender={form.gender}
              onSelectGender={form.setGender}
              style={styles.gender}
            />
          </View>
          <NativePressable
            accessibilityState={{ expanded: isAdvancedOpen }}
            hitSlop={8}
            onPress={() => setIsAdvancedOpen((open) => !open)}
            style={styles.advanced}
          >
            <Text style={[styles.small, { color: TEXT.QUINARY }]}>{t('home:label.advancedOptions')}</Text>
            <Chevrons size={14} color={TEXT.QUINARY} />
          </NativePressable>
          <AdvancedOptions
            openAdvancedOptions={isAdvancedOpen}
            details={details}
            onChangeDetails={form.setDetails}
            onChangeTipProps={(next) => {
              setTip(next);
              setIsTipOpen(true);
            }}
          />
          <Pressable
            accessible={false}
            onPress={() => picker.current?.openCalendarModal()}
            style={[field, styles.date]}
          >
            <Text style={[styles.text, { color: TEXT.PRIMARY }]}>{t('home:birthTime')}</Text>
            <View style={styles.picker}>
              <BirthDatePicker
                ref={picker}
                details={details}
                onChangeDetails={form.setDetails}
                currentDateType={form.dateType}
                onUpdateDateType={form.setDateType}
                dateValueStyle={styles.dateValue}
              />
            </View>
            <ChevronRight size={13} color={TEXT.TERTIARY} />
          </Pressable>
          <LocationAutocompleteInput
            value={form.place}
            onChangeText={form.setPlace}
            placeholder={t('home:birthPlace.placeholder')}
            containerStyle={field}
          />
          <Text style={[styles.small, { color: TEXT.DISCLAIMER }]}>{t('home:trueTimeTips')}</Text>
          <NativePressable
            accessibilityState={{ busy: isCreating }}
            disabled={!canExplore}
            disabledOpacity={null}
            onPress={form.handleStartExplore}
            style={[styles.explore, { backgroundColor: canExplore ? looks.enabled : looks.disabled }]}
          >
            {isCreating && <LoadingIndicator isLoading size={24} />}
            <Text style={[styles.exploreText, { color: TEXT.LIGHT }]}>{t('home:explore')}</Text>
          </NativePressable>
          <Text style={[styles.small, styles.centred, { color: TEXT.DISCLAIMER }]}>
            {t('home:disclaimer')}
          </Text>
        </View>
      </NoScrollBarScrollView>
      <TipsModel
        open={isTipOpen}
        onOpenChange={setIsTipOpen}
        title={tip?.title}
        tipContent={tip?.content ?? ''}
      />
    </>
  );
  return isAuthenticated ? (
    <ImageBackground source={BACKGROUNDS.HOME_BG} style={styles.screen}>
      {screen}
    </ImageBackground>
  ) : (
    <View style={[styles.screen, { backgroundColor: BACKGROUND.ROOT }]}>{screen}</View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flexGrow: 1, justifyContent: 'center', padding: 16 },
  card: {
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    borderWidth: 1,
    borderRadius: 16,
    padding: 16,
    gap: 12,
  },
  paste: { borderWidth: 1, borderRadius: 12, padding: 12, paddingBottom: 44 },
  pasteInput: { height: 66, fontSize: 14, lineHeight: 22, padding: 0, textAlignVertical: 'top' },
  recognise: {
    position: 'absolute',
    right: 8,
    bottom: 8,
    minWidth: 64,
    minHeight: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    paddingHorizontal: 12,
  },
  recogniseText: { fontSize: 12, lineHeight: 16 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  field: { minHeight: 44, borderWidth: 1, borderRadius: 12, paddingHorizontal: 12, justifyContent: 'center' },
  name: { flex: 1 },
  gender: { minWidth: 108 },
  advanced: { alignSelf: 'flex-end', flexDirection: 'row', alignItems: 'center', gap: 2 },
  date: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  picker: { flex: 1 },
  dateValue: { textAlign: 'right' },
  text: { fontSize: 14, lineHeight: 20 },
  small: { fontSize: 12, lineHeight: 18 },
  centred: { textAlign: 'center' },
  explore: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 24,
  },
  exploreText: { fontSize: 16, lineHeight: 24, fontWeight: '600' },
});
