/*
 * Draws one chip for each entry of RELATION_LIST_FILTERS and reports the tapped one, but keeps no
 * choice itself: the highlight moves only when the parent passes the new value back as `selected`.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { SPACE } from '@/ui/theme/Measures';
import { Chip } from '../Chip';
import { RELATION_LIST_FILTERS } from './MatchList';

/**
 * Derived from the list, so an entry added there is accepted here too; it then also needs a text
 * under relationship_match:filters.
 */
type Filter = (typeof RELATION_LIST_FILTERS)[number];

interface MatchFiltersProps {
  selected: Filter;
  onSelect: (filter: Filter) => void;
}

/** Chips in one row that scrolls. */
export function MatchFilters({ selected, onSelect }: MatchFiltersProps) {
  const { getTranslation: t } = useTranslation();
  return (
    <View>
      <NoScrollBarScrollView horizontal contentContainerStyle={styles.row}>
        {RELATION_LIST_FILTERS.map((filter) => (
          <Chip
            key={filter}
            label={t(`relationship_match:filters.${filter}`)}
            isSelected={filter === selected}
            onPress={() => onSelect(filter)}
          />
        ))}
      </NoScrollBarScrollView>
    </View>
  );
}

const styles = StyleSheet.create({ row: { gap: SPACE.S, paddingHorizontal: SPACE.L } });
