import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useUserStore } from '@/core/session/useUserStore';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { Screen } from '@/ui/controls/Screen';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { DANGER } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { withNumberingPlans } from '../phone/withNumberingPlans';
import { useIsInFront } from '../screens/useIsInFront';
import { useUserRecord } from '../useUserRecord';
import { beginDeletion, readAccounts, type VerificationMethod } from './accountDeletion';
import { useDeletionQuestion } from './useDeletionQuestion';
import { VerificationChoice } from './VerificationChoice';

/** Says what a deletion means, and has a code sent before anything happens. */
export default withNumberingPlans(function DeleteAccountScreen() {
  const { getTranslation: t } = useTranslation();
  const { trackEvent } = useEventTracking();
  const router = useRouter();
  const isInFront = useIsInFront();
  const ask = useDeletionQuestion();
  // Asks for it where it is missing.
  useUserRecord();
  const accounts = readAccounts(useUserStore((state) => state.userInfo));
  const [method, setMethod] = useState<VerificationMethod>('phone');
  const [isDeleting, setIsDeleting] = useState(false);

  const begin = async () => {
    setIsDeleting(true);
    const hasSent = await beginDeletion(method);
    if (hasSent && isInFront()) router.push('/me/settings/verifyCode');
    setIsDeleting(false);
  };

  return (
    <Screen title={t('me:other.deleteAccount.title')} contentStyle={styles.page}>
      <Typography variant="h5" accessibilityRole="header" color="PRIMARY">
        {t('me:other.deleteAccount.loseRights')}
      </Typography>
      {LOSSES.map((loss) => (
        <Loss key={loss} name={loss} />
      ))}
      {accounts.phone !== '' && accounts.email !== '' && (
        <VerificationChoice accounts={accounts} method={method} onChange={setMethod} />
      )}
      <Button
        variant="danger"
        accessibilityLabel={t('me:other.deleteAccount.confirm')}
        disabled={isDeleting}
        onPress={() => {
          const page = PAGE_NAME.ME_SETTINGS_DELETE_ACCOUNT;
          trackEvent(TRACKING_EVENTS.ME_CLICK_DELETE_ACCOUNT_BUTTON, { page });
          return ask(begin);
        }}
        style={styles.button}
      >
        {isDeleting ? (
          <LoadingIndicator isLoading size={24} iconStyle={{ tintColor: DANGER }} />
        ) : (
          t('me:other.deleteAccount.confirm')
        )}
      </Button>
    </Screen>
  );
});

const LOSSES = ['dataLoss', 'serviceTermination', 'accountRecovery'] as const;

function Loss({ name }: { name: (typeof LOSSES)[number] }) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.loss}>
      <View aria-hidden style={[styles.bullet, { backgroundColor: colors.BORDER.SELECT_CARD }]} />
      <View style={styles.texts}>
        <Typography variant="b1" color="PRIMARY" style={styles.title}>
          {t(`me:other.sections.${name}.title`)}
        </Typography>
        <Typography variant="b2" color="SECONDARY">
          {t(`me:other.sections.${name}.content`)}
        </Typography>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { maxWidth: 560, gap: 20, paddingHorizontal: 20, paddingTop: 24 },
  loss: { flexDirection: 'row', gap: 12 },
  bullet: { width: 6, height: 6, borderRadius: 3, marginTop: 9 },
  texts: { flex: 1, gap: 4 },
  title: { fontWeight: '500' },
  button: { width: '100%', marginTop: 12 },
});
