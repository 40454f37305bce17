import { LOOKING, settleSentOnce } from '@/core/http/sentOnce';
import { logFailure } from '@/core/logs/logFailure';
import { getUserInfo } from '@/core/session/getUserInfo';
import { useUserStore } from '@/core/session/useUserStore';
import { recordOf } from '@/core/util/json';
import { postBindEmailResponse, postBindPhoneResponse } from '../api/auth';
import type { VerifyTarget } from '../captcha/useCodeRequest';
import { normalizeEmailAddress } from '../emailAddress';
import { normalizeStoredPhoneNumber } from '../phoneNumber';

/** What can go wrong, each the end of a text's key. */
type BindFailure = 'bindCodeInvalid' | 'bindPhoneRegistered' | 'bindPhoneFailed' | 'bindEmailFailed';

/** Adds a phone number or e-mail address to the signed-in account, and keeps the new record. */
export async function bindAccount(target: VerifyTarget, code: string): Promise<BindFailure | null> {
  const isPhone = target.type === 'sms';
  const describe = isPhone ? describePhoneFailure : () => 'bindEmailFailed' as const;
  try {
    const answer = await settleSentOnce(
      `bind ${target.value}`,
      () =>
        isPhone
          ? postBindPhoneResponse({ phone: target.value, code }, REFUSALS_ARE_ANSWERS)
          : postBindEmailResponse({ email: target.value, code }),
      () => findBound(target),
    );
    // A record without a user would take the place of a good one.
    if (answer.code !== 1 || !answer.data?.id) return describe(answer.code);
    await useUserStore.getState().setUserInfo(answer.data);
    return null;
  } catch (error) {
    logFailure(isPhone ? '绑定手机号失败:' : '绑定邮箱失败:', error);
    return describe(findCode(error));
  }
}

/** The user's record, once it has the address. */
async function findBound({ type, value }: VerifyTarget) {
  const answer = await getUserInfo({}, LOOKING);
  const { phone, email = '' } = answer.data;
  const bound = type === 'sms' ? normalizeStoredPhoneNumber(phone) : normalizeEmailAddress(email);
  return bound === value ? answer : undefined;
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
