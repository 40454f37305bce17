/*
 * Lets the user type one text in a bottom sheet, for a new item or an existing one. The sheet
 * keeps its own copy of the text, taken from the props at the moment it opens; typing changes that
 * copy, and only saving hands it to the caller. Opening and closing belong to the caller: the
 * sheet asks through onClose or onSave, and isOpen answers. While isSaving holds, the field is
 * locked and closing is refused.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { keyboard } from '@/platform/keyboard';
import { TextField } from '@/ui/controls/TextField';
import CustomDrawer from '@/ui/overlay/Drawer';
import { useAppSheetActionStyles } from '@/ui/overlay/modalAppearance';
import ModalHeader from '@/ui/overlay/ModalHeader';
import { SheetAction } from '@/ui/overlay/SheetAction';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';

interface MemoryEditorProps {
  isOpen: boolean;
  isNew: boolean;
  /** What stands there at the start. */
  text: string;
  isSaving: boolean;
  onClose: () => void;
  /** Gets the text without blanks at its ends. The sheet stays until the caller closes it. */
  onSave: (text: string) => Promise<void>;
}

/** Writes one item. What is typed redraws this sheet alone. */
export function MemoryEditor({ isOpen, isNew, text, isSaving, onClose, onSave }: MemoryEditorProps) {
  const { getTranslation: t } = useTranslation();
  const { theme } = useTheme();
  const actions = useAppSheetActionStyles();
  const [entry, setEntry] = useState(text);
  // A closing sheet keeps its title while it slides away.
  const [addsItem, setAddsItem] = useState(isNew);
  const [wasOpen, setWasOpen] = useState(false);
  // State set while rendering makes React render again before it shows anything, so an opening
  // sheet doesn't flash the previous text. wasOpen starts false, so a sheet mounted open is filled
  // too. A text that changes while the sheet is open is not taken over, which keeps what has been
  // typed.
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) {
      setEntry(text);
      setAddsItem(isNew);
    }
  }
  const close = () => {
    // Closing in the middle of a save would hide the text before it is known whether it was
    // stored.
    if (isSaving) return;
    keyboard.hide();
    onClose();
  };

  return (
    <CustomDrawer
      visible={isOpen}
      onDismiss={close}
      position="bottom"
      width="100%"
      maxHeight="86%"
      cornerRadius={20}
      gestureClosable={false}
      maskClosable={!isSaving}
      keyboardAvoidBehavior="resize"
      header={
        <ModalHeader variant="sheet" title={t(addsItem ? 'me:memory.addTitle' : 'me:memory.editTitle')} />
      }
      footer={
        <View style={[actions.row, styles.footer]}>
          <SheetAction
            tone="secondary"
            label={t('global:buttons.cancel')}
            disabled={isSaving}
            onPress={close}
          />
          <SheetAction
            label={t('global:buttons.save')}
            disabled={entry.trim() === ''}
            busy={isSaving}
            onPress={() => onSave(entry.trim())}
          />
        </View>
      }
    >
      <TextField
        multiline
        label={t('me:memory.contentTitle')}
        hint={t('me:memory.description')}
        value={entry}
        onChangeText={setEntry}
        placeholder={t('me:memory.itemPlaceholder')}
        editable={!isSaving}
        autoCapitalize="sentences"
        autoCorrect
        maxFontSizeMultiplier={1.2}
        keyboardAppearance={theme}
        style={styles.field}
      />
    </CustomDrawer>
  );
}

const styles = StyleSheet.create({ field: { height: 132 }, footer: { paddingVertical: SPACE.M } });
