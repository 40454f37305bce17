import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { AppImage } from '@/ui/media/AppImage';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useRetryOnReturn } from '@/ui/util/useRetryOnReturn';
import { getAssetThumbnailSource, thumbnailCacheKey } from './assetThumbnail';
import type { Asset } from './types';

interface AssetCoverProps {
  asset: Asset;
  userId: string | undefined;
  /** Also on top of its picture. */
  showsName?: boolean;
}

/** What a finished asset looks like on its card: its picture, or its name for want of one. */
export function AssetCover({ asset, userId, showsName = false }: AssetCoverProps) {
  const { getTranslation: t } = useTranslation();
  const { TEXT } = useTheme().colors;
  const { name, thumbnailUrl } = asset;
  const [lostUrl, setLostUrl] = useState<string>();
  useRetryOnReturn(lostUrl !== undefined, () => setLostUrl(undefined));
  const picture = getAssetThumbnailSource(asset);
  if (!picture || (thumbnailUrl && thumbnailUrl === lostUrl)) {
    return (
      <View style={styles.words}>
        <Text numberOfLines={4} maxFontSizeMultiplier={1.2} style={[styles.text, { color: TEXT.SECONDARY }]}>
          {name || t('home:assetEmpty')}
        </Text>
      </View>
    );
  }
  return (
    <>
      <AppImage
        source={picture}
        cacheKey={thumbnailCacheKey(userId, asset)}
        contentFit="cover"
        onError={() => setLostUrl(thumbnailUrl)}
        style={StyleSheet.absoluteFill}
      />
      {showsName && <NameStrip name={name} />}
    </>
  );
}

/** Along the lower edge of a card. */
export const NameStrip = ({ name }: Pick<Asset, 'name'>) =>
  name ? (
    <View style={styles.strip}>
      <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={styles.name}>
        {name}
      </Text>
    </View>
  ) : null;

const styles = StyleSheet.create({
  words: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: SPACE.S },
  text: { fontSize: 12, lineHeight: 17, textAlign: 'center' },
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingHorizontal: SPACE.S,
    paddingVertical: SPACE.XS,
    backgroundColor: 'rgba(0, 0, 0, 0.28)',
  },
  name: {
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '500',
    color: '#FFFFFF',
    // The picture beneath may be nearly white.
    textShadowColor: 'rgba(0, 0, 0, 0.75)',
    textShadowRadius: 3,
  },
});
