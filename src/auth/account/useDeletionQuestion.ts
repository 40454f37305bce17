import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useTranslation } from '@/i18n/useTranslation';
import { usePressLock } from '@/ui/controls/usePressLock';
import { showAppModalAlert } from '@/ui/overlay/AppModal';

const page = PAGE_NAME.ME_SETTINGS_DELETE_ACCOUNT;

/** The last question before an account is deleted. An answer that is tapped twice counts once. */
export function useDeletionQuestion(): (onConfirm: () => Promise<void>) => void {
  const { getTranslation: t } = useTranslation();
  const { trackEvent } = useEventTracking();
  const confirmation = usePressLock();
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
          onPress: () =>
            confirmation.press(() => {
              trackEvent(TRACKING_EVENTS.ME_CLICK_CONFIRM_DELETE_ACCOUNT, { page });
              return onConfirm();
            }),
        },
      ],
      { cancelable: true },
    );
}
