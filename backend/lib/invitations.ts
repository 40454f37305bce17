// Who came to the app through whom.
import { parseJson, recordOf, textOf } from '../../src/core/util/json';
import type { Store } from './store';
import { updateUser, users, type User } from './users';

/** An account takes one invitation, and never its own. */
export function acceptInvitation(
  store: Store,
  user: User,
  inviteCode: string,
): 'accepted' | 'unknown' | 'has another' {
  // People read codes to each other, and the app shows them with blanks between the signs.
  const wanted = inviteCode.replace(/\s/g, '').toUpperCase();
  const inviter = [...users(store).values()].find((other) => other.inviteCode === wanted);
  if (!inviter || inviter === user) return 'unknown';
  // The app repeats a call whose answer was lost.
  if (user.invitedBy === inviter.id) return 'accepted';
  if (user.invitedBy) return 'has another';
  updateUser(user, { invitedBy: inviter.id });
  updateUser(inviter, { invitedUserIds: [...inviter.invitedUserIds, user.id] });
  return 'accepted';
}

/** The code in the link that brought somebody to the app, as far as the app knows the link; "" without one. */
export function inviteCodeOf(metadata: Record<string, unknown>): string {
  const { singular_deepLink_deeplink: link, singular_deepLink_urlParameters: parameters } = metadata;
  const codeInLink = new URLSearchParams(textOf(link).split('?')[1]).get('inviteCode');
  return codeInLink || textOf(recordOf(parseJson(String(parameters))).inviteCode);
}
