import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import CheckBox from '@/ui/controls/CheckBox';
import NativePressable from '@/ui/controls/NativePressable';
import CustomDrawer from '@/ui/overlay/Drawer';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useProfilesByUserStore } from '../useProfilesByUserStore';
import { CAPPED } from './ContainerView';

interface DeleteBarProps {
  visible: boolean;
  onRequestClose: () => void;
  onDelete: () => void;
}

/** Stands under the list while profiles are ticked to be deleted. */
export function DeleteBar({ visible, onRequestClose, onDelete }: DeleteBarProps) {
  return (
    <CustomDrawer
      visible={visible}
      onDismiss={onRequestClose}
      position="bottom"
      width="100%"
      mask={false}
      scrollableContent={false}
    >
      <DeleteActions onDelete={onDelete} />
    </CustomDrawer>
  );
}

function DeleteActions({ onDelete }: Pick<DeleteBarProps, 'onDelete'>) {
  const { colors } = useTheme();
  const { getTranslation: t } = useTranslation();
  const { profilesByUser, checkDeleteData, updateCheckDeleteData } = useProfilesByUserStore();
  const isNoneSelected = checkDeleteData.length === 0;
  const color = isNoneSelected ? '#999999' : '#FD6161';
  return (
    <View style={styles.bar}>
      <CheckBox
        size={18}
        isChecked={!isNoneSelected && checkDeleteData.length === profilesByUser.length}
        onChange={(isChecked) => updateCheckDeleteData(isChecked ? profilesByUser : [])}
        label={
          <Text {...CAPPED} style={[styles.text, { color: colors.TEXT.PRIMARY }]}>
            {t('main:allSelect')}
          </Text>
        }
        style={styles.all}
      />
      <NativePressable
        disabled={isNoneSelected}
        disabledOpacity={null}
        hitSlop={8}
        onPress={onDelete}
        style={styles.delete}
      >
        <Trash2 size={18} color={color} />
        <Text {...CAPPED} style={[styles.text, { color }]}>
          {t('main:delete')}
        </Text>
      </NativePressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
  },
  all: { width: 'auto', flexShrink: 1, minHeight: 44 },
  delete: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  text: { fontSize: 14, lineHeight: 20 },
});
