import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useTranslation } from '@/i18n/useTranslation';
import { confirm } from '@/ui/overlay/confirm';

const page = PAGE_NAME.ME_SETTINGS_DELETE_ACCOUNT;

/** The last question before an account is deleted. */
export function useDeletionQuestion(): (onConfirm: () => Promise<void>) => Promise<void> {
  const { getTranslation: t } = useTranslation();
  const { trackEvent } = useEventTracking();
  return async (onConfirm) => {
    const isConfirmed = await confirm({
      title: t('me:other.deleteAccount.title'),
      message: t('me:other.deleteAccount.message'),
      cancelText: t('me:other.deleteAccount.cancel'),
      confirmText: t('me:other.deleteAccount.confirm'),
      destructive: true,
      onCancel: () => trackEvent(TRACKING_EVENTS.ME_CLICK_CANCEL_DELETE_ACCOUNT, { page }),
    });
    if (!isConfirmed) return;
    trackEvent(TRACKING_EVENTS.ME_CLICK_CONFIRM_DELETE_ACCOUNT, { page });
    await onConfirm();
  };
}
