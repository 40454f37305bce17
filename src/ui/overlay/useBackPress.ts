import { useEffect, useEffectEvent } from 'react';
import { backButton } from '@/platform/backButton';

/** While active, the way back (the hardware button, Escape in a browser) ends here. */
export function useBackPress(isActive: boolean, onBack: () => void): void {
  const press = useEffectEvent(() => {
    onBack();
    return true;
  });
  useEffect(() => (isActive ? backButton.listen(() => press()) : undefined), [isActive]);
}
