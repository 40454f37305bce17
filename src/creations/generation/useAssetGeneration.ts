import { useFocusEffect } from 'expo-router';
import { useCallback, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useAuth } from '@/auth/useAuth';
import { useLatest } from '@/ui/util/useLatest';
import type { Asset } from '../types';
import { AssetGeneration, type KnownGeneration } from './AssetGeneration';

export interface AssetGenerationInputs extends KnownGeneration {
  id: string;
  /** Nothing may be done to the asset now; its status is followed all the same. */
  disabled?: boolean;
  /** Asks for the status whenever the screen comes to the front. */
  checkOnFocus?: boolean;
  onChange?: (asset: Asset) => void;
}

/** How an asset is doing, kept up to date while its screen is in front, with the way to have it made again. */
export function useAssetGeneration(inputs: AssetGenerationInputs) {
  const { id, status, retryCount = 0, retryable, disabled = false, checkOnFocus = true } = inputs;
  const userId = useAuth().userInfo?.id;
  const onChange = useLatest(inputs.onChange);
  const [generation] = useState(
    () => new AssetGeneration({ status, retryCount, retryable }, (asset) => onChange.current?.(asset)),
  );
  const held = useStore(generation.state);

  useLayoutEffect(
    () => generation.adopt({ status, retryCount, retryable }),
    [generation, id, status, retryCount, retryable],
  );
  useFocusEffect(
    useCallback(() => generation.watch({ id, userId }, checkOnFocus), [generation, id, userId, checkOnFocus]),
  );

  return {
    status: held.status,
    retryCount: held.retryCount ?? 0,
    retryable: held.retryable,
    pendingAction: held.pendingAction,
    disabled: disabled || held.isChecking || held.pendingAction !== null,
    retry: () => {
      if (!disabled) void generation.retry();
    },
  };
}
