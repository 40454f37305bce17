import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { tryEverythingAgain } from '@/core/util/listenForReturn';
import { useTranslation } from '@/i18n/useTranslation';
import { AI_ICONS } from '../theme/Images';
import { useLiveText } from '../util/LiveText';
import { useRetryOnReturn } from '../util/useRetryOnReturn';
import { EmptyState } from './EmptyState';
import LoadingIndicator from './LoadingIndicator';

interface ListStateProps extends Omit<ComponentProps<typeof EmptyState>, 'picture'> {
  /** For "empty" the other texts say what there would be, and the way to it. */
  state: 'loading' | 'failed' | 'empty';
  /** Also runs by itself, when the network or the user returns. Not needed where somebody else listens for that. */
  onRetry?: () => unknown;
  /** It stands in a card or a dialog, which have no room for a picture. */
  isSmall?: boolean;
}

/** Stands in every list that has nothing to show, and tells why: nobody takes a failure for an empty list. */
export function ListState({ state, onRetry, isSmall = false, style, ...nothing }: ListStateProps) {
  const { getTranslation: t } = useTranslation();
  useRetryOnReturn(state === 'failed', () => onRetry?.());
  const picture = isSmall ? undefined : AI_ICONS.HISTORY_EMPTY;
  const failure = t('relationship_match:states.error');
  const emptiness = [nothing.title, nothing.text].filter(Boolean).join('. ');
  const region = useLiveText({ loading: undefined, failed: failure, empty: emptiness }[state]);
  return (
    <View {...region} style={[styles.box, style]}>
      {state === 'loading' && <LoadingIndicator isLoading size={28} style={styles.waiting} />}
      {state === 'failed' && (
        <EmptyState
          picture={picture}
          text={failure}
          action={{ label: t('global:info.retry'), onPress: tryEverythingAgain, isQuiet: true }}
        />
      )}
      {state === 'empty' && <EmptyState picture={picture} {...nothing} />}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexGrow: 1, width: '100%' },
  waiting: { flexGrow: 1, minHeight: 120, alignItems: 'center', justifyContent: 'center' },
});
