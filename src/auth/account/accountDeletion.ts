import { isUnanswered, LOOKING, settleSentOnce } from '@/core/http/sentOnce';
import { attempt, logFailure } from '@/core/logs/logFailure';
import { signedInAccount } from '@/core/session/authSession';
import {
  accountDeactivationConfirm,
  accountDeactivationRequest,
  getUserInfo,
} from '@/core/session/getUserInfo';
import { useUserStore, type UserInfo } from '@/core/session/useUserStore';
import { recordOf } from '@/core/util/json';
import i18n from '@/i18n/i18n';
import { router } from '@/platform/router';
import { useProfilesByUserStore } from '@/profiles/useProfilesByUserStore';
import ToastManager from '@/ui/overlay/ToastManager';
import { normalizeStoredPhoneNumber } from '../phoneNumber';
import { signOut } from '../session/signOut';
import { isSessionKnown } from '../session/tokens';
import { watchSession } from '../session/watchSession';
import { forgetAccount, noteDeletedAccount } from './forgetAccount';
import { useVerifyCode } from './useVerifyCodeStore';

/** Deleting the signed-in account: the code that proves it is the user's own, the deletion, and the way out. */

export type VerificationMethod = 'phone' | 'email';

/** Where a code can go; empty for what the account lacks. */
export const readAccounts = (userInfo: UserInfo | null): Record<VerificationMethod, string> => ({
  phone: normalizeStoredPhoneNumber(userInfo?.phone) ?? '',
  email: userInfo?.email?.trim() ?? '',
});

/**
 * Sends a code, by the other way if the account lacks the chosen one, and makes the verification code screen ready.
 * When that fails the user has been told.
 */
export async function beginDeletion(chosen: VerificationMethod): Promise<boolean> {
  const accounts = readAccounts(useUserStore.getState().userInfo);
  const method = [chosen, 'phone' as const, 'email' as const].find((one) => accounts[one]);
  if (!method) {
    ToastManager.show(i18n.t('me:other.deleteAccount.verifyCodeError'));
    return false;
  }
  const usePhone = method === 'phone';
  const sendCode = async () => {
    await requestCode(usePhone);
    const { updateAccountType, updateAccount } = useVerifyCode.getState();
    updateAccountType(method);
    updateAccount(accounts[method]);
  };
  try {
    await sendCode();
  } catch (error) {
    logFailure('注销账号失败:', error);
    return false;
  }
  const { updateOnSubmit, updateOnResend } = useVerifyCode.getState();
  updateOnSubmit((code) => deleteAccount({ usePhone, code }, 'account_deactivation_success'));
  updateOnResend(() => {
    console.log('重新发送验证码');
    return sendCode();
  });
  return true;
}

async function requestCode(usePhone: boolean): Promise<void> {
  try {
    const { data } = await accountDeactivationRequest({ usePhone });
    if (data.code !== 1) throw Object.assign(new Error('No code was sent'), { data });
  } catch (error) {
    const key = isTooFrequent(error) ? 'verifyCodeTooFrequent' : 'verifyCodeError';
    ToastManager.show(i18n.t(`me:other.deleteAccount.${key}`));
    throw error;
  }
}

function isTooFrequent(error: unknown): boolean {
  const { code, data } = recordOf(error);
  const answer = recordOf(data);
  return (answer.code ?? code) === 429 || answer.errorMessage === 'VERIFICATION_CODE_TOO_FREQUENT';
}

/**
 * An account with neither phone number nor e-mail address needs no proof. Once it is deleted the user sees so, wherever
 * they have gone meanwhile, and only then is signed out. `reason` is for the diagnostics of the sign-out.
 */
export async function deleteAccount(
  proof: { usePhone?: boolean; code?: string },
  reason: string,
): Promise<boolean> {
  const isCurrent = watchSession();
  const userId = signedInAccount();
  try {
    const confirm = async () => (await accountDeactivationConfirm(proof)).data.code === 1;
    if (!(await settleSentOnce('account deletion', confirm, isAccountGone))) return false;
  } catch (error) {
    logFailure('注销账号失败:', error);
    // Whatever else asks the server without an account ends the session, perhaps before anybody could look.
    if (isCurrent() || !isUnanswered(error)) return false;
  }
  // Without an id every key would seem to be the user's.
  if (userId) await attempt('记录已注销账号失败:', () => noteDeletedAccount(userId));
  await attempt('跳转注销成功页失败:', () => router.replace('/me/settings/deleteAccountSuccess'));
  await attempt('注销成功后退出登录失败:', () => signOut(reason));
  if (userId) await forgetAccount(userId);
  const { updateProfilesByUser, updateCheckDeleteData } = useProfilesByUserStore.getState();
  updateProfilesByUser([]);
  updateCheckDeleteData([]);
  return true;
}

/** The server then takes neither token any more. Were that no answer here, it would end the session. */
async function isAccountGone(): Promise<boolean> {
  const { code } = await getUserInfo({}, { ...LOOKING, acceptCode: [401, 404] });
  // The access token alone may just be too old.
  return code === 404 || (code === 401 && !(await isSessionKnown()));
}
