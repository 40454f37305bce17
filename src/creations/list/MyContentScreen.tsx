/*
 * Puts the list of the user's assets together with its filter bar, sheets, delete question and
 * detail view. One `MyContent` holds the filters, ticks and open sheets, one `OpenedAsset` holds
 * what the detail view shows, and the assets themselves live in the shared store. Each time the
 * screen gains focus the filters start afresh and a load begins; losing focus closes what is open.
 * Store data is used only if its owner is the signed-in user.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import Trash2 from 'lucide-react-native/icons/trash-2';
import X from 'lucide-react-native/icons/x';
import { useCallback, useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { useAuth } from '@/auth/useAuth';
import { logFailure } from '@/core/logs/logFailure';
import { tryUntilDone } from '@/core/util/tryUntilDone';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { Screen } from '@/ui/controls/Screen';
import { useTapOnlyTouch } from '@/ui/controls/useTapOnlyPress';
import DeleteModal from '@/ui/overlay/DeleteModal';
import { useTheme } from '@/ui/theme/ThemeContext';
import { getAssetConfig, type AssetTypeName } from '../api/assets';
import { canDeleteAsset, getAssetStatus } from '../assetGeneration';
import { AssetDetailModal } from '../detail/AssetDetailModal';
import type { Asset } from '../types';
import { useAssetsStore } from '../useAssetsStore';
import { AssetDeleteBar } from './AssetDeleteBar';
import { AssetFilterBar } from './AssetFilterBar';
import { AssetGrid } from './AssetGrid';
import { AssetOptionSheet } from './AssetOptionSheet';
import { AssetStatusSheet } from './AssetStatusSheet';
import { MyContent } from './MyContent';
import { OpenedAsset } from './OpenedAsset';
import { SORTS, statusLabel, STATUSES, typeOptions, type AssetSort } from './queries';

/**
 * One shared array, so that the selector below returns the same reference each time. A new `[]`
 * per call would look like a change to zustand at every check and could make the screen render
 * without end.
 */
const NOTHING: readonly Asset[] = [];

/** All documents and pictures that agents have made for the user: to find, read, try again and delete. */
export default function MyContentScreen() {
  const { getTranslation: t, language } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const router = useRouter();
  const userId = useAuth().userInfo?.id;
  // The initializer runs once per mount, so filters and ticks survive renders. The children
  // subscribe to the store of this very instance.
  const [content] = useState(() => new MyContent());
  const [opened] = useState(() => new OpenedAsset());
  const types = typeOptions(useAssetTypes(userId), language);
  const touch = useTapOnlyTouch(Keyboard.dismiss);

  // The store may still hold the list of an earlier user just after a change of account. Whatever
  // is read from it below depends on this check.
  const isOwner = useAssetsStore((state) => userId !== undefined && state.ownerUserId === userId);
  const assets = useAssetsStore((state) => (isOwner ? state.assets : NOTHING));
  const total = useAssetsStore((state) => {
    if (!userId) return 0;
    // A zero is believed only after an update was noted. With `total` 0 and `lastUpdatedAt` 0 the
    // result is `undefined` and the bar shows no number, whereas a `total` of 5 is shown at once.
    return isOwner && (state.total > 0 || state.lastUpdatedAt > 0) ? state.total : undefined;
  });
  // `sheet` says which sheet is visible, while `sheetAsset` keeps the progress sheet mounted. On
  // closing, `sheet` becomes null first and the asset stays until `onDismiss` calls
  // `forgetProgress`; otherwise the sheet would vanish in the middle of its closing animation.
  const { sort, status, sheet, sheetAsset, doomedIds } = useStore(content.state);

  // The callback must keep its identity between renders. `useFocusEffect` runs again whenever it
  // changes, and each run of `content.open` resets the filters and loads anew.
  useFocusEffect(
    useCallback(() => {
      if (!userId) return;
      const leave = content.open(userId);
      // Runs when the screen loses focus, and also when the user changes while it is in front. The
      // old user's pending search is then dropped before `open` is called for the new one.
      return () => {
        leave();
        opened.close();
      };
    }, [content, opened, userId]),
  );

  // Kept in state for the sake of a stable function, so the grid doesn't get a new `onOpen` with
  // each render.
  const [open] = useState(() => (asset: Asset) => {
    // This one type has a screen of its own, which is entered only after success. Before that, or
    // after a failure, a press here does nothing. All other types go to the detail view, whatever
    // their status.
    if (asset.type !== 'RELATION_MATCH') void opened.open(asset);
    else if (getAssetStatus(asset) === 'SUCCESS') {
      router.push({ pathname: '/relationship/[id]', params: { id: asset.id } });
    }
  });

  return (
    <Screen
      isList
      title={t('home:myContent')}
      right={<DeleteModeButton content={content} assets={assets} />}
      contentStyle={{ paddingBottom: bottom }}
    >
      <View {...touch.handlers} style={styles.fill}>
        <AssetFilterBar content={content} types={types} total={total} onDrag={touch.markTouchMoved} />
        <AssetGrid
          content={content}
          userId={userId}
          isOwner={isOwner}
          assets={assets}
          types={types}
          onOpen={open}
          onDrag={touch.markTouchMoved}
        />
      </View>
      <AssetDeleteBar content={content} assets={assets} />
      <AssetOptionSheet
        visible={sheet === 'sort'}
        title={t('assets:assets.filterSort')}
        options={(Object.keys(SORTS) as AssetSort[]).map((value) => ({
          value,
          label: t(SORTS[value].label),
        }))}
        value={sort}
        onChange={(value) => content.filter({ sort: value })}
        onClose={content.closeSheet}
      />
      <AssetOptionSheet
        visible={sheet === 'status'}
        title={t('assets:assets.filterStatus')}
        options={STATUSES.map((value) => ({ value, label: t(statusLabel(value)) }))}
        value={status}
        onChange={(value) => content.filter({ status: value })}
        onClose={content.closeSheet}
      />
      {sheetAsset && (
        <AssetStatusSheet
          key={`${userId}:${sheetAsset.id}`}
          asset={sheetAsset}
          visible={sheet === 'asset'}
          onChange={content.takeChange}
          onClose={content.closeSheet}
          onDismiss={content.forgetProgress}
          onDelete={content.askToDeleteOne}
        />
      )}
      <DeleteModal
        visible={doomedIds !== null}
        label={t('home:deleteAssetsConfirm')}
        closeModal={content.keepAll}
        confirmModal={content.deleteThem}
      />
      <OpenedAssetSheet opened={opened} />
    </Screen>
  );
}

/**
 * Subscribes to `opened.state` in a component of its own, so that loading and showing a detail
 * doesn't render the whole screen again.
 */
function OpenedAssetSheet({ opened }: { opened: OpenedAsset }) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  // `shown` may be missing while the modal is already visible, hence the empty content and the
  // optional fields below.
  const { isVisible, isLoading, shown } = useStore(opened.state);
  return (
    <AssetDetailModal
      visible={isVisible}
      content={shown?.content ?? ''}
      isLoading={isLoading}
      onClose={opened.close}
      colors={colors}
      getTranslation={getTranslation}
      downloadImageUrl={shown?.downloadUrl}
      assetId={shown?.assetId}
      assetType={shown?.assetType}
    />
  );
}

/** Begins the ticking, and ends it. */
function DeleteModeButton({ content, assets }: { content: MyContent; assets: readonly Asset[] }) {
  const { getTranslation: t } = useTranslation();
  const { TEXT } = useTheme().colors;
  // Selects the single flag, so typing in the search field or ticking a card doesn't render the
  // button again.
  const isDeleting = useStore(content.state, (state) => state.isDeleting);
  return isDeleting ? (
    <NativePressable
      accessibilityLabel={t('global:buttons.cancel')}
      hitSlop={4}
      onPress={content.stopDeleting}
      style={styles.headerButton}
    >
      <X size={20} color={TEXT.PRIMARY} />
    </NativePressable>
  ) : (
    <NativePressable
      accessibilityLabel={t('main:delete')}
      disabled={!assets.some(canDeleteAsset)}
      hitSlop={4}
      onPress={content.startDeleting}
      style={styles.headerButton}
    >
      <Trash2 size={20} color={assets.length > 0 ? TEXT.PRIMARY : TEXT.TERTIARY} />
    </NativePressable>
  );
}

/** The kinds of assets that the server knows. Without an answer the list can't be narrowed to one. */
function useAssetTypes(userId: string | undefined): readonly AssetTypeName[] {
  const [types, setTypes] = useState<readonly AssetTypeName[]>([]);
  useEffect(() => {
    if (!userId) return;
    // Belongs to this run of the effect. An answer that arrives after the user has changed or the
    // screen has gone finds it false and is dropped.
    let isCurrent = true;
    const stopTrying = tryUntilDone(async () => {
      try {
        const { data } = await getAssetConfig();
        // An answer without types counts as done as well, and leaves just the chip for all types.
        if (isCurrent) setTypes(data?.assetTypes ?? []);
        return true;
      } catch (error) {
        logFailure('[asset] getAssetConfig failed:', error);
        // Reports that this attempt didn't succeed. The error is caught here, so it doesn't reach
        // `tryUntilDone` as a rejection.
        return false;
      }
    });
    return () => {
      // Stopping the retries doesn't take back a request that is already on its way, so the flag
      // is needed besides `stopTrying`.
      isCurrent = false;
      stopTrying();
    };
  }, [userId]);
  return types;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  headerButton: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
});
