import { StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import CheckBox from '@/ui/controls/CheckBox';
import Button from '@/ui/controls/ClassicButton';
import CustomDrawer from '@/ui/overlay/Drawer';
import { useAppSheetActionStyles } from '@/ui/overlay/modalAppearance';
import ModalHeader from '@/ui/overlay/ModalHeader';
import { useTheme } from '@/ui/theme/ThemeContext';
import { SortOptionEnum, type ProfileSortRule } from '../types';
import { CAPPED } from './ContainerView';

interface SortSheetProps {
  visible: boolean;
  /** The ticked order; none is one too. */
  sortRule: ProfileSortRule;
  onChange: (sortRule: ProfileSortRule) => void;
  onConfirm: () => void;
  onRequestClose: () => void;
}

export function SortSheet({ visible, sortRule, onChange, onConfirm, onRequestClose }: SortSheetProps) {
  const { colors } = useTheme();
  const { getTranslation: t } = useTranslation();
  const { primary, primaryText } = useAppSheetActionStyles();
  return (
    <CustomDrawer
      visible={visible}
      onDismiss={onRequestClose}
      position="bottom"
      width="100%"
      header={<ModalHeader variant="sheet" title={t('main:historyOptions.desc1')} />}
      footer={
        <Button
          title={t('global:buttons.confirm')}
          onPress={onConfirm}
          style={primary}
          textStyle={primaryText}
        />
      }
    >
      {Object.values(SortOptionEnum).map((option) => (
        <CheckBox
          key={option}
          size={18}
          isChecked={option === sortRule}
          onChange={(isChecked) => onChange(isChecked ? option : '')}
          labelPosition="left"
          label={
            <Text {...CAPPED} style={[styles.label, { color: colors.TEXT.PRIMARY }]}>
              {t(`main:sortOptions.${option}`)}
            </Text>
          }
          style={[styles.option, { borderBottomColor: colors.BORDER.LIGHT }]}
        />
      ))}
    </CustomDrawer>
  );
}

const styles = StyleSheet.create({
  option: { height: 56, borderBottomWidth: 1 },
  label: { flex: 1, fontSize: 15, lineHeight: 22 },
});
