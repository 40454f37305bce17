import { useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { WebFrame, type WebFrameProps } from '@/platform/webFrame';
import LoadingIndicator from '../loading/LoadingIndicator';

interface WebPageProps extends Pick<WebFrameProps, 'title' | 'scriptBeforeContent'> {
  address: string;
  /** Of the page itself. */
  style?: StyleProp<ViewStyle>;
}

/** A page of a web site. Until it has come people see that the app waits. */
export function WebPage({ address, style, ...page }: WebPageProps) {
  const [isLoaded, setIsLoaded] = useState(false);
  return (
    <View style={styles.fill}>
      <WebFrame
        {...page}
        source={{ uri: address }}
        // A failure ends the loading too, and is shown by the web view itself.
        onLoadEnd={() => setIsLoaded(true)}
        style={[style, !isLoaded && styles.unseen]}
      />
      <LoadingIndicator isLoading={!isLoaded} style={styles.loading} />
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
