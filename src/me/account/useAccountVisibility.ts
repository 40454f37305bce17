import { useEffect, useState } from 'react';
import { logFailure } from '@/core/logs/logFailure';
import { ACCOUNT_VISIBILITY_STORAGE_KEY_PREFIX } from '@/core/storage/StorageKeys';
import { keyValue } from '@/platform/keyValue';

/**
 * Whether a user wants to read the whole phone number and e-mail address. Each user of the device has their own choice;
 * until it is known, nothing is revealed.
 */
export function useAccountVisibility(userId: string | undefined) {
  const key = userId && `${ACCOUNT_VISIBILITY_STORAGE_KEY_PREFIX}:${userId}`;
  const [choice, setChoice] = useState<{ key?: string; isRevealed: boolean }>({ isRevealed: false });
  const isRevealed = choice.key === key && choice.isRevealed;

  useEffect(() => {
    if (!key) return;
    let isCurrent = true;
    keyValue.get(key).then(
      (stored) => {
        if (!isCurrent) return;
        // Whoever pressed the button before this was read has already chosen.
        setChoice((current) => (current.key === key ? current : { key, isRevealed: stored === 'true' }));
      },
      (error: unknown) => logFailure('Load account visibility preference failed:', error, 'warn'),
    );
    return () => {
      isCurrent = false;
    };
  }, [key]);

  const toggle = () => {
    setChoice({ key, isRevealed: !isRevealed });
    if (!key) return;
    keyValue
      .set(key, String(!isRevealed))
      .catch((error: unknown) => logFailure('Save account visibility preference failed:', error, 'warn'));
  };
  return { isRevealed, toggle };
}
