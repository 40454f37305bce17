import { useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { WebFrame, type WebFrameProps } from '@/platform/webFrame';
import { EmptyState } from '../loading/EmptyState';
import LoadingIndicator from '../loading/LoadingIndicator';
import { useRetryOnReturn } from '../util/useRetryOnReturn';

interface WebPageProps extends Pick<WebFrameProps, 'title' | 'scriptBeforeContent'> {
  address: string;
  /** Of the page itself. */
  style?: StyleProp<ViewStyle>;
}

/** A page of a web site. Until it has come people see that the app waits, and without a network they can try again. */
export function WebPage({ address, style, ...page }: WebPageProps) {
  const { getTranslation } = useTranslation();
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const retry = () => setState('loading');
  useRetryOnReturn(state === 'failed', retry);

  if (state === 'failed') {
    return (
      <EmptyState
        text={getTranslation('global:error.custom')}
        action={{ label: getTranslation('global:info.retry'), onPress: retry }}
      />
    );
  }
  return (
    <View style={styles.fill}>
      <WebFrame
        {...page}
        source={{ uri: address }}
        // A failure ends the loading too.
        onLoadEnd={() => setState((now) => (now === 'failed' ? now : 'loaded'))}
        onError={() => setState('failed')}
        style={[style, state === 'loading' && styles.unseen]}
      />
      <LoadingIndicator isLoading={state === 'loading'} style={styles.loading} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  unseen: { opacity: 0 },
  loading: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
