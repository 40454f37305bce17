import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { WebFrame } from '@/platform/webFrame';
import LoadingIndicator from '../loading/LoadingIndicator';
import NoScrollBarScrollView from '../paging/NoScrollBarScrollView';
import { useTheme } from '../theme/ThemeContext';
import CustomDrawer from './Drawer';
import ModalHeader from './ModalHeader';
import { drawRichTip } from './richTip';

interface TipsModelProps {
  open: boolean;
  onOpenChange: (open: false) => void;
  title?: string;
  /** A web address, or rich text. */
  tipContent: string;
}

/** A tip in a drawer at the bottom. */
export default function TipsModel({ open, onOpenChange, title, tipContent }: TipsModelProps) {
  const shown = useSharedValue(open ? 1 : 0);
  useEffect(() => {
    const easing = open ? Easing.out(Easing.cubic) : Easing.in(Easing.cubic);
    shown.set(withTiming(open ? 1 : 0, { duration: 220, easing }));
  }, [open, shown]);
  const rising = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ translateY: 8 * (1 - shown.get()) }],
  }));

  return (
    <CustomDrawer
      visible={open}
      onDismiss={() => onOpenChange(false)}
      position="bottom"
      width="100%"
      scrollableContent={false}
      header={<ModalHeader variant="sheet" title={title} />}
    >
      <Animated.View style={[styles.content, rising]}>
        {tipContent.startsWith('https://') ? (
          <WebTip key={tipContent} address={tipContent} title={title} />
        ) : (
          <NoScrollBarScrollView style={styles.content}>{drawRichTip(tipContent)}</NoScrollBarScrollView>
        )}
      </Animated.View>
    </CustomDrawer>
  );
}

function WebTip({ address, title = '' }: { address: string; title?: string }) {
  const { BACKGROUND } = useTheme().colors;
  const [isLoaded, setIsLoaded] = useState(false);
  return (
    <View style={styles.page}>
      <WebFrame
        source={{ uri: address }}
        title={title}
        onLoadEnd={() => setIsLoaded(true)}
        style={{ backgroundColor: BACKGROUND.QUATERNARY, opacity: isLoaded ? 1 : 0 }}
      />
      <View style={styles.loading} pointerEvents="none">
        <LoadingIndicator isLoading={!isLoaded} size={24} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { flexShrink: 1 },
  page: { height: 400, flexShrink: 1 },
  loading: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
