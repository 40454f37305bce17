import { getAuthAttributionMetadata } from '@/analytics/attribution/AttributionService';
import { LOOKING, settleSentOnce } from '@/core/http/sentOnce';
import { useUserStore } from '@/core/session/useUserStore';
import { postLoginPasswordResponse, postResetPasswordResponse, postSetPasswordResponse } from '../api/auth';
import { isResetPasswordResponseSuccess } from '../AuthErrorUtils';
import { fetchNumberingPlans } from '../phone/numberingPlans';
import { normalizeStoredPhoneNumber } from '../phoneNumber';
import { getUserInfo } from '../session/userRecord';
import type { PasswordReset } from './accountForms';

/** Saves a password. Both fail as the request fails, or when the answer tells of no success. */

/** The first one of the signed-in account. */
export async function setPassword(password: string): Promise<void> {
  const { code, data } = await settleSentOnce(
    'set password',
    () => postSetPasswordResponse({ password }),
    async () => {
      const { phone, email } = useUserStore.getState().userInfo ?? (await getUserInfo()) ?? {};
      await fetchNumberingPlans();
      return findSignIn(normalizeStoredPhoneNumber(phone) || email || '', password);
    },
    MOST_LOOKS,
  );
  if (code !== 1 || data?.result === false) throw new Error(`set_password_failed_${code}`);
}

/** A new one, for whoever has a code. */
export async function resetPassword(request: PasswordReset): Promise<void> {
  const answer = await settleSentOnce(
    `reset password ${request.identifier}`,
    () => postResetPasswordResponse(request),
    () => findSignIn(request.identifier, request.newPassword),
    MOST_LOOKS,
  );
  if (!isResetPasswordResponseSuccess(answer)) throw new Error(`reset_password_failed_${answer.code}`);
}

/** One that wasn't saved counts as a wrong one, and a few of those lock the account. */
const MOST_LOOKS = 2;

/** No call tells whether a password was saved, but a saved one signs in. The tokens of that are dropped. */
async function findSignIn(identifier: string, password: string) {
  const metadata = await getAuthAttributionMetadata();
  const { code } = await postLoginPasswordResponse(
    { identifier, password, returnRefreshToken: false, metadata },
    { ...LOOKING, acceptStatus: [401, 403], acceptCode: [401, 403] },
  );
  return code === 1 ? { code, data: { result: true } } : undefined;
}
