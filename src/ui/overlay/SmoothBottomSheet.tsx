import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DrawerContent } from './DrawerContent';
import { bottomSheetMaxHeight, sheetPlace, type Length } from './drawerGeometry';
import { EdgePanel, type EdgePanelProps } from './EdgePanel';
import { useAppSheetAppearance } from './modalAppearance';
import { APP_MODAL, MODAL_METRICS, sheetBottomPadding } from './modalGeometry';
import { SheetHandle } from './SheetHandle';

interface SmoothBottomSheetProps extends Pick<
  EdgePanelProps,
  'visible' | 'onDismiss' | 'mask' | 'maskClosable' | 'gestureClosable' | 'keyboardAvoidBehavior'
> {
  /** The user wants it closed. The sheet stays until the caller changes `visible`. */
  onRequestClose: () => void;
  /** These two stay where they are while the content between them is scrolled. */
  header?: ReactNode;
  footer?: ReactNode;
  children?: ReactNode;
  /** Points, or a share of the window such as "88%". */
  maxHeight?: Length;
  scrollableContent?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  sheetStyle?: StyleProp<ViewStyle>;
}

/** The sheet for new screens: it springs up, and can be pulled down by its upper edge and by its content. */
export default function SmoothBottomSheet({
  header,
  footer,
  children,
  maxHeight: wantedHeight = `${APP_MODAL.sheetMaxHeightRatio * 100}%`,
  scrollableContent = true,
  contentStyle,
  sheetStyle,
  ...props
}: SmoothBottomSheetProps) {
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const { surface } = useAppSheetAppearance();
  const { left, width } = sheetPlace(window, insets);
  const maxHeight = bottomSheetMaxHeight(wantedHeight, window, insets);
  const bounds = { marginLeft: left, width, maxHeight, paddingBottom: sheetBottomPadding(insets) };

  return (
    <EdgePanel
      {...props}
      hardwareAccelerated
      manner="sheet"
      maxHeight={maxHeight}
      swipeStrips="top"
      style={[sheetStyle, surface, bounds]}
    >
      {header ? (
        <SheetHandle>
          <View style={styles.header}>{header}</View>
        </SheetHandle>
      ) : null}
      <DrawerContent
        scrollableContent={scrollableContent}
        contentStyle={!scrollableContent && contentStyle}
        contentContainerStyle={[styles.grow, contentStyle]}
      >
        {children}
      </DrawerContent>
      {footer ? <View style={styles.footer}>{footer}</View> : null}
    </EdgePanel>
  );
}

const styles = StyleSheet.create({
  header: { flexShrink: 0, paddingHorizontal: MODAL_METRICS.horizontalPadding },
  footer: { flexShrink: 0, paddingHorizontal: MODAL_METRICS.horizontalPadding, paddingVertical: 16 },
  grow: { flexGrow: 1 },
});
