import { useStore } from 'zustand';
import { useTranslation } from '@/i18n/useTranslation';
import SearchInput from '@/ui/controls/SearchInput';
import { CAPPED } from './ContainerView';
import type { ProfilePager } from './ProfilePager';

interface ProfileSearchProps {
  pager: ProfilePager;
  /** A search begins. */
  onSearch?: () => void;
}

/** The only thing that is drawn anew while the user types. */
export function ProfileSearch({ pager, onSearch }: ProfileSearchProps) {
  const { getTranslation } = useTranslation();
  const searchText = useStore(pager.activity, (activity) => activity.searchText);
  return (
    <SearchInput
      {...CAPPED}
      placeholder={getTranslation('main:search.placeholder')}
      value={searchText}
      onChangeText={(text) => pager.search(text, onSearch)}
    />
  );
}
