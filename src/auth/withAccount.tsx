import { Redirect, usePathname, type Href } from 'expo-router';
import { useEffect, useState, type ComponentType } from 'react';
import { useAuthStore } from '@/core/session/useAuthStore';

interface GuestRules {
  /** Where guests go; by default to the sign-in, from which they come back. */
  elsewhere?: Href;
  /** The screen also speaks to somebody whose session has just ended. */
  isForLeavers?: boolean;
}

/**
 * For screens that mean nothing without an account, though a link or a reload can open them to guests. Who signs out
 * while the screen is open isn't sent away: the sign-out leads on by itself.
 */
export function withAccount<Props extends object>(
  Screen: ComponentType<Props>,
  { elsewhere, isForLeavers = false }: GuestRules = {},
) {
  return function ScreenWithAccount(props: Props) {
    const [isOpen] = useState(() => {
      const { isAuthenticated, authVersion } = useAuthStore.getState();
      return isAuthenticated || (isForLeavers && authVersion > 0);
    });
    if (isOpen) return <Screen {...props} />;
    return elsewhere ? <Redirect href={elsewhere} /> : <SignInFirst />;
  };
}

function SignInFirst() {
  const [wanted] = useState(usePathname());
  useEffect(() => void useAuthStore.getState().setLoginRedirectBackURL(wanted), [wanted]);
  return <Redirect href="/(auth)/login" />;
}
