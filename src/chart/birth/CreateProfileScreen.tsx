/*
 * Collects what a new profile needs and starts its creation. The values and both actions, reading
 * a pasted sentence and creating the profile, live in useCreateProfileForm; the screen draws them
 * and hands changes back through the form's setters. Its own state is little more than whether the
 * advanced options are open and which tip is shown. Two refs reach into children: one opens the
 * calendar and is shared with the form, the other closes the list of places. While either action
 * runs, the buttons for both are locked.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import ChevronsDown from 'lucide-react-native/icons/chevrons-down';
import ChevronsUp from 'lucide-react-native/icons/chevrons-up';
import History from 'lucide-react-native/icons/history';
import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAuth } from '@/auth/useAuth';
import { useTranslation } from '@/i18n/useTranslation';
import { FieldScroller } from '@/platform/fieldScroller';
import BirthDatePicker, { type BirthDatePickerHandle } from '@/profiles/pickers/BirthDatePicker';
import GenderSelector from '@/profiles/pickers/GenderSelector';
import type { LocationAutocompleteInputHandle } from '@/profiles/places/LocationAutocompleteInput';
import NativePressable from '@/ui/controls/NativePressable';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import { TextField } from '@/ui/controls/TextField';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { Landscape } from '@/ui/media/Landscape';
import TipsModel from '@/ui/overlay/TipsModel';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { useTipSheet } from '../termTip';
import { AdvancedOptions } from './AdvancedOptions';
import { FieldFrame, NameField, PlaceField } from './EntryFields';
import { useCreateProfileForm } from './useCreateProfileForm';

/** Adds a person: typed in field by field, or read out of a sentence. */
export default function Index() {
  const router = useRouter();
  const { getTranslation: t } = useTranslation();
  // Being signed in changes only the looks here: the landscape, the header's colours and those of
  // the buttons. A guest can fill in and send the same form.
  const { isAuthenticated } = useAuth();
  const { BACKGROUND, BORDER, BUTTON, TEXT } = useTheme().colors;
  // The page ends with this inset or SPACE.M, whichever is greater, so a device that reports 0
  // still gets a margin under the card.
  const { bottom } = useSafeAreaInsets();
  // Filled once BirthDatePicker is mounted, hence the optional call in the row around it. That row
  // opens the calendar too, so a press on the label or the chevron works as well as one on the
  // date. It is kept out of the accessibility tree and the tab order, which leaves the picker
  // inside as the element to reach.
  const picker = useRef<BirthDatePickerHandle>(null);
  // Takes the ref, not the handle: at the first render there is no picker yet, so the hook can
  // read current only later.
  const form = useCreateProfileForm(picker);
  const { details, isRecognising, isCreating } = form;
  // Goes to AdvancedOptions as a prop; the section stays mounted when closed, and its values are
  // in the form's details either way.
  const [isAdvancedOpen, setIsAdvancedOpen] = useState(false);
  // AdvancedOptions calls showTip, and tipSheet carries the result to TipsModel. That one is drawn
  // last and outside the scroller, so it does not move with the page.
  const { showTip, tipSheet } = useTipSheet();

  // The focus effect below returns nothing but a cleanup, which runs when the screen loses focus
  // or is unmounted. Its callback must keep its identity: each letter typed into the place field
  // renders the screen anew, and a fresh function would run the cleanup each time and close the
  // list during typing. The ref is read when the cleanup runs, so it finds the input that is
  // mounted then.
  const placeInput = useRef<LocationAutocompleteInputHandle>(null);
  // The list of places would lie over the next screen.
  useFocusEffect(useCallback(() => () => placeInput.current?.dismissSuggestions(), []));

  // One lock for both actions: no text is read while a profile is being created, and none is
  // created while a reading may still fill the fields.
  const isBusy = isRecognising || isCreating;
  // A date is the one entry this asks for; name and place may be empty as far as the button is
  // concerned. With a date set and a creation running it is false, so a second press starts
  // nothing.
  const canExplore = form.hasDate && !isBusy;
  // Guests get fixed colours in place of the theme's button colours. The recognition button keeps
  // the enabled colour even when locked and shows a spinner only while it is reading itself; the
  // explore button changes to the disabled one.
  const looks = isAuthenticated
    ? {
        enabled: BUTTON.PRIMARY.BACKGROUND,
        disabled: BUTTON.PRIMARY_DISABLED.BACKGROUND,
        text: TEXT.QUATERNARY,
      }
    : { enabled: '#6B440D', disabled: '#D6C4AA', text: TEXT.LIGHT };
  // The capital letter matters: JSX takes a lower-case name for a built-in element, not for a
  // component held in a variable.
  const Chevrons = isAdvancedOpen ? ChevronsUp : ChevronsDown;

  // For someone signed in, the spread in the header adds nothing, since spreading false yields no
  // props, and the header keeps its default colours. Taps are persisted as "handled", so a button
  // works at the first press while the keyboard is up; otherwise that press would only close the
  // keyboard.
  return (
    <View style={[styles.screen, { backgroundColor: BACKGROUND.ROOT }]}>
      {isAuthenticated && <Landscape />}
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
      <FieldScroller
        bounces={false}
        overScrollMode="never"
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.page, { paddingBottom: Math.max(bottom, SPACE.M) }]}
      >
        <View style={[styles.card, { borderColor: BORDER.PRIMARY, backgroundColor: BACKGROUND.CARD }]}>
          <TextField
            value={form.pasteText}
            onChangeText={form.setPasteText}
            multiline
            placeholder={t('home:pasteInput.placeholder')}
            style={styles.paste}
            right={
              <NativePressable
                accessibilityLabel={t('home:smartRecognition')}
                accessibilityState={{ busy: isRecognising }}
                disabled={isBusy}
                disabledOpacity={null}
                hitSlop={8}
                onPress={() => {
                  // A place that is found this way need not be looked for.
                  placeInput.current?.dismissSuggestions();
                  // Comes after the list is closed, so the list is gone while the text is still
                  // being read. Nothing is awaited here: progress comes back through
                  // form.isRecognising.
                  form.handleSmartRecognition();
                }}
                style={[styles.recognise, { backgroundColor: looks.enabled }]}
              >
                {isRecognising ? (
                  <LoadingIndicator isLoading size={14} />
                ) : (
                  <Typography variant="b3" color={looks.text}>
                    {t('home:smartRecognition')}
                  </Typography>
                )}
              </NativePressable>
            }
          />
          <View style={styles.person}>
            <View style={styles.name}>
              <NameField
                value={form.name}
                onChangeText={form.setName}
                placeholder={t('home:nameInput.placeholder')}
              />
            </View>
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
            <Typography variant="b3" color="QUINARY">
              {t('home:label.advancedOptions')}
            </Typography>
            <Chevrons size={14} color={TEXT.QUINARY} />
          </NativePressable>
          <AdvancedOptions
            openAdvancedOptions={isAdvancedOpen}
            details={details}
            onChangeDetails={form.setDetails}
            onChangeTipProps={showTip}
          />
          <Pressable accessible={false} tabIndex={-1} onPress={() => picker.current?.openCalendarModal()}>
            <FieldFrame>
              <Typography variant="b1" color="PRIMARY">
                {t('home:birthTime')}
              </Typography>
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
            </FieldFrame>
          </Pressable>
          <PlaceField
            ref={placeInput}
            value={form.place}
            onChangeText={form.setPlace}
            placeholder={t('home:birthPlace.placeholder')}
          />
          <Typography variant="b3" color="DISCLAIMER">
            {t('home:trueTimeTips')}
          </Typography>
          <NativePressable
            accessibilityState={{ busy: isCreating }}
            disabled={!canExplore}
            disabledOpacity={null}
            onPress={form.handleStartExplore}
            style={[styles.explore, { backgroundColor: canExplore ? looks.enabled : looks.disabled }]}
          >
            {isCreating && <LoadingIndicator isLoading size={24} />}
            <Typography variant="h6" color={canExplore ? looks.text : BUTTON.PRIMARY_DISABLED.TEXT}>
              {t('home:explore')}
            </Typography>
          </NativePressable>
          <Typography variant="b3" color="DISCLAIMER" style={styles.centred}>
            {t('home:disclaimer')}
          </Typography>
        </View>
      </FieldScroller>
      <TipsModel {...tipSheet} />
    </View>
  );
}

/**
 * The page grows to the full height and centres its content, so a short card sits in the middle
 * while a long one scrolls. The card fills a phone's width but stops at 440: on a page 1000 wide
 * it stays 440 and is centred. The name takes the width that gender leaves, and its minWidth of 0
 * lets it shrink below a long text.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flexGrow: 1, justifyContent: 'center', padding: SPACE.M },
  card: {
    width: '100%',
    // The measure of the first steps, where people have answered the same questions.
    maxWidth: 440,
    alignSelf: 'center',
    borderWidth: 1,
    borderRadius: RADIUS.BOX,
    padding: SPACE.M,
    gap: SPACE.M,
    boxShadow: SHADOW.LOW,
  },
  // Three lines, and below them the button.
  paste: { height: 128, minHeight: 0, paddingBottom: 40 },
  recognise: {
    minWidth: 64,
    minHeight: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.PILL,
    paddingHorizontal: SPACE.M,
  },
  person: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  name: { flex: 1, minWidth: 0 },
  gender: { minWidth: 108 },
  advanced: { alignSelf: 'flex-end', flexDirection: 'row', alignItems: 'center', gap: 2 },
  picker: { flex: 1 },
  dateValue: { fontSize: 14, lineHeight: 20, textAlign: 'right' },
  centred: { textAlign: 'center' },
  explore: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.S,
    borderRadius: RADIUS.PILL,
  },
});
