import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { WebPage } from '../media/WebPage';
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
export default function TipsModel({ open, onOpenChange, title = '', tipContent }: TipsModelProps) {
  const { BACKGROUND } = useTheme().colors;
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
          <View style={styles.page}>
            <WebPage
              key={tipContent}
              address={tipContent}
              title={title}
              style={{ backgroundColor: BACKGROUND.QUATERNARY }}
            />
          </View>
        ) : (
          <NoScrollBarScrollView style={styles.content}>{drawRichTip(tipContent)}</NoScrollBarScrollView>
        )}
      </Animated.View>
    </CustomDrawer>
  );
}

const styles = StyleSheet.create({
  content: { flexShrink: 1 },
  page: { height: 400, flexShrink: 1 },
});
