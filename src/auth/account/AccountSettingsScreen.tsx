import { useRouter } from 'expo-router';
import { useState } from 'react';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { AUTH_DIAGNOSTICS_UPLOAD_TAGS as TAGS } from '@/core/logs/AuthDiagnostics';
import { logFailure } from '@/core/logs/logFailure';
import { getTaggedLogsForUpload } from '@/core/logs/TaggedLogger';
import { uploadTaggedLogs } from '@/core/logs/uploadLogs';
import type { UserInfo } from '@/core/session/useUserStore';
import { useTranslation } from '@/i18n/useTranslation';
import { Screen } from '@/ui/controls/Screen';
import { SettingsList, SettingsRow, SettingsSpacer } from '@/ui/controls/SettingsRow';
import { ListState } from '@/ui/loading/ListState';
import ToastManager from '@/ui/overlay/ToastManager';
import { normalizeEmailAddress } from '../emailAddress';
import { withNumberingPlans } from '../phone/withNumberingPlans';
import { normalizeStoredPhoneNumber } from '../phoneNumber';
import { useAuth } from '../useAuth';
import { useSignIn } from '../useSignIn';
import { useUserRecord } from '../useUserRecord';
import { deleteAccount } from './accountDeletion';
import { useDeletionQuestion } from './useDeletionQuestion';

/** What people can do with their account. Guests can sign in from here, and send the log like everybody. */
export default withNumberingPlans(function AccountSettingsScreen() {
  const { getTranslation: t } = useTranslation();
  const { isAuthenticated } = useAuth();
  const record = useUserRecord();

  return (
    <Screen title={t('me:menu.accountSettings')} ground="landscape">
      <SettingsList>
        <SettingsSpacer />
        {!isAuthenticated ? (
          <SignInRow />
        ) : record === 'known' ? (
          <IdentifierRows />
        ) : (
          <ListState isSmall state={record} />
        )}
        {isAuthenticated && (
          <>
            <SettingsSpacer />
            <DeletionRow />
          </>
        )}
        <SettingsSpacer />
        <LogRow />
      </SettingsList>
    </Screen>
  );
});

function SignInRow() {
  const { getTranslation: t } = useTranslation();
  const { trackEvent } = useEventTracking();
  const signIn = useSignIn();
  const press = () => {
    trackEvent(TRACKING_EVENTS.ME_CLICK_LOGIN, { page: PAGE_NAME.ME_SETTINGS });
    signIn('/me/settings/other');
  };
  return <SettingsRow title={t('me:profile.loginRegister')} onPress={press} />;
}

/** The account's phone number and e-mail address, as far as they are good. */
const readIdentifiers = (userInfo: UserInfo | null) => ({
  phone: normalizeStoredPhoneNumber(userInfo?.phone),
  email: normalizeEmailAddress(userInfo?.email ?? ''),
});

/** What the account lacks can be bound. With what it has, its password can be changed. */
function IdentifierRows() {
  const { getTranslation: t } = useTranslation();
  const { userInfo, getUserInfo } = useAuth();
  const router = useRouter();
  const { phone, email } = readIdentifiers(userInfo);

  const changePassword = async () => {
    try {
      const { phone, email } = readIdentifiers(userInfo ?? (await getUserInfo()));
      const identifier = phone ?? email;
      if (!identifier) {
        return void ToastManager.show(t('me:other.changePassword.missingIdentifier'));
      }
      const params = { type: phone ? 'phone' : 'email', identifier, lockIdentifier: '1' };
      router.push({ pathname: '/(auth)/resetPassword', params });
    } catch (error) {
      logFailure('跳转修改密码失败:', error);
      ToastManager.show(t('me:other.changePassword.failed'));
    }
  };

  return (
    <>
      {!phone && (
        <SettingsRow
          title={t('me:other.changePassword.bindPhone')}
          onPress={() => router.push('/me/settings/bindPhone')}
        />
      )}
      {!email && (
        <SettingsRow
          title={t('me:other.changePassword.bindEmail')}
          onPress={() => router.push('/me/settings/bindEmail')}
        />
      )}
      {(phone || email) && (
        <SettingsRow title={t('me:other.changePassword.title')} onPress={changePassword} />
      )}
    </>
  );
}

function DeletionRow() {
  const { getTranslation: t } = useTranslation();
  const { userInfo, getUserInfo } = useAuth();
  const router = useRouter();
  const ask = useDeletionQuestion();
  const [isDeleting, setIsDeleting] = useState(false);

  const deleteAtOnce = async () => {
    setIsDeleting(true);
    const isDeleted = await deleteAccount({}, 'account_deactivation_success_other_screen');
    if (!isDeleted) ToastManager.show(t('me:verifyCode.toast.error'));
    setIsDeleting(false);
  };

  const begin = () => {
    const { phone, email } = readIdentifiers(userInfo);
    // Only somebody who can't be sent a code is spared it. While the record is missing nobody knows.
    if (userInfo && !phone && !email) return ask(deleteAtOnce);
    router.push('/me/settings/deleteAccount');
    // The code must not go to a number that was changed on another device.
    void getUserInfo();
  };

  return (
    <SettingsRow isDangerous title={t('me:other.deleteAccount.title')} busy={isDeleting} onPress={begin} />
  );
}

/** Sends what the app has noted about sign-ins and crashes. */
function LogRow() {
  const { getTranslation: t } = useTranslation();
  const [isUploading, setIsUploading] = useState(false);

  const upload = async () => {
    if (isUploading) return;
    setIsUploading(true);
    ToastManager.show(t(`me:other.uploadLogs.${await sendLog()}`));
    setIsUploading(false);
  };

  const title = t(isUploading ? 'me:other.uploadLogs.uploading' : 'me:other.uploadLogs.title');
  return <SettingsRow title={title} onPress={upload} />;
}

async function sendLog(): Promise<'empty' | 'success' | 'failed'> {
  const logs = await getTaggedLogsForUpload(TAGS);
  if (logs.length === 0) return 'empty';
  try {
    await uploadTaggedLogs({ tags: TAGS, logs, timestamp: Date.now() });
    return 'success';
  } catch (error) {
    logFailure('上传日志失败:', error);
    return 'failed';
  }
}
