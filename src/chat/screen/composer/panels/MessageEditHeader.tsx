/*
 * Provides the two pieces shown while an earlier question is being edited: a title bar with a
 * cross that cancels, and a card with the original text. They are independent components without
 * state, so the caller decides when each appears. Their measures have to agree with the constants
 * in heightBudget, which sets room aside for them.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';

interface MessageEditHeaderProps {
  /**
   * While the edit is being sent, the cross is disabled and announced as busy, so the edit can't
   * be cancelled halfway through.
   */
  editingMessageSubmitting: boolean;
  onCancelMessageEdit: () => void;
}

/** Tells that the field holds an earlier question, and leads back. */
export function MessageEditHeader({ editingMessageSubmitting, onCancelMessageEdit }: MessageEditHeaderProps) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  return (
    <View style={styles.header}>
      <Text
        accessibilityRole="header"
        numberOfLines={1}
        maxFontSizeMultiplier={1.4}
        style={[styles.title, { color: colors.TEXT.PRIMARY }]}
      >
        {getTranslation('agent:tool.editInputTitle')}
      </Text>
      <NativePressable
        accessibilityLabel={getTranslation('agent:tool.cancelEdit')}
        accessibilityState={{ busy: editingMessageSubmitting }}
        disabled={editingMessageSubmitting}
        hitSlop={6}
        pressOpacity={0.65}
        onPress={onCancelMessageEdit}
        style={[styles.close, { backgroundColor: colors.BACKGROUND.SECONDARY }]}
      >
        <X size={16} color={colors.TEXT.SECONDARY} />
      </NativePressable>
    </View>
  );
}

interface MessageEditReferenceCardProps {
  text: string;
  /**
   * Limits the scroll view around the card, not the card itself; left out, it sets no limit.
   * heightBudget gives a matching `reference`: for a whole of 180 the box keeps its least 58, and
   * 180 - 58 - 42 - 42 leaves 38, so the card has to scroll.
   */
  maxHeight?: number;
}

/** The question as it was asked. */
export function MessageEditReferenceCard({ text, maxHeight }: MessageEditReferenceCardProps) {
  const { colors } = useTheme();
  return (
    <NoScrollBarScrollView
      bounces={false}
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      style={[styles.scroll, { maxHeight }]}
    >
      <View style={[styles.card, { backgroundColor: colors.BACKGROUND.CARD_LIGHT }]}>
        <View style={[styles.bar, { backgroundColor: colors.THEME.PRIMARY }]} />
        <View style={[styles.pen, { backgroundColor: colors.BACKGROUND.OCTONARY }]}>
          <Pencil size={16} color={colors.TEXT.QUATERNARY} />
        </View>
        <Text
          numberOfLines={3}
          maxFontSizeMultiplier={1.25}
          style={[styles.text, { color: colors.TEXT.SECONDARY }]}
        >
          {text}
        </Text>
      </View>
    </NoScrollBarScrollView>
  );
}

/**
 * heightBudget counts 42 for the header and 64 for the reference, which is the card's least height
 * of 58 plus the margin of 6 below it. Change these together, or the parts no longer add up to the
 * composer's height. The close button is 32 wide and gains 6 on each side from its hitSlop, which
 * makes 44 to press. The card's hidden overflow also trims the coloured bar to the rounded
 * corners.
 */
const styles = StyleSheet.create({
  header: { height: 42, flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  title: { flex: 1, fontSize: 15, lineHeight: 20, fontWeight: '600' },
  close: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  scroll: { flexGrow: 0, flexShrink: 0, marginBottom: 6 },
  card: {
    minHeight: 58,
    maxHeight: 96,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: SPACE.XS,
    paddingLeft: 14,
    paddingRight: SPACE.M,
    borderRadius: RADIUS.CARD,
    overflow: 'hidden',
  },
  bar: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 4 },
  pen: { width: 34, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center' },
  text: { flex: 1, fontSize: 13, lineHeight: 18 },
});
