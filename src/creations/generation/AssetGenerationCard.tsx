import { AssetGenerationCardContent } from './AssetGenerationCardContent';
import { useAssetGeneration, type AssetGenerationInputs } from './useAssetGeneration';

export { AssetStatusIcon } from './AssetStatusIcon';

/** Stands in a conversation for an asset that is being made again, or whose making has failed. */
export function AssetGenerationCard(inputs: AssetGenerationInputs) {
  const { status, disabled, pendingAction, retry } = useAssetGeneration(inputs);
  return (
    <AssetGenerationCardContent
      status={status}
      disabled={disabled}
      pendingAction={pendingAction}
      onRetry={retry}
    />
  );
}
