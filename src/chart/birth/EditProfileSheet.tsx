/*
 * Edits a profile in a bottom sheet and saves it. The fields show a merge of two layers: the edit
 * derived from the profile, and over it the entries made since the sheet was opened. Each field
 * reports through change, which adds to the second layer only. Saving sends the merged edit to
 * saveProfile, passes the answer to setDetails, and closes the sheet if it is still the same
 * opening. Cancelling and saving close by different ways, and each sends its own event.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { logFailure } from '@/core/logs/logFailure';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';
import { isWrittenInLetters } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import { keyboard } from '@/platform/keyboard';
import BirthDatePicker, { type BirthDatePickerHandle } from '@/profiles/pickers/BirthDatePicker';
import GenderSelector from '@/profiles/pickers/GenderSelector';
import type { LocationAutocompleteInputHandle } from '@/profiles/places/LocationAutocompleteInput';
import type { Profile } from '@/profiles/types';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import CustomDrawer from '@/ui/overlay/Drawer';
import { useAppSheetActionStyles } from '@/ui/overlay/modalAppearance';
import ModalHeader from '@/ui/overlay/ModalHeader';
import { OncePressable } from '@/ui/overlay/OncePressable';
import { SheetAction } from '@/ui/overlay/SheetAction';
import { useOpening } from '@/ui/overlay/useOpening';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { BIRTH_SWITCHES, type BirthSwitch } from './birthSwitches';
import { EditAdvancedSwitchRow } from './EditAdvancedSwitchRow';
import { EditRow } from './EditRow';
import { FieldFrame, NameField, PlaceField } from './EntryFields';
import { isEdited, startEdit, type ProfileEdit } from './profileEdit';
import { saveProfile } from './saveProfile';

interface EditProfileSheetProps {
  profile: Profile;
  visible: boolean;
  onClose: () => void;
  setDetails: (profile: Profile) => void;
}

/** Changes the birth data of a profile. What was entered and not saved is gone with the next opening. */
export function EditProfileSheet({ profile, visible, onClose, setDetails }: EditProfileSheetProps) {
  const { getTranslation, language } = useTranslation();
  const { BUTTON } = useTheme().colors;
  const actions = useAppSheetActionStyles();
  const { trackEvent } = useEventTracking();
  const page = PAGE_NAME.AI_REPORTS_DASHBOARD;
  const datePicker = useRef<BirthDatePickerHandle>(null);
  const placeInput = useRef<LocationAutocompleteInputHandle>(null);

  // Holds touched fields only. If just the name was entered and a newer profile arrives with
  // another place, the merge below shows, and saves, the entered name with the new place. A full
  // copy of the edit would write the old place back.
  const [entered, setEntered] = useState<Partial<ProfileEdit>>({});
  // Not reset by closing: a sheet opened again during a save keeps its save button locked until
  // that save has ended.
  const [isSaving, setIsSaving] = useState(false);
  const [wasVisible, setWasVisible] = useState(visible);
  const watchOpening = useOpening(visible);
  // Runs during render, so the first picture of a new opening is already free of old entries. They
  // are cleared on opening, not on closing, so the fields do not jump back while the sheet is on
  // its way out.
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setEntered({});
  }
  // What nobody has touched follows the profile: it may still be on its way from the server.
  const edit = { ...useStoredEdit(profile), ...entered };
  // Builds on the current entries, not on those of this render, so two changes in a row, such as
  // date and date type, are both kept.
  const change = (changes: Partial<ProfileEdit>) => setEntered((current) => ({ ...current, ...changes }));
  const isChanged = isEdited(profile, edit);

  // Serves the cancel button and the drawer's own dismissal. A successful save calls onClose
  // directly, so it is not counted as a cancel as well.
  const drawerClose = () => {
    onClose();
    keyboard.hide();
    trackEvent(TRACKING_EVENTS.BOARD_CLICK_EDIT_CANCEL, { page });
  };
  const handleEditInfo = async () => {
    // The button is disabled in the same cases; the check also covers a press that arrives before
    // that is drawn.
    if (!isChanged || isSaving) return;
    setIsSaving(true);
    // Has to be taken before the await, as it marks the opening in which save was pressed. If the
    // sheet is cancelled and opened again while the server works, isStillOpen answers false and
    // the new opening stays.
    const isStillOpen = watchOpening();
    try {
      // The answer is passed on even if the sheet was closed in the meantime, because the data is
      // saved by then and the card should show it.
      setDetails(await saveProfile(profile, edit));
      if (isStillOpen()) onClose();
      trackEvent(TRACKING_EVENTS.BOARD_CLICK_EDIT_SAVE, { page });
    } catch (error) {
      // The sheet stays, with all that was entered.
      logFailure('保存档案失败:', error);
    }
    // Reached after success and failure alike, since the catch does not throw again; after a
    // failure the same entries can be sent once more.
    setIsSaving(false);
  };
  // Called by the switch row one frame after the flip. The entry changes at once, while the event
  // waits until interactions are over and does not compete with the movement.
  const toggle = ({ field, events }: BirthSwitch, isOn: boolean) => {
    change({ [field]: isOn });
    scheduleAfterInteractions(() => trackEvent(isOn ? events.on : events.off, { page }));
  };
  // Scripts not written in letters get the full-width colon, which brings its own spacing.
  const colon = isWrittenInLetters(language) ? ':' : '：';

  // The drawer reports presses and movement to the place field, because the list floats over the
  // content: it has to close on a press outside and move along with its field. The name is taken
  // once more when editing ends, so the text the native field finished with is the one that
  // counts. Fields are editable only while the sheet is visible.
  return (
    <CustomDrawer
      visible={visible}
      onDismiss={drawerClose}
      position="bottom"
      width="100%"
      maxHeight="90%"
      gestureClosable={false}
      keyboardAvoidBehavior="resize"
      contentKeyboardDismissMode="none"
      onContentPress={() => placeInput.current?.handleOutsidePress()}
      onContentPositionChange={() => placeInput.current?.updatePosition()}
      header={<ModalHeader variant="sheet" title={getTranslation('dashboard:editInfo.title')} />}
      footer={
        <View style={[actions.row, styles.footer]}>
          <SheetAction
            tone="secondary"
            label={getTranslation('global:buttons.cancel')}
            onPress={drawerClose}
          />
          <OncePressable
            accessibilityLabel={getTranslation('global:buttons.save')}
            accessibilityState={{ busy: isSaving }}
            disabled={!isChanged || isSaving}
            disabledOpacity={null}
            onPress={handleEditInfo}
            style={[
              actions.primary,
              actions.rowAction,
              { backgroundColor: isChanged ? BUTTON.SHEET_PRIMARY.BACKGROUND : '#F5D5A8' },
            ]}
          >
            {isSaving ? (
              <LoadingIndicator isLoading size={20} />
            ) : (
              <Text style={actions.primaryText}>{getTranslation('global:buttons.save')}</Text>
            )}
          </OncePressable>
        </View>
      }
    >
      <View style={styles.rows}>
        <EditRow wide label={getTranslation('dashboard:reportName')}>
          <NameField
            value={edit.name}
            onChangeText={(name) => change({ name })}
            onEndEditing={({ nativeEvent }) => change({ name: nativeEvent.text })}
            onFocus={() => placeInput.current?.dismissSuggestions()}
            editable={visible}
            returnKeyType="done"
            placeholder={getTranslation('dashboard:editInfo.name')}
          />
        </EditRow>
        <EditRow wide label={getTranslation('dashboard:location')}>
          <PlaceField
            ref={placeInput}
            accessibilityLabel={getTranslation('dashboard:editInfo.locationHint')}
            value={edit.place}
            onChangeText={(place) => change({ place })}
            editable={visible}
            returnKeyType="done"
            dropdownMode="floating"
            outsidePressBehavior="parent"
          />
        </EditRow>
        <EditRow label={getTranslation('dashboard:gender')}>
          <GenderSelector selectedGender={edit.gender} onSelectGender={(gender) => change({ gender })} />
        </EditRow>
        <Pressable
          accessible={false}
          tabIndex={-1}
          onPress={() => {
            // The keyboard goes first, so that it does not stand in the way of the calendar.
            keyboard.hide();
            datePicker.current?.openCalendarModal();
          }}
        >
          <EditRow wide label={getTranslation('dashboard:birthDate')}>
            <FieldFrame>
              <BirthDatePicker
                ref={datePicker}
                details={edit.date}
                onChangeDetails={(date) => change({ date })}
                currentDateType={edit.dateType}
                onUpdateDateType={(dateType) => change({ dateType })}
                dateValueStyle={styles.date}
              />
            </FieldFrame>
          </EditRow>
        </Pressable>
        {BIRTH_SWITCHES.map((option) => (
          <EditAdvancedSwitchRow
            key={option.field}
            label={getTranslation(option.label) + colon}
            value={edit[option.field]}
            onValueChange={(isOn) => toggle(option, isOn)}
          />
        ))}
      </View>
    </CustomDrawer>
  );
}

/** Worked out once for each profile, not with every letter that is entered. */
function useStoredEdit(profile: Profile): ProfileEdit {
  const { getTranslation } = useTranslation();
  return startEdit(profile, getTranslation('dashboard:unknownBirthTime'));
}

const styles = StyleSheet.create({
  rows: { gap: SPACE.S, paddingBottom: SPACE.L },
  date: { fontSize: 14, lineHeight: 20, textAlign: 'left' },
  footer: { paddingVertical: SPACE.M },
});
