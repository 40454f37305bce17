/*
 * Lays the assets out in a virtualized grid whose card size is computed from the window width.
 * Cards report presses, ticks and changes to `content` or to the screen, and take their selection
 * and sheet state back from `content.state`. Scrolling close to the end asks the assets store for
 * another page. When there is nothing to list, a placeholder works out whether that means loading,
 * failure or emptiness.
 */
import { StyleSheet, useWindowDimensions, type NativeScrollEvent } from 'react-native';
import { useStore } from 'zustand';
import { useUserRecord } from '@/auth/useUserRecord';
import { useTranslation } from '@/i18n/useTranslation';
import { ListState } from '@/ui/loading/ListState';
import { NextPageFooter } from '@/ui/loading/NextPageFooter';
import NoScrollBarFlatList from '@/ui/paging/NoScrollBarFlatList';
import { COLUMN_WIDTH } from '@/ui/theme/Measures';
import type { Asset } from '../types';
import { useAssetsStore } from '../useAssetsStore';
import { AssetCard } from './AssetCard';
import type { MyContent } from './MyContent';
import { getQueryKey, DEFAULT_ASSET_QUERY_KEY } from '../assetPages';
import { queryOf, type AssetTypeOption } from './queries';

interface AssetGridProps {
  content: MyContent;
  /** Whoever is signed in. */
  userId: string | undefined;
  /** The list is theirs. Right after a sign-in it may not be, yet. */
  isOwner: boolean;
  assets: readonly Asset[];
  types: readonly AssetTypeOption[];
  onOpen: (asset: Asset) => void;
  onDrag: () => void;
}

const COLUMNS = 3;
/**
 * These measures feed both the arithmetic for the card size and the styles at the end.
 * `getItemLayout` also relies on `TOP` and `ROW_GAP`, so a padding or margin changed in the styles
 * alone would make the list compute wrong row positions.
 */
const SIDE_SPACE = 16;
const COLUMN_GAP = 10;
const ROW_GAP = 16;
const TOP = 10;

/** The assets as square cards, three to a row. */
export function AssetGrid({ content, userId, isOwner, assets, types, onOpen, onDrag }: AssetGridProps) {
  const { width, fontScale } = useWindowDimensions();
  // In a window 390 wide, and no narrower `COLUMN_WIDTH`, this leaves 390 - 32 - 20 = 338 for the
  // cards.
  const free = Math.min(width, COLUMN_WIDTH) - 2 * SIDE_SPACE - (COLUMNS - 1) * COLUMN_GAP;
  // Rounded down so that three cards never exceed the row: 338 / 3 gives 112. A row then takes 112
  // + 16 = 128, and row 2 starts at 10 + 2 * 128 = 266. Below 104 the cards turn compact, which
  // happens in windows narrower than 364.
  const side = Math.floor(free / COLUMNS);
  // While the list in the store is somebody else's, its loading must not show in this user's
  // footer.
  const isLoadingMore = useAssetsStore((state) => isOwner && state.isLoadingMore);
  const { isDeleting, selectedIds, sheet, sheetAsset } = useStore(content.state);

  // Built once per render, so that a card's tick is a quick lookup and not a search through the
  // array.
  const selected = new Set(selectedIds);
  // An empty name falls through to the label of the type, and a type without a known label is
  // given as it stands.
  const nameOf = ({ name, type = '' }: Asset) =>
    name || (types.find(({ value }) => value === type)?.label ?? type);
  return (
    <NoScrollBarFlatList
      data={assets}
      numColumns={COLUMNS}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <AssetCard
          item={item}
          accessibilityName={nameOf(item)}
          ownerUserId={userId}
          side={side}
          isCompact={side < 104 || fontScale > 1.2}
          isDeleteMode={isDeleting}
          isSelected={selected.has(item.id)}
          isStatusSheetOpen={sheet === 'asset' && sheetAsset?.id === item.id}
          onAssetChange={content.takeChange}
          onOpenStatus={content.openProgress}
          onOpenDetail={onOpen}
          onToggleSelect={content.toggle}
          onLongPressSelect={content.select}
        />
      )}
      getItemLayout={(_, row) => ({
        length: side + ROW_GAP,
        offset: TOP + (side + ROW_GAP) * row,
        index: row,
      })}
      initialNumToRender={9}
      maxToRenderPerBatch={9}
      updateCellsBatchingPeriod={50}
      windowSize={7}
      onScrollBeginDrag={onDrag}
      onScroll={({ nativeEvent }) => {
        // This can run for many scroll events in a row. In a list 700 high it begins once less
        // than 140 is left below, and not at all while the list rests at its top.
        if (isEndNear(nativeEvent)) void useAssetsStore.getState().loadMoreAssets();
      }}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="none"
      ListEmptyComponent={<NoAssets content={content} userId={userId} isOwner={isOwner} />}
      ListFooterComponent={<NextPageFooter isLoading={isLoadingMore} />}
      columnWrapperStyle={styles.row}
      contentContainerStyle={[styles.content, { paddingBottom: isDeleting ? 88 : 24 }]}
      style={styles.list}
    />
  );
}

/**
 * Asked while the user scrolls, so that no page comes that nobody goes for. The list itself tells of its end once, and
 * not again when the page couldn't be had.
 */
const isEndNear = ({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent): boolean =>
  contentOffset.y > 0 &&
  contentSize.height - contentOffset.y - layoutMeasurement.height < 0.2 * layoutMeasurement.height;

/**
 * The order of the cases matters: the state of the user record goes first, then a missing user,
 * and the list itself comes last.
 */
function NoAssets({ content, userId, isOwner }: Pick<AssetGridProps, 'content' | 'userId' | 'isOwner'>) {
  const { getTranslation: t } = useTranslation();
  // Compares whole query keys, so a filter counts only if it changes the query. Text still waiting
  // in the search field doesn't.
  const isFiltered = useStore(
    content.state,
    (filters) => getQueryKey(queryOf(filters)) !== DEFAULT_ASSET_QUERY_KEY,
  );
  const record = useUserRecord();
  const list = useAssetsStore(({ isLoading, lastUpdatedAt }) => {
    if (isLoading || !isOwner) return 'loading';
    // Nothing is loading and no update was ever noted, so the list was not received. Calling it
    // empty would be untrue.
    return lastUpdatedAt === 0 ? 'failed' : 'empty';
  });
  // Without a user `isOwner` is false, and `list` would stay at 'loading' for good.
  const ofUser = userId ? list : 'empty';
  return (
    <ListState
      state={record === 'known' ? ofUser : record}
      text={t(isFiltered ? 'assets:assets.noResults' : 'assets:assets.empty')}
      onRetry={content.load}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { flexGrow: 1, paddingTop: TOP, paddingHorizontal: SIDE_SPACE },
  row: { gap: COLUMN_GAP, marginBottom: ROW_GAP },
});
