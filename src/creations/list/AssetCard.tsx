/*
 * Draws one square of the asset grid: the cover once the asset is finished, otherwise its status
 * and name. The status, worked out from `item`, and the delete mode together decide what a press
 * does. While an asset is being made, an invisible `AssetStatusSync` polls for it and hands the
 * answers to `onAssetChange`; the card itself changes only when the list passes a new `item`.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import CheckBox from '@/ui/controls/CheckBox';
import NativePressable from '@/ui/controls/NativePressable';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import { outOfReach } from '@/ui/util/outOfReach';
import { AssetCover, NameStrip } from '../AssetCover';
import { canDeleteAsset, getAssetStatus } from '../assetGeneration';
import { AssetStatusIcon } from '../generation/AssetStatusIcon';
import { useAssetGeneration } from '../generation/useAssetGeneration';
import type { Asset } from '../types';

/**
 * `memo` compares these one by one. The callbacks receive the asset as an argument, so the same
 * functions can serve all cards; new functions at each render of the list would make every card
 * draw again.
 */
interface AssetCardProps {
  item: Asset;
  /** The name of the asset, or of its kind. */
  accessibilityName: string;
  ownerUserId: string | undefined;
  side: number;
  /** There is little room, or the texts are large. */
  isCompact: boolean;
  isDeleteMode: boolean;
  isSelected: boolean;
  /** A sheet shows how this asset is doing, and asks for it. */
  isStatusSheetOpen: boolean;
  /**
   * Called for each answer that is applied, even if nothing in it is new.
   */
  onAssetChange: (asset: Asset) => void;
  onOpenStatus: (asset: Asset) => void;
  onOpenDetail: (asset: Asset) => void;
  onToggleSelect: (asset: Asset) => void;
  onLongPressSelect: (asset: Asset) => void;
}

/** The list asks for every card again whenever it adds some: only those that change are drawn. */
export const AssetCard = memo(function AssetCard(props: AssetCardProps) {
  const { item, side, isCompact, isDeleteMode, isSelected } = props;
  const { getTranslation: t } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  // Worked out and not read from `item.status`, which may be empty for an asset that is finished.
  const status = getAssetStatus(item);
  const isFinished = status === 'SUCCESS';
  const isDeletable = canDeleteAsset(item);
  // Only here is a tick shown and the selected state announced. In delete mode a card that can't
  // be deleted is disabled instead.
  const canTick = isDeleteMode && isDeletable;
  // Empty for a finished asset, and `filter(Boolean)` then drops it: the label is `Year` and not
  // `Year, `. `STATUS_TEXTS` has no entry for `SUCCESS`, so the check has to come first.
  const statusText = isFinished ? '' : t(STATUS_TEXTS[status]);

  // Delete mode goes first, so that ticking a card never opens its detail or status as well.
  const press = () => {
    if (isDeleteMode) props.onToggleSelect(item);
    else if (isFinished) props.onOpenDetail(item);
    else props.onOpenStatus(item);
  };
  // The tick and the sync are siblings of the pressable, outside its clipped corners. The sync is
  // unmounted while the status sheet is open, which keeps the card and the sheet from both asking
  // about the same asset.
  return (
    <View style={{ width: side, height: side }}>
      <NativePressable
        accessibilityLabel={[props.accessibilityName, statusText].filter(Boolean).join(', ')}
        accessibilityState={canTick ? { selected: isSelected } : undefined}
        disabled={isDeleteMode && !isDeletable}
        delayLongPress={300}
        onPress={press}
        onLongPress={isDeletable ? () => props.onLongPressSelect(item) : undefined}
        style={[styles.card, { backgroundColor: BACKGROUND.CARD_LIGHT, borderColor: BORDER.TERTIARY }]}
      >
        {isFinished ? (
          <AssetCover showsName asset={item} userId={props.ownerUserId} />
        ) : (
          <>
            <View style={[styles.status, isCompact && styles.inRow]}>
              <AssetStatusIcon status={status} size={isCompact ? 18 : 24} />
              <ShrinkingText
                minimumFontScale={0.75}
                maxFontSizeMultiplier={1.3}
                style={[styles.text, { color: TEXT.SECONDARY }]}
              >
                {isCompact && status === 'FAILED' ? t('assets:assets.status.FAILED') : statusText}
              </ShrinkingText>
            </View>
            <NameStrip name={item.name} />
          </>
        )}
      </NativePressable>
      {canTick && (
        // The whole card can be pressed: this only shows whether it is selected.
        <View {...outOfReach(true)} style={styles.box}>
          <CheckBox onlyBox isChecked={isSelected} />
        </View>
      )}
      {status === 'PROCESSING' && !props.isStatusSheetOpen && (
        <AssetStatusSync item={item} onChange={props.onAssetChange} />
      )}
    </View>
  );
});

/** Asks again and again how the asset is doing, as long as its card can be seen. */
function AssetStatusSync({ item, onChange }: { item: Asset; onChange: (asset: Asset) => void }) {
  const { id, status, retryCount, retryable } = item;
  // Only the following is wanted: `disabled` turns the returned `retry` into a no-op, and without
  // `checkOnFocus` the first question comes after the polling pause. Otherwise a grid with ten
  // unfinished assets would send ten questions at once on coming to the front.
  useAssetGeneration({ id, status, retryCount, retryable, disabled: true, checkOnFocus: false, onChange });
  return null;
}

/**
 * A deleted asset borrows the text for a failed one.
 */
const STATUS_TEXTS = {
  FAILED: 'chat:instructionRetryCard.title',
  PROCESSING: 'chat:instructionRetryCard.processingButton',
  DELETED: 'assets:assets.status.FAILED',
} as const;

/**
 * `overflow` clips the cover to the rounded corners. In `box` the radius of 10 is half of 20,
 * which makes a circle, and `pointerEvents` lets a touch on it reach the card below.
 */
const styles = StyleSheet.create({
  card: { flex: 1, borderRadius: RADIUS.CARD, borderWidth: 1, overflow: 'hidden' },
  status: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACE.XS, padding: SPACE.S },
  inRow: { flexDirection: 'row', padding: SPACE.XS },
  text: { flexShrink: 1, fontSize: 12, lineHeight: 17, textAlign: 'center' },
  // Its ring would be lost on a picture.
  box: {
    position: 'absolute',
    top: SPACE.XS,
    left: SPACE.XS,
    width: 20,
    height: 20,
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.8)',
    pointerEvents: 'none',
  },
});
