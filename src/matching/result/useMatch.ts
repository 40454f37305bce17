/*
 * Each answer is stored with the id and attempt it was requested for; comparing these with the
 * current ones tells whether it may be shown and whether loading is over.
 */
import { useEffect, useState } from 'react';
import { useRetryOnReturn } from '@/ui/util/useRetryOnReturn';
import { getRelationshipMatchAsset } from '../api/relationshipMatch';
import type { RelationMatchAsset } from '../types';

/** Reads a match as soon as somebody is signed in. What is shown stays until a newer answer is there. */
export function useMatch(id: string, isSignedIn: boolean) {
  const [attempt, setAttempt] = useState(1);
  const [answer, setAnswer] = useState<{ id: string; attempt: number; match: RelationMatchAsset | null }>();

  useEffect(() => {
    if (!id || !isSignedIn) return;
    // The cleanup clears this, so a slow answer to an earlier id or attempt can't replace a newer
    // one.
    let isCurrent = true;
    const take = (match: RelationMatchAsset | null) => {
      if (isCurrent) setAnswer({ id, attempt, match });
    };
    // A failure counts as an answer of null, which ends the loading.
    getRelationshipMatchAsset(id).then(take, () => take(null));
    return () => {
      isCurrent = false;
    };
  }, [id, isSignedIn, attempt]);

  // After a retry the attempt is 2 and the answer's still 1, so loading starts again while the old
  // match stays visible.
  const isAnswered = answer?.id === id && answer.attempt === attempt;
  const retry = () => setAttempt(attempt + 1);
  useRetryOnReturn(isAnswered && !answer.match, retry);
  return {
    match: answer?.id === id ? answer.match : null,
    isLoading: !isSignedIn || (id !== '' && !isAnswered),
    retry,
  };
}
