import { StyleSheet, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { EdgePanel } from './EdgePanel';
import { useAppSheetAppearance } from './modalAppearance';
import { APP_MODAL, sheetMaxHeight, sheetMaxWidth } from './modalGeometry';
import { ModalFrame, type AppModalProps } from './ModalFrame';

/**
 * Every dialog, sheet and overlay page stands on this. It never closes itself: it tells of the wish, and the caller
 * changes `visible`. Put a dialog that opens over another window inside that one: iOS lets only the uppermost window
 * carry a new one.
 */
export function AppModal(props: AppModalProps) {
  return props.variant === 'sheet' ? <ModalSheet {...props} /> : <ModalFrame {...props} />;
}

/** A sheet whose content brings its own handle: `ModalHeader` is one, and `SheetHandle` makes one. */
function ModalSheet({
  onBackdropPress,
  onRequestClose = onBackdropPress,
  dismissOnBackdropPress = onBackdropPress !== undefined,
  sheetAppearance = 'standard',
  sheetMaxHeightRatio,
  animationType = 'slide',
  backdropVisible,
  backdropColor,
  ...props
}: AppModalProps) {
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const { backgroundColor, surface, bounds } = useAppSheetAppearance();
  const maxHeight = sheetMaxHeight(window, insets, sheetAppearance, sheetMaxHeightRatio);
  const standardStyle = [surface, bounds, { maxWidth: sheetMaxWidth(window, insets) }];
  return (
    <EdgePanel
      {...props}
      manner="sheet"
      maxHeight={maxHeight}
      fades={animationType !== 'slide'}
      mask={backdropVisible}
      maskStyle={[backdropColor !== undefined && { backgroundColor: backdropColor }, props.backdropStyle]}
      maskClosable={dismissOnBackdropPress}
      onMaskPress={onBackdropPress}
      onRequestClose={onRequestClose}
      gestureClosable={onRequestClose !== undefined}
      style={[
        styles.sheet,
        { maxHeight, backgroundColor },
        props.contentStyle,
        sheetAppearance === 'standard' && standardStyle,
      ]}
      onLayout={props.onContentLayout}
    />
  );
}

const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    alignSelf: 'center',
    borderTopLeftRadius: APP_MODAL.sheetBorderRadius,
    borderTopRightRadius: APP_MODAL.sheetBorderRadius,
    overflow: 'hidden',
  },
});
