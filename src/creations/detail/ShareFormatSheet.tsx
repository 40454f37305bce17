/*
 * Offers a document as an image or as a PDF in a bottom sheet. A choice does not start the sharing
 * at once: `choose` leaves the action with `useAfterClosing` and asks the caller to close, and the
 * sheet's `onDismiss` then lets the action run. Cancelling or dismissing calls `onClose` without
 * leaving an action. The sheet does not hide itself, so a chosen action depends on the caller
 * turning `visible` off.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import FileText from 'lucide-react-native/icons/file-text';
import ImageIcon from 'lucide-react-native/icons/image';
import { StyleSheet, Text, View } from 'react-native';
import type { Lookup } from '@/i18n/textLookup';
import NativePressable from '@/ui/controls/NativePressable';
import ModalHeader from '@/ui/overlay/ModalHeader';
import { SheetAction } from '@/ui/overlay/SheetAction';
import SmoothBottomSheet from '@/ui/overlay/SmoothBottomSheet';
import { useAfterClosing } from '@/ui/overlay/useAfterClosing';
import type { ThemeColors } from '@/ui/theme/Colors';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useLatest } from '@/ui/util/useLatest';

interface ShareFormatSheetProps {
  visible: boolean;
  colors: ThemeColors;
  getTranslation: Lookup;
  /**
   * Blocks both formats, while cancelling stays possible.
   */
  isDisabled: boolean;
  /**
   * Called for a choice as well as for cancelling, so it does not tell the caller which of the two
   * happened.
   */
  onClose: () => void;
  /** These two are called once the sheet has left the screen. */
  onShareImage: () => void;
  onSharePdf: () => void;
}

/** Asks as what a document is to be shared. */
export function ShareFormatSheet({
  visible,
  colors,
  getTranslation: t,
  isDisabled,
  onClose,
  onShareImage,
  onSharePdf,
}: ShareFormatSheetProps) {
  // The two belong together: `finishClosing` has to be wired to the sheet's `onDismiss`, or what
  // was given to `doAfterClosing` would go on waiting.
  const { doAfterClosing, finishClosing } = useAfterClosing();
  // The document may be closed while this sheet is still leaving.
  const latest = useLatest({ onShareImage, onSharePdf });
  // The actions passed in read `latest.current` only when they run. They thus call the callbacks
  // of the latest render, not those from the moment of the press.
  const choose = (action: () => void) => {
    // Stored before `onClose` is called, so the action is already waiting whatever the closing
    // sets off.
    doAfterClosing(action);
    onClose();
  };
  return (
    <SmoothBottomSheet
      visible={visible}
      onRequestClose={onClose}
      onDismiss={finishClosing}
      keyboardAvoidBehavior="none"
      scrollableContent={false}
      contentStyle={styles.content}
    >
      <ModalHeader variant="sheet" title={t('global:share.formatTitle')} />
      <FormatOption
        colors={colors}
        title={t('global:share.imageTitle')}
        Icon={ImageIcon}
        isDisabled={isDisabled}
        onPress={() => choose(() => latest.current.onShareImage())}
      />
      <FormatOption
        colors={colors}
        title={t('global:share.pdfTitle')}
        badge={t('global:share.pdfRecommended')}
        Icon={FileText}
        isDisabled={isDisabled}
        onPress={() => choose(() => latest.current.onSharePdf())}
      />
      <SheetAction tone="secondary" label={t('global:share.formatCancel')} onPress={onClose} />
    </SmoothBottomSheet>
  );
}

interface FormatOptionProps {
  colors: ThemeColors;
  title: string;
  /**
   * Optional small mark beside the title. The accessibility label takes the place of the inner
   * texts for a screen reader, so the badge is joined to it: a title "PDF" with a badge "Best" is
   * read as "PDF, Best".
   */
  badge?: string;
  /**
   * Typed after one of the icons; the component itself is passed, not an element, so that the
   * option sets size and colour.
   */
  Icon: typeof FileText;
  isDisabled: boolean;
  onPress: () => void;
}

/**
 * One row of the sheet: icon, title with an optional badge, and an arrow. The texts take the width
 * that is left and wrap, so a long title moves the badge to a second line and does not push the
 * arrow out.
 */
function FormatOption({ colors, title, badge, Icon, isDisabled, onPress }: FormatOptionProps) {
  const { BACKGROUND, BORDER, TEXT } = colors;
  return (
    <NativePressable
      accessibilityLabel={badge ? `${title}, ${badge}` : title}
      disabled={isDisabled}
      onPress={onPress}
      style={[styles.option, { borderColor: BORDER.LIGHT }]}
    >
      <View style={[styles.icon, { backgroundColor: BACKGROUND.QUINARY }]}>
        <Icon size={20} color={TEXT.PRIMARY} />
      </View>
      <View style={styles.texts}>
        <Text style={[styles.title, { color: TEXT.PRIMARY }]}>{title}</Text>
        {badge && (
          <Text style={[styles.badge, { color: TEXT.SECONDARY, backgroundColor: BACKGROUND.QUINARY }]}>
            {badge}
          </Text>
        )}
      </View>
      <ChevronRight size={20} color={TEXT.TERTIARY} />
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: SPACE.L, gap: SPACE.M },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.M,
    padding: SPACE.M,
    borderWidth: 1,
    borderRadius: RADIUS.CARD,
  },
  icon: { width: 40, height: 40, borderRadius: RADIUS.PILL, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACE.S },
  title: { fontSize: 16, lineHeight: 22 },
  badge: {
    fontSize: 12,
    lineHeight: 16,
    paddingHorizontal: SPACE.S,
    paddingVertical: 2,
    borderRadius: RADIUS.CONTROL,
    overflow: 'hidden',
  },
});
