import { DeletionBar } from '@/ui/overlay/DeletionBar';
import { useProfilesByUserStore } from '../useProfilesByUserStore';

interface DeleteBarProps {
  visible: boolean;
  onRequestClose: () => void;
  onDelete: () => void;
}

/** Stands under the list while profiles are ticked to be deleted. */
export function DeleteBar(props: DeleteBarProps) {
  const { profilesByUser, checkDeleteData, updateCheckDeleteData } = useProfilesByUserStore();
  return (
    <DeletionBar
      {...props}
      selectedCount={checkDeleteData.length}
      totalCount={profilesByUser.length}
      onSelectAll={(isSelected) => updateCheckDeleteData(isSelected ? profilesByUser : [])}
    />
  );
}
