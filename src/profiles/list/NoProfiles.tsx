import { useStore } from 'zustand';
import { useTranslation } from '@/i18n/useTranslation';
import { EmptyState } from '@/ui/loading/EmptyState';
import { AI_ICONS } from '@/ui/theme/Images';
import { useRetryOnReturn } from '@/ui/util/useRetryOnReturn';
import type { ProfilePager } from './ProfilePager';

interface NoProfilesProps {
  pager: ProfilePager;
  isAuthenticated: boolean;
}

/** Stands in place of an empty list. */
export function NoProfiles({ pager, isAuthenticated }: NoProfilesProps) {
  const { getTranslation: t } = useTranslation();
  const isMissing = useStore(pager.activity, (activity) => activity.missing !== undefined);
  useRetryOnReturn(isAuthenticated && isMissing, () => pager.refresh());
  // Who keeps profiles must not read that there are none, only because nobody answered.
  const emptyText = isMissing ? 'global:error.custom' : 'main:empty';
  return (
    <EmptyState
      picture={AI_ICONS.HISTORY_EMPTY}
      text={t(isAuthenticated ? emptyText : 'main:saveHint')}
      // Not everybody can pull the list down.
      action={
        isAuthenticated && isMissing
          ? { label: t('global:info.retry'), onPress: () => pager.refresh() }
          : undefined
      }
    />
  );
}
