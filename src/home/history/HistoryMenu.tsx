/*
 * Shows one of two controls, depending on whether conversations are being ticked: a dropdown with
 * a single entry that starts the deletion, or a button that ends the ticking. It holds no state of
 * its own. The parent changes isDeleting in answer to the callbacks, and that swaps the controls.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import Dropdown from '@/ui/overlay/Dropdown';
import { useTheme } from '@/ui/theme/ThemeContext';

interface HistoryMenuProps {
  /** Conversations are being ticked. */
  isDeleting: boolean;
  /**
   * Matters only while ticking: the done button is then dimmed and can't be pressed. The dropdown
   * ignores it.
   */
  isBusy: boolean;
  onDelete: () => void;
  onDone: () => void;
}

/** Beside the title. */
export function HistoryMenu({ isDeleting, isBusy, onDelete, onDone }: HistoryMenuProps) {
  const { getTranslation: t } = useTranslation();
  const { DROPDOWN, TEXT } = useTheme().colors;
  // The hooks stand above this return, so that both modes call the same ones.
  if (isDeleting) {
    return (
      <NativePressable
        disabled={isBusy}
        disabledOpacity={0.5}
        hitSlop={8}
        onPress={onDone}
        style={styles.done}
      >
        <Text maxFontSizeMultiplier={1.3} style={[styles.doneText, { color: TEXT.QUATERNARY }]}>
          {t('main:done')}
        </Text>
      </NativePressable>
    );
  }
  return (
    <Dropdown
      accessibilityLabel={t('newHome:more')}
      label={
        <View style={styles.more}>
          <Ellipsis size={20} color={TEXT.PRIMARY} />
        </View>
      }
      items={[
        {
          value: 'delete',
          label: t('main:historyOptions.desc2'),
          icon: <Trash2 size={16} color={DROPDOWN.TEXT} />,
        },
      ]}
      onValueChange={(value) => {
        // The value is that of the entry in items; a further entry would need its own branch here.
        if (value === 'delete') onDelete();
      }}
    />
  );
}

/**
 * The hitSlop of 8 comes on top of the minimum height of 44, so done takes touches over at least
 * 60.
 */
const styles = StyleSheet.create({
  more: { width: 44, height: 28, alignItems: 'center', justifyContent: 'center' },
  done: { minHeight: 44, justifyContent: 'center' },
  doneText: { fontSize: 15, lineHeight: 22 },
});
