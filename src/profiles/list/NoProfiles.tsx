import { useStore } from 'zustand';
import { useTranslation } from '@/i18n/useTranslation';
import { ListState } from '@/ui/loading/ListState';
import type { ProfilePager } from './ProfilePager';

interface NoProfilesProps {
  pager: ProfilePager;
  isAuthenticated: boolean;
  /** Left out, guests read only what a sign-in is good for. */
  onSignIn?: () => void;
  /** It stands in a dialog. */
  isSmall?: boolean;
}

/** Stands in place of an empty list. */
export function NoProfiles({ pager, isAuthenticated, onSignIn, isSmall }: NoProfilesProps) {
  const { getTranslation: t } = useTranslation();
  const state = useStore(pager.activity, ({ isLoading, missing }) =>
    isLoading ? 'loading' : missing ? 'failed' : 'empty',
  );
  return (
    <ListState
      isSmall={isSmall}
      state={isAuthenticated ? state : 'empty'}
      text={t(isAuthenticated ? 'main:empty' : 'main:saveHint')}
      action={
        !isAuthenticated && onSignIn ? { label: t('me:memory.loginAction'), onPress: onSignIn } : undefined
      }
      onRetry={() => pager.reload('refresh')}
    />
  );
}
