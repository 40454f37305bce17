import { bindInvitedCode } from '@/core/session/getUserInfo';
import { recordOf } from '@/core/util/json';

export const CODE_APPLIED = 'gift:bindInviteCodeSuccess';

/** Accepts a friend's invitation. Never fails: the answer is the key of the text that tells how it went. */
export async function applyInviteCode(inviteCode: string): Promise<string> {
  try {
    const { code, data } = await bindInvitedCode({ inviteCode });
    return code === 1 && data.data?.result === true ? CODE_APPLIED : refusalText(code);
  } catch (error) {
    const { status, data } = recordOf(error);
    // Only the back end itself knows the code: an answer of the network's says nothing about it.
    return status === 200 ? refusalText(recordOf(data).code) : 'global:error.custom';
  }
}

function refusalText(code: unknown): string {
  if (code === 409) return 'gift:onlyOneInviteCode';
  if (code === 400) return 'gift:invalidInviteCode';
  return 'gift:bindInviteCodeFail';
}
