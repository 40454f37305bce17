import { StyleSheet, Text } from 'react-native';
import { openAppStore } from '@/core/config/VersionUtils';
import { useTranslation } from '@/i18n/useTranslation';
import { Landscape } from '@/ui/media/Landscape';
import AppModal, { APP_MODAL } from '@/ui/overlay/AppModal';
import { DialogActions } from '@/ui/overlay/DialogActions';
import { DialogBody } from '@/ui/overlay/DialogBody';
import { DialogButton } from '@/ui/overlay/DialogButton';
import { DialogHeading } from '@/ui/overlay/DialogHeading';
import { useTheme } from '@/ui/theme/ThemeContext';

interface ForcedUpdateModalProps {
  visible?: boolean;
  /** The page of the store. */
  updateUrl?: string;
  /** In place of the way to the store. */
  confirmModal?: () => void;
}

/** The end of an old version: the only way on is the store. */
export function ForcedUpdateModal({
  visible = true,
  updateUrl,
  confirmModal = () => void openAppStore(updateUrl),
}: ForcedUpdateModalProps) {
  const { getTranslation: t } = useTranslation();
  const { CONTENT } = useTheme().colors.MODAL.PRIMARY;
  return (
    <AppModal
      visible={visible}
      transparent={false}
      backdropColor={APP_MODAL.overlayColor}
      overlayBackground={<Landscape />}
    >
      <DialogBody contentContainerStyle={styles.texts}>
        <DialogHeading style={styles.title}>{t('global:versionUpgrade.title')}</DialogHeading>
        <Text style={[styles.message, { color: CONTENT }]}>{t('global:versionUpgrade.message')}</Text>
      </DialogBody>
      <DialogActions>
        <DialogButton label={t('global:versionUpgrade.button')} onPress={confirmModal} />
      </DialogActions>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  texts: { paddingHorizontal: 24, paddingVertical: 24, gap: 12 },
  title: { fontSize: 18, lineHeight: 26 },
  message: { fontSize: 15, lineHeight: 22, textAlign: 'center' },
});
