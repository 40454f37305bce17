/*
 * Draws one asset as a pressable tile whose content depends on its status. A finished asset shows
 * its cover; with any other status an icon and a short text take that place. The tile keeps no
 * state and derives everything from the asset, the theme and the translations on each render.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AssetCover } from '../AssetCover';
import { getAssetStatus } from '../assetGeneration';
import { AssetStatusIcon } from '../generation/AssetStatusIcon';
import type { Asset } from '../types';
import { row } from './DigitalAssetSkeleton';

interface AssetTileProps {
  asset: Asset;
  userId: string;
  onPress: () => void;
}

/** An asset in the drawer: its picture, its name for want of one, or how far it is. */
export function AssetTile({ asset, userId, onPress }: AssetTileProps) {
  const { getTranslation: t } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  const status = getAssetStatus(asset);
  const isFinished = status === 'SUCCESS';
  // An empty name falls back to the translated text too, not just a missing one.
  const name = asset.name || t('home:assetEmpty');
  // The status is part of the translation key, so a new status needs a text of its own: `SUCCESS`
  // is looked up as `assets:assets.status.SUCCESS`.
  const statusText = t(`assets:assets.status.${status}`);
  // An unfinished tile draws no name, so its label carries both the name and the status for screen
  // readers.
  return (
    <NativePressable
      accessibilityLabel={isFinished ? name : `${name}, ${statusText}`}
      onPress={onPress}
      style={[
        row.tile,
        styles.tile,
        { borderColor: BORDER.TERTIARY, backgroundColor: BACKGROUND.CARD_LIGHT },
      ]}
    >
      {isFinished ? (
        <AssetCover asset={asset} userId={userId} />
      ) : (
        <View style={styles.status}>
          <AssetStatusIcon status={status} />
          <ShrinkingText
            minimumFontScale={0.75}
            maxFontSizeMultiplier={1.15}
            style={[styles.text, { color: TEXT.SECONDARY }]}
          >
            {statusText}
          </ShrinkingText>
        </View>
      )}
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  tile: { borderWidth: 1, overflow: 'hidden' },
  status: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACE.XS, padding: SPACE.XS },
  text: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
});
