/*
 * Draws the card for an asset that is being made or has failed, from its props alone. While the
 * asset is `PROCESSING` it shows a progress indicator in place of the button; otherwise it offers
 * the retry and reports a press through `onRetry`. `AssetGenerationCard` feeds it from
 * `useAssetGeneration`, so a retry comes back here as new props.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { Asset } from '../types';
import { AssetStatusIcon } from './AssetStatusIcon';

interface AssetGenerationCardContentProps extends Pick<Asset, 'status'> {
  /**
   * From the hook this is also true during the first check and a running retry, not just when the
   * caller forbids it.
   */
  disabled: boolean;
  pendingAction: 'retry' | null;
  onRetry: () => void;
}

export function AssetGenerationCardContent({
  status,
  disabled,
  pendingAction,
  onRetry,
}: AssetGenerationCardContentProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  // Stands below the hooks, which React needs to run in the same order on each render. A missing
  // status draws nothing either.
  if (!status || status === 'SUCCESS' || status === 'DELETED') return null;
  const t = (key: string) => getTranslation(`chat:instructionRetryCard.${key}`);
  // A retry under way is not yet `PROCESSING`: until the server accepts it the status stays
  // `FAILED`, and the button remains with its loading state.
  const isProcessing = status === 'PROCESSING';
  return (
    <View
      style={[styles.card, { backgroundColor: colors.BACKGROUND.CARD, borderColor: colors.BORDER.PRIMARY }]}
    >
      <View style={styles.heading}>
        <AssetStatusIcon status={status} size={22} />
        <View style={styles.texts}>
          <Text style={[styles.title, { color: colors.TEXT.PRIMARY }]}>
            {t(isProcessing ? 'processingTitle' : 'title')}
          </Text>
          {isProcessing && (
            <Text style={[styles.description, { color: colors.TEXT.SECONDARY }]}>
              {t('processingDescription')}
            </Text>
          )}
        </View>
      </View>
      <View style={styles.actions}>
        {isProcessing ? (
          <View
            accessible
            role="progressbar"
            aria-label={t('processingButton')}
            aria-busy
            aria-disabled
            style={styles.busy}
          >
            <ActivityIndicator size="small" color={colors.BUTTON.PRIMARY.BACKGROUND} />
            <Text style={[styles.description, { color: colors.TEXT.SECONDARY }]}>
              {t('processingButton')}
            </Text>
          </View>
        ) : (
          <Button
            size="small"
            hitSlop={8}
            disabled={disabled || pendingAction !== null}
            loading={pendingAction === 'retry'}
            onPress={onRetry}
            style={disabled || pendingAction ? styles.faded : undefined}
          >
            {t('button')}
          </Button>
        )}
      </View>
    </View>
  );
}

/**
 * The card is as wide as its content asks, between 70% and 90% of its parent. `flexShrink` on the
 * texts makes long words wrap beside the icon and not push past the edge.
 */
const styles = StyleSheet.create({
  card: {
    alignSelf: 'flex-start',
    minWidth: '70%',
    maxWidth: '90%',
    gap: SPACE.M,
    padding: SPACE.L,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: RADIUS.BOX,
  },
  heading: { flexDirection: 'row', gap: SPACE.S },
  texts: { flexShrink: 1, gap: SPACE.XS },
  title: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  description: { fontSize: 13, lineHeight: 20 },
  actions: { flexDirection: 'row', justifyContent: 'flex-end' },
  busy: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S, minHeight: 36 },
  faded: { opacity: 0.5 },
});
