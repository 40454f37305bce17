/*
 * Connects the deletion state in `MyContent` with the general `DeletionBar`.
 */
import { useStore } from 'zustand';
import { DeletionBar } from '@/ui/overlay/DeletionBar';
import { canDeleteAsset, getDeletableAssetIds } from '../assetGeneration';
import type { Asset } from '../types';
import type { MyContent } from './MyContent';

interface AssetDeleteBarProps {
  content: MyContent;
  assets: readonly Asset[];
}

/** Stands under the grid while assets are ticked to be deleted. */
export function AssetDeleteBar({ content, assets }: AssetDeleteBarProps) {
  const { isDeleting, selectedIds, isDeletionRunning } = useStore(content.state);
  // Worked out at each render from the ticked ids and the current assets. The count shown and the
  // deletion both use this list, so the user is asked about exactly the number on the bar.
  const chosen = getDeletableAssetIds(selectedIds, assets);
  return (
    <DeletionBar
      visible={isDeleting}
      onRequestClose={content.stopDeleting}
      selectedCount={chosen.length}
      totalCount={assets.filter(canDeleteAsset).length}
      isBusy={isDeletionRunning}
      onSelectAll={(isSelected) => content.selectAll(isSelected)}
      onDelete={() => content.askToDelete(chosen)}
    />
  );
}
