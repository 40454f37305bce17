import { useIsFocused, useRouter } from 'expo-router';
import ArrowDownZA from 'lucide-react-native/icons/arrow-down-z-a';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Plus from 'lucide-react-native/icons/plus';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import DeleteModal from '@/ui/overlay/DeleteModal';
import Dropdown from '@/ui/overlay/Dropdown';
import { useTheme } from '@/ui/theme/ThemeContext';
import { deleteProfiles } from '../api/deleteProfiles';
import type { ProfileSortRule } from '../types';
import { useProfilesByUserStore, type ProfilesTool } from '../useProfilesByUserStore';
import { CAPPED } from './ContainerView';
import { DeleteBar } from './DeleteBar';
import { SortSheet } from './SortSheet';

interface AiHeaderRightProps {
  onBatchDeleteSuccess: (ids: string[]) => Promise<void>;
}

/** The menu of the profile list: add a profile, sort, delete many. It shares its state with the list through the store. */
export function AiHeaderRight({ onBatchDeleteSuccess }: AiHeaderRightProps) {
  const { colors } = useTheme();
  const { getTranslation: t } = useTranslation();
  const { trackEvent } = useEventTracking();
  const router = useRouter();
  // The list may stand in a tab and, over it, in a screen of its own. Only the one in front opens sheets and bars.
  const isFocused = useIsFocused();
  const tool = useProfilesByUserStore((state) => state.tool);
  const isEmpty = useProfilesByUserStore((state) => state.profilesByUser.length === 0);
  const { updateTool, updateSortRule, updateCheckDeleteData } = useProfilesByUserStore.getState();
  const [pendingSort, setPendingSort] = useState<ProfileSortRule>('');
  const [batchDialogVisible, setBatchDialogVisible] = useState(false);
  const track = (name: keyof typeof TRACKING_EVENTS, properties = {}) =>
    trackEvent(name, { page: PAGE_NAME.AI_REPORTS, ...properties });

  const choose = (value: string) => {
    updateTool(value as ProfilesTool);
    if (value === 'sort') setPendingSort(useProfilesByUserStore.getState().sortRule);
    if (value === 'add') {
      router.push('/ai/home');
      track('PROFILES_CLICK_CREATE_PROFILE');
    }
  };
  const sort = () => {
    updateTool('');
    updateSortRule(pendingSort);
    track('PROFILES_CLICK_SORT_CHANGE', { sort: pendingSort });
  };
  const deleteSelected = async () => {
    setBatchDialogVisible(false);
    track('PROFILES_CLICK_CONFIRM_BATCH_DELETE');
    const ids = useProfilesByUserStore.getState().checkDeleteData.map(({ id }) => id);
    try {
      const { code } = await deleteProfiles({ id: { $in: ids } });
      if (code === 1) await onBatchDeleteSuccess(ids);
    } catch (error) {
      // The ticks stay, to try again.
      return logFailure('Failed to delete profiles:', error);
    }
    const now = useProfilesByUserStore.getState();
    const tickedSince = now.checkDeleteData.filter(({ id }) => !ids.includes(id));
    updateCheckDeleteData(tickedSince);
    if (now.tool === 'delete' && tickedSince.length === 0) updateTool('');
  };

  const iconProps = { size: 16, color: colors.DROPDOWN.TEXT };
  const items = [
    { value: 'add', label: t('me:menu.addReport'), icon: <Plus {...iconProps} /> },
    {
      value: 'sort',
      label: t('main:historyOptions.desc1'),
      icon: <ArrowDownZA {...iconProps} />,
      disabled: isEmpty,
    },
    {
      value: 'delete',
      label: t('main:historyOptions.desc2'),
      icon: <Trash2 {...iconProps} />,
      disabled: isEmpty,
    },
  ];

  return (
    <>
      {tool === 'delete' ? (
        <NativePressable onPress={() => updateTool('')} hitSlop={8} style={styles.done}>
          <Text {...CAPPED} style={[styles.doneText, { color: colors.TEXT.QUATERNARY }]}>
            {t('main:done')}
          </Text>
        </NativePressable>
      ) : (
        <Dropdown
          accessibilityLabel={t('newHome:more')}
          label={
            <View style={styles.more}>
              <Ellipsis size={20} color={colors.TEXT.PRIMARY} />
            </View>
          }
          items={items}
          onValueChange={choose}
        />
      )}
      <DeleteBar
        visible={isFocused && tool === 'delete'}
        onRequestClose={() => updateTool('')}
        onDelete={() => setBatchDialogVisible(true)}
      />
      <SortSheet
        visible={isFocused && tool === 'sort'}
        sortRule={pendingSort}
        onChange={setPendingSort}
        onConfirm={sort}
        onRequestClose={() => updateTool('')}
      />
      <DeleteModal
        visible={batchDialogVisible}
        label={t('dashboard:operation.deleteReport')}
        confirmModal={deleteSelected}
        closeModal={() => {
          setBatchDialogVisible(false);
          track('PROFILES_CLICK_CANCEL_BATCH_DELETE');
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  more: { width: 44, height: 28, alignItems: 'flex-end', justifyContent: 'center', paddingRight: 4 },
  done: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 4 },
  doneText: { fontSize: 15, lineHeight: 22, fontWeight: '500' },
});
