import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import CheckBox from '../controls/CheckBox';
import NativePressable from '../controls/NativePressable';
import { COLUMN_WIDTH, SPACE } from '../theme/Measures';
import { useTheme } from '../theme/ThemeContext';
import CustomDrawer from './Drawer';

/** What a list keeps free under its last row while the bar is there. */
export const DELETION_BAR_INSET = 72;

interface DeletionBarProps {
  visible: boolean;
  onRequestClose: () => void;
  selectedCount: number;
  /** Of the entries that can be selected. */
  totalCount: number;
  isBusy?: boolean;
  onSelectAll: (isSelected: boolean) => void;
  onDelete: () => void;
}

/** Stands under a list while its entries are ticked to be deleted. */
export function DeletionBar({
  visible,
  onRequestClose,
  selectedCount,
  totalCount,
  isBusy = false,
  onSelectAll,
  onDelete,
}: DeletionBarProps) {
  const { getTranslation: t } = useTranslation();
  const { TEXT } = useTheme().colors;
  const isOff = selectedCount === 0 || isBusy;
  const color = isOff ? '#999999' : '#FD6161';
  return (
    <CustomDrawer
      visible={visible}
      onDismiss={onRequestClose}
      position="bottom"
      width="100%"
      mask={false}
      scrollableContent={false}
    >
      <View style={styles.bar}>
        <CheckBox
          size={18}
          isChecked={selectedCount > 0 && selectedCount === totalCount}
          onChange={onSelectAll}
          label={
            <Text maxFontSizeMultiplier={1.3} style={[styles.text, { color: TEXT.PRIMARY }]}>
              {t('main:allSelect')}
            </Text>
          }
          style={styles.all}
        />
        <NativePressable
          disabled={isOff}
          disabledOpacity={null}
          hitSlop={8}
          onPress={onDelete}
          style={styles.delete}
        >
          <Trash2 size={18} color={color} />
          <Text maxFontSizeMultiplier={1.3} style={[styles.text, { color }]}>
            {t('main:delete')}
          </Text>
        </NativePressable>
      </View>
    </CustomDrawer>
  );
}

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    maxWidth: COLUMN_WIDTH,
    alignSelf: 'center',
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: SPACE.L,
  },
  all: { width: 'auto', flexShrink: 1, minHeight: 44 },
  delete: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  text: { fontSize: 14, lineHeight: 20 },
});
