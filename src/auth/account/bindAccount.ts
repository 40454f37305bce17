import { logFailure } from '@/core/logs/logFailure';
import { useUserStore } from '@/core/session/useUserStore';
import { recordOf } from '@/core/util/json';
import { postBindEmailResponse, postBindPhoneResponse } from '../api/auth';
import type { VerifyTarget } from '../captcha/useCodeRequest';

/** What can go wrong, each the end of a text's key. */
type BindFailure = 'bindCodeInvalid' | 'bindPhoneRegistered' | 'bindPhoneFailed' | 'bindEmailFailed';

/** Adds a phone number or e-mail address to the signed-in account, and keeps the new record. */
export async function bindAccount(target: VerifyTarget, code: string): Promise<BindFailure | null> {
  const isPhone = target.type === 'sms';
  const describe = isPhone ? describePhoneFailure : () => 'bindEmailFailed' as const;
  try {
    const answer = isPhone
      ? await postBindPhoneResponse({ phone: target.value, code }, REFUSALS_ARE_ANSWERS)
      : await postBindEmailResponse({ email: target.value, code });
    // A record without a user would take the place of a good one.
    if (answer.code !== 1 || !answer.data?.id) return describe(answer.code);
    await useUserStore.getState().setUserInfo(answer.data);
    return null;
  } catch (error) {
    logFailure(isPhone ? '绑定手机号失败:' : '绑定邮箱失败:', error);
    return describe(findCode(error));
  }
}

const REFUSALS_ARE_ANSWERS = { acceptStatus: [409, 422], acceptCode: [409, 422] };

function describePhoneFailure(code?: number): BindFailure {
  if (code === 422) return 'bindCodeInvalid';
  return code === 409 ? 'bindPhoneRegistered' : 'bindPhoneFailed';
}

/** The error's own code counts before that of the answer which it carries. */
function findCode(error: unknown): number | undefined {
  const { code, data, response } = recordOf(error);
  const answer = recordOf(response);
  return [code, recordOf(data).code, answer.code, recordOf(answer.data).code].find(
    (candidate) => typeof candidate === 'number',
  );
}
