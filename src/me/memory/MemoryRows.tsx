/*
 * Draws the remembered texts as a list, or a dashed box with a note when there are none. It holds
 * no state and changes no item itself: the buttons of a row report its index through onEdit or
 * onDelete, and the parent decides what follows. An index is meant for the items array of the same
 * render.
 */
import Brain from 'lucide-react-native/icons/brain';
import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { DANGER, PAPER_TEXT } from '@/ui/theme/Colors';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

interface MemoryRowsProps {
  items: readonly string[];
  /** Otherwise they can only be read. */
  canChange: boolean;
  /**
   * Gets the place in items, counted from 0; the text wouldn't do, as two rows may hold the same
   * one.
   */
  onEdit: (index: number) => void;
  onDelete: (index: number) => void;
}

/** What is remembered, a row each. */
export function MemoryRows({ items, canChange, onEdit, onDelete }: MemoryRowsProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  // Returns before the list is drawn, so an empty memory isn't announced as a list without
  // entries.
  if (items.length === 0) {
    return (
      <View style={[styles.empty, { borderColor: colors.BORDER.PRIMARY }]}>
        <Brain aria-hidden size={28} color={colors.TEXT.QUINARY} />
        <Typography variant="b2" color={PAPER_TEXT}>
          {t('me:memory.empty')}
        </Typography>
      </View>
    );
  }
  // A dividing line belongs to the upper edge of its row, and the first row goes without: three
  // items show two lines. Without canChange the buttons are left out instead of dimmed, and the
  // text takes their room through its flex. The labels of the buttons carry the item's text, so
  // that a screen reader can tell which row they belong to.
  return (
    <View role="list" style={[styles.card, { backgroundColor: colors.BACKGROUND.CARD }]}>
      {items.map((item, index) => (
        <View
          // Equal texts may stand side by side: only its place tells an item from the others.
          key={index}
          role="listitem"
          style={[styles.row, index > 0 && styles.lined, { borderColor: colors.BORDER.TERTIARY }]}
        >
          <Typography selectable variant="b2" color="PRIMARY" style={styles.text}>
            {item}
          </Typography>
          {canChange && (
            <>
              <NativePressable
                accessibilityLabel={`${t('me:memory.editTitle')}: ${item}`}
                onPress={() => onEdit(index)}
                style={styles.action}
              >
                <Pencil size={18} color={colors.TEXT.QUATERNARY} />
              </NativePressable>
              <NativePressable
                accessibilityLabel={`${t('me:memory.deleteConfirmTitle')}: ${item}`}
                onPress={() => onDelete(index)}
                style={styles.action}
              >
                <Trash2 size={18} color={DANGER} />
              </NativePressable>
            </>
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  empty: {
    alignItems: 'center',
    gap: SPACE.S,
    padding: SPACE.XXL,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: RADIUS.BOX,
  },
  card: { paddingHorizontal: SPACE.L, borderRadius: RADIUS.BOX, boxShadow: SHADOW.LOW },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 56, paddingVertical: SPACE.S },
  lined: { borderTopWidth: StyleSheet.hairlineWidth },
  text: { flex: 1, paddingVertical: SPACE.XS },
  action: {
    width: 40,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.CONTROL,
  },
});
