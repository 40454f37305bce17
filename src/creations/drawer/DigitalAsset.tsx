import { useRouter } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useAuth } from '@/auth/useAuth';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import { DEFAULT_ASSET_QUERY_KEY } from '../assetPages';
import { PREVIEW_SIZE } from '../assetPreview';
import { useAssetsStore } from '../useAssetsStore';
import { AssetTile } from './AssetTile';
import { DigitalAssetSkeleton, row } from './DigitalAssetSkeleton';

interface DigitalAssetProps {
  /** The drawer around it. */
  isOpen: boolean;
  /** Closes the drawer, before the way leads on. */
  onNavigate: () => void;
}

/** The newest documents and pictures of the user, with the way to all of them. Who has none sees nothing. */
export function DigitalAsset({ isOpen, onNavigate }: DigitalAssetProps) {
  const { isAuthenticated, userInfo } = useAuth();
  const userId = isAuthenticated ? userInfo?.id : undefined;
  const title = useTranslation().getTranslation('home:myContent');
  const { TEXT, BORDER } = useTheme().colors;
  const router = useRouter();
  const { assets, isLoadingFirst } = useNewestAssets(userId);
  useFreshPreview(isOpen, userId);
  if (!userId) return null;
  if (assets.length === 0) return isLoadingFirst ? <DigitalAssetSkeleton /> : null;

  const openAll = () => {
    onNavigate();
    router.push('/home/asset');
  };
  return (
    <View style={[row.frame, { borderColor: BORDER.TERTIARY }]}>
      <NativePressable accessibilityLabel={title} onPress={openAll} style={row.header}>
        <Text numberOfLines={1} style={[styles.title, { color: TEXT.PRIMARY }]}>
          {title}
        </Text>
        <ChevronRight size={18} color={TEXT.TERTIARY} />
      </NativePressable>
      <View style={row.tiles}>
        {Array.from({ length: PREVIEW_SIZE }, (_, place) => {
          const asset = assets[place];
          if (!asset) return <View key={place} style={row.tile} />;
          return <AssetTile key={asset.id} asset={asset} userId={userId} onPress={openAll} />;
        })}
      </View>
    </View>
  );
}

/** From the preview, or from the list while there is none. What belongs to another user doesn't count. */
function useNewestAssets(userId: string | undefined) {
  const preview = useAssetsStore((state) =>
    state.previewUserId === userId ? state.previewAssets : undefined,
  );
  const listed = useAssetsStore((state) =>
    state.ownerUserId === userId ? state.assetsCache[DEFAULT_ASSET_QUERY_KEY]?.assets : undefined,
  );
  const isLoadingFirst = useAssetsStore(
    (state) =>
      state.previewUserId === userId && state.isPreviewLoading && state.previewRequestSettledAt === 0,
  );
  const assets = (preview?.length ? preview : listed) ?? [];
  return { assets: assets.slice(0, PREVIEW_SIZE), isLoadingFirst };
}

/** Shows at once what is known, and asks the server while the drawer is open. */
function useFreshPreview(isOpen: boolean, userId: string | undefined): void {
  const settledAt = useAssetsStore((state) =>
    state.previewUserId === userId ? state.previewRequestSettledAt : 0,
  );
  const hasAsked = useRef(false);
  useEffect(() => {
    hasAsked.current = false;
    if (userId) void useAssetsStore.getState().hydratePreviewAssetsFromCache({ userId });
  }, [userId]);

  useEffect(() => {
    if (!isOpen || !userId) return;
    const { previewFailures, refreshPreviewAssets } = useAssetsStore.getState();
    const ask = () => {
      const force = !hasAsked.current && settledAt === 0;
      hasAsked.current = true;
      void refreshPreviewAssets({ userId, force });
    };
    const pause = settledAt + pauseAfter(previewFailures) - Date.now();
    if (previewFailures === 0 || pause <= 0) return ask();
    const timer = setTimeout(ask, pause);
    return () => clearTimeout(timer);
  }, [isOpen, userId, settledAt]);
}

/** A server in trouble is left in peace longer each time, for five minutes at most. */
const pauseAfter = (failures: number) => Math.min(2000 * 2 ** failures, 300_000);

const styles = StyleSheet.create({
  title: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '600' },
});
