import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import SmoothBottomSheet from '@/ui/overlay/SmoothBottomSheet';
import { useAfterClosing } from '@/ui/overlay/useAfterClosing';
import { useLatest } from '@/ui/util/useLatest';
import { getAssetStatus } from '../assetGeneration';
import { useAssetGeneration } from '../generation/useAssetGeneration';
import type { Asset } from '../types';
import { AssetStatusSheetContent } from './AssetStatusSheetContent';

interface AssetStatusSheetProps {
  asset: Asset;
  visible: boolean;
  /** Hears of every answer about the asset. */
  onChange: (asset: Asset) => void;
  onClose: () => void;
  /** The sheet has gone from the screen. */
  onDismiss: () => void;
  /** Comes after `onDismiss`: a question can't open over a sheet that is still leaving. */
  onDelete: (asset: Asset) => void;
}

/** How far an asset is, or what can be done about a failed one. Each asset and user has a sheet of their own. */
export function AssetStatusSheet(props: AssetStatusSheetProps) {
  const { asset, visible, onChange, onDismiss, onDelete } = props;
  const { id, name = '', retryable } = asset;
  const onClose = useLatest(props.onClose);
  const isFocused = useIsFocused();
  const generation = useAssetGeneration({
    id,
    status: asset.status,
    retryCount: asset.retryCount ?? 0,
    retryable,
    disabled: !visible,
    onChange,
  });
  const status = getAssetStatus(generation);
  const isOver = status === 'SUCCESS' || status === 'DELETED';
  useEffect(() => {
    if (visible && isOver) onClose.current();
  }, [visible, isOver, onClose]);

  const { doAfterClosing, finishClosing } = useAfterClosing();
  return (
    <SmoothBottomSheet
      visible={visible}
      onRequestClose={props.onClose}
      onDismiss={() => {
        onDismiss();
        finishClosing();
      }}
      keyboardAvoidBehavior="none"
      contentStyle={{ paddingHorizontal: 20 }}
    >
      <AssetStatusSheetContent
        name={name}
        animationActive={visible && isFocused}
        status={status}
        retryCount={generation.retryCount}
        disabled={generation.disabled}
        pendingAction={generation.pendingAction}
        onRetry={generation.retry}
        onDelete={() => {
          if (status !== 'FAILED') return;
          doAfterClosing(() => onDelete({ ...asset, status }));
          props.onClose();
        }}
      />
    </SmoothBottomSheet>
  );
}
