import { useEffect, useEffectEvent, useState } from 'react';
import { signedInAccount } from '@/core/session/authSession';
import { draftOf, forgetDraft, leaveDraft } from '@/core/session/drafts';

/** The text of a field for more than a line. Where the server ends the session meanwhile, it waits for its writer. */
export function useDraft(place: string) {
  const [text, setText] = useState(() => draftOf(place));
  const leave = useEffectEvent((writer: string) => leaveDraft(place, text, writer));
  useEffect(() => {
    const writer = signedInAccount();
    forgetDraft(place);
    return () => leave(writer);
  }, [place]);
  return [text, setText] as const;
}
