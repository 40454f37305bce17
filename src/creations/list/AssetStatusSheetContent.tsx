/*
 * Turns the status of one asset into the inside of a sheet: a heading, the asset's name with an
 * icon, an explanation, and either a progress bar or the two actions for a failure. It decides
 * nothing about the asset itself. Status, retry count and pending action come in as props, and
 * presses go out through `onRetry` and `onDelete`.
 */
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { useAppSheetActionStyles } from '@/ui/overlay/modalAppearance';
import ModalHeader from '@/ui/overlay/ModalHeader';
import { SheetAction } from '@/ui/overlay/SheetAction';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AssetStatusIcon } from '../generation/AssetStatusIcon';
import type { AssetStatus } from '../types';
import { AssetLoadingBar } from './AssetLoadingBar';

interface AssetStatusSheetContentProps {
  name: string;
  /** The sheet can be seen. */
  animationActive?: boolean;
  status: AssetStatus;
  retryCount?: number;
  /**
   * Blocks both buttons together, so an asset can't be deleted from here while its retry is being
   * asked for, provided the caller sets it for that time.
   */
  disabled: boolean;
  pendingAction: 'retry' | null;
  onRetry: () => void;
  onDelete: () => void;
}

export function AssetStatusSheetContent({
  name,
  animationActive = true,
  status,
  retryCount = 0,
  disabled,
  pendingAction,
  onRetry,
  onDelete,
}: AssetStatusSheetContentProps) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  const actions = useAppSheetActionStyles();
  // Most texts are shared with the retry card of the chat. The label for deleting comes from
  // another group and needs `getTranslation` with its full key.
  const t = (key: string) => getTranslation(`chat:instructionRetryCard.${key}`);
  const hasFailed = status === 'FAILED';
  // Tells a repeated attempt from a first one. 'PROCESSING' with a `retryCount` of 2 gets
  // 'processingTitle' and a description; with 0 it gets 'processingButton' and none.
  const isAgain = !hasFailed && retryCount > 0;
  const title = hasFailed ? 'title' : isAgain ? 'processingTitle' : 'processingButton';
  // Becomes `false` on a first attempt, which React renders as nothing.
  const description = hasFailed ? 'description' : isAgain && 'processingDescription';
  return (
    <>
      <ModalHeader variant="sheet" title={t(title)} />
      {name !== '' && (
        <View style={styles.name}>
          <AssetStatusIcon status={status} />
          <Text style={[styles.nameText, { color: TEXT.PRIMARY }]}>{name}</Text>
        </View>
      )}
      {description && <Text style={[styles.description, { color: TEXT.SECONDARY }]}>{t(description)}</Text>}
      {status === 'PROCESSING' && (
        <AssetLoadingBar active={animationActive} accessibilityLabel={t('processingButton')} />
      )}
      {hasFailed && (
        <View style={[actions.row, styles.actions]}>
          <SheetAction
            tone="secondary"
            icon={<Trash2 size={16} color={actions.secondaryText.color} />}
            label={getTranslation('assets:assets.delete')}
            disabled={disabled}
            onPress={onDelete}
          />
          <SheetAction
            icon={<RotateCcw size={18} color={actions.primaryText.color} />}
            label={t('button')}
            disabled={disabled}
            busy={pendingAction === 'retry'}
            onPress={onRetry}
          />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  name: { flexDirection: 'row', alignItems: 'flex-start', gap: SPACE.S, marginTop: SPACE.M },
  nameText: { flexShrink: 1, fontSize: 15, lineHeight: 23 },
  description: { marginTop: SPACE.S, fontSize: 14, lineHeight: 22 },
  actions: { marginTop: SPACE.L },
});
