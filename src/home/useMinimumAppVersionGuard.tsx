import { useState } from 'react';
import { StyleSheet } from 'react-native';
import {
  compareAppVersions,
  resolveMinimumAppVersionForPlatform,
  type MinimumAppVersions,
} from '@/core/config/appVersion';
import { isGooglePlayPackage } from '@/core/config/RuntimeConfig';
import { getAppVersion, openAppStore } from '@/core/config/VersionUtils';
import { useTranslation } from '@/i18n/useTranslation';
import { device } from '@/platform/device';
import ActionConfirmModal from '@/ui/overlay/ActionConfirmModal';
import Typography from '@/ui/theme/Typography';

/**
 * The server may offer what an older app can't open. Ask before opening it: the answer "no" also shows the dialog, which
 * the caller lays after its content, and which leads to the store.
 */
export function useMinimumAppVersionGuard() {
  const { getTranslation: t } = useTranslation();
  const [isTooOld, setIsTooOld] = useState(false);

  const canOpenForMinimumAppVersion = (minimum?: MinimumAppVersions): boolean => {
    const required = resolveMinimumAppVersionForPlatform(minimum, device.os().name, isGooglePlayPackage);
    if (!required || compareAppVersions(getAppVersion(), required) >= 0) return true;
    setIsTooOld(true);
    return false;
  };

  const minimumAppVersionDialog = (
    <ActionConfirmModal
      visible={isTooOld}
      title={t('global:versionUpgrade.featureTitle')}
      cancelText={t('global:versionUpgrade.featureCancel')}
      confirmText={t('global:versionUpgrade.featureConfirm')}
      onCancel={() => setIsTooOld(false)}
      onConfirm={() => {
        setIsTooOld(false);
        void openAppStore();
      }}
    >
      <Typography variant="b2" color="SECONDARY" style={styles.message}>
        {t('global:versionUpgrade.featureMessage')}
      </Typography>
    </ActionConfirmModal>
  );
  return { canOpenForMinimumAppVersion, minimumAppVersionDialog };
}

const styles = StyleSheet.create({ message: { textAlign: 'center' } });
