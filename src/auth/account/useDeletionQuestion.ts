import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useTranslation } from '@/i18n/useTranslation';
import { showAppModalAlert } from '@/ui/overlay/AppModal';

const page = PAGE_NAME.ME_SETTINGS_DELETE_ACCOUNT;

/** The last question before an account is deleted. */
export function useDeletionQuestion(): (onConfirm: () => void) => void {
  const { getTranslation: t } = useTranslation();
  const { trackEvent } = useEventTracking();
  return (onConfirm) =>
    showAppModalAlert(
      t('me:other.deleteAccount.title'),
      t('me:other.deleteAccount.message'),
      [
        {
          text: t('me:other.deleteAccount.cancel'),
          style: 'cancel',
          onPress: () => trackEvent(TRACKING_EVENTS.ME_CLICK_CANCEL_DELETE_ACCOUNT, { page }),
        },
        {
          text: t('me:other.deleteAccount.confirm'),
          style: 'destructive',
          onPress: () => {
            trackEvent(TRACKING_EVENTS.ME_CLICK_CONFIRM_DELETE_ACCOUNT, { page });
            onConfirm();
          },
        },
      ],
      { cancelable: true },
    );
}
