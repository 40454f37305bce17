import { signedInAccount } from '@/core/session/authSession';

interface Draft {
  userId: string;
  agentId: string;
  text: string;
}

/** The server may end a session in the middle of a sentence. Kept in memory only. */
let left: Draft | undefined;

/** For a composer that goes. Who is still signed in has left it by choice. */
export function leaveDraft(draft: Draft): void {
  if (draft.userId && draft.text.trim() && signedInAccount() !== draft.userId) left = draft;
}

/** Gives a text back once, to whoever wrote it and where it was written. */
export function takeDraft(agentId: string): string {
  if (left?.userId !== signedInAccount() || left.agentId !== agentId) return '';
  const { text } = left;
  left = undefined;
  return text;
}
