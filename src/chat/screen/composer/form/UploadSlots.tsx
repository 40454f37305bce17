/*
 * Draws a tile for each slot of an upload field and lets the user fill, look at or empty it. A
 * tile holds no state of its own: the file and the busy flag come from the form's store under the
 * slot key. A press hands the work to the uploads object, or to the form for a preview. Removing a
 * file writes null into the slot, and the tile follows the store back to its empty look.
 */
import FileText from 'lucide-react-native/icons/file-text';
import Plus from 'lucide-react-native/icons/plus';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage } from '@/ui/media/AppImage';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { RemoveButton } from '../panels/RemoveButton';
import type { SlotsProps } from './InstructionField';
import { fileIn, type UploadedSlotFile } from './slots';
import type { SlotUploads } from './SlotUploads';
import { formatUploadSize } from './uploadRules';

interface UploadSlotsProps extends SlotsProps {
  uploads: SlotUploads;
}

/** Places for pictures or documents of the user. */
export const UploadSlots = ({ slots, ...props }: UploadSlotsProps) => (
  <View style={[styles.tiles, props.isAlone && styles.centred]}>
    {slots.map((slot) => (
      <UploadSlot key={slot} slot={slot} {...props} />
    ))}
  </View>
);

function UploadSlot({ slot, component, form, uploads }: Omit<UploadSlotsProps, 'slots'> & { slot: string }) {
  const { colors } = useTheme();
  const { getTranslation: t } = useTranslation();
  // The selector returns the very object in the store, so a tile is drawn anew only when its own
  // slot changes, not when a neighbour does. A value of another kind, such as a text, counts as no
  // file.
  const file = useStore(form.store, (state) => fileIn(state.values[slot]));
  // A slot that has never had an upload has no entry here; the comparison turns that into false.
  const isUploading = useStore(form.store, (state) => state.uploading[slot] === true);
  const isImage = component.type === 'IMAGE_SELECTOR';
  // Without an address to read it from, a file can be neither shown nor opened, so the tile counts
  // as empty and a press picks a new one.
  const uploaded = file?.accessUrl ? file : undefined;

  const press = () => {
    // A filled tile shows what it has and never picks again; to replace a file the user has to
    // remove it first. The uploads run on unawaited, and their progress comes back through the
    // store.
    if (uploaded && isImage) form.showPreview('imagePreview', uploaded.accessUrl);
    else if (uploaded) void uploads.openSlotFile(uploaded);
    else if (isImage) void uploads.pickImageForSlot(slot, component.maxSize);
    else void uploads.pickFileForSlot(slot, component.maxSize);
  };
  // The remove button is a sibling of the pressable, not its child. So the round tile's hidden
  // overflow doesn't cut it off.
  return (
    <View>
      <NativePressable
        accessibilityLabel={uploaded?.name ?? t(`chat:composer.${isImage ? 'chooseImage' : 'chooseFile'}`)}
        accessibilityState={{ busy: isUploading }}
        // A second file would race the first one into the same place.
        disabled={isUploading}
        disabledOpacity={null}
        onPress={press}
        style={[
          isImage ? styles.round : styles.square,
          { borderColor: colors.BORDER.INPUT, backgroundColor: colors.BACKGROUND.CARD_LIGHT },
          !uploaded && styles.empty,
        ]}
      >
        {isUploading ? (
          <ActivityIndicator color={colors.ACTIVITY_INDICATOR.PRIMARY} />
        ) : (
          <Content file={uploaded} isImage={isImage} />
        )}
      </NativePressable>
      {uploaded && !isUploading && (
        <RemoveButton
          name={uploaded.name}
          onPress={() => form.setSlotValue(slot, null)}
          style={isImage ? styles.removeImage : styles.removeFile}
        />
      )}
    </View>
  );
}

/**
 * The check for no file comes first, as the branches after it read the file's fields. A document
 * of unknown size has an empty size text, and its content type is shown in that place.
 */
function Content({ file, isImage }: { file: UploadedSlotFile | undefined; isImage: boolean }) {
  const { colors } = useTheme();
  if (!file) return <Plus size={24} color={colors.TEXT.QUINARY} />;
  if (isImage) return <AppImage source={file.accessUrl} contentFit="cover" style={styles.picture} />;
  return (
    <>
      <FileText size={20} color={colors.TEXT.QUINARY} />
      <Text numberOfLines={2} style={[styles.name, { color: colors.TEXT.PRIMARY }]}>
        {file.name}
      </Text>
      <Text numberOfLines={1} style={[styles.note, { color: colors.TEXT.SECONDARY }]}>
        {formatUploadSize(file.size) || file.contentType}
      </Text>
    </>
  );
}

/**
 * The round tile is a circle because its radius of 42 is at least half of its width of 83; the
 * hidden overflow clips the picture to that shape.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.M },
  centred: { justifyContent: 'center' },
  square: {
    width: 116,
    height: 116,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.XS,
    padding: SPACE.S,
    borderWidth: 1,
    borderRadius: RADIUS.CARD,
  },
  round: {
    width: 83,
    height: 83,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 42,
    overflow: 'hidden',
  },
  empty: { borderStyle: 'dashed' },
  picture: { width: '100%', height: '100%' },
  name: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
  note: { fontSize: 11, lineHeight: 14 },
  removeFile: { position: 'absolute', top: 6, right: 6 },
  removeImage: { position: 'absolute', top: 0, right: 0 },
});
