import { useStore } from 'zustand';
import { useTranslation } from '@/i18n/useTranslation';
import { ListState } from '@/ui/loading/ListState';
import type { ProfilePager } from './ProfilePager';

interface NoProfilesProps {
  pager: ProfilePager;
  isAuthenticated: boolean;
}

/** Stands in place of an empty list. */
export function NoProfiles({ pager, isAuthenticated }: NoProfilesProps) {
  const { getTranslation: t } = useTranslation();
  const state = useStore(pager.activity, ({ isLoading, missing }) =>
    isLoading ? 'loading' : missing ? 'failed' : 'empty',
  );
  return (
    <ListState
      state={isAuthenticated ? state : 'empty'}
      text={t(isAuthenticated ? 'main:empty' : 'main:saveHint')}
      onRetry={() => pager.reload('refresh')}
    />
  );
}
