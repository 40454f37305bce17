import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { COLUMN_WIDTH, SHADOW, SPACE } from '../theme/Measures';
import { DrawerContent, type DrawerContentProps } from './DrawerContent';
import { drawerMaxHeight, sheetPlace, sidePanelWidth, type Length } from './drawerGeometry';
import { EdgePanel } from './EdgePanel';
import { useAppSheetAppearance } from './modalAppearance';
import { APP_MODAL, MODAL_METRICS, sheetBottomPadding } from './modalGeometry';
import { SheetHandle } from './SheetHandle';

export interface CustomDrawerProps extends DrawerContentProps {
  visible: boolean;
  /**
   * The user wants it closed, or has swiped it away already. The caller changes `visible`. Everywhere else this wish is
   * `onRequestClose`, and `onDismiss` tells that a window or sheet has gone from the screen.
   */
  onDismiss?: () => void;
  /** The drawer has gone, with its content. */
  onCloseComplete?: () => void;
  position?: 'bottom' | 'top' | 'left' | 'right';
  /** Of a panel at the side: points or a share of the window. */
  width?: Length;
  /** Of a panel at the bottom or top: points or a share of the window. */
  maxHeight?: Length;
  /** Of the free corners, where the panel doesn't look like a sheet. */
  cornerRadius?: number;
  header?: ReactNode;
  footer?: ReactNode;
  /** Without it the screen stays usable, and a bottom panel is a plain bar instead of a sheet. */
  mask?: boolean;
  maskClosable?: boolean;
  /** Bottom panels only. */
  gestureClosable?: boolean;
  /** `resize` lifts a bottom panel above the keyboard and makes it fit there. For panels with text fields. */
  keyboardAvoidBehavior?: 'translate' | 'resize';
}

/** A panel that slides in from an edge. */
export default function CustomDrawer({
  onDismiss,
  onCloseComplete,
  position = 'left',
  mask = true,
  header,
  footer,
  ...props
}: CustomDrawerProps) {
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const isSheet = position === 'bottom' && mask;
  const maxHeight = drawerMaxHeight(props.maxHeight ?? DEFAULT_MAX_HEIGHT, window, insets, isSheet);
  const wholeMaxHeight = maxHeight + (position === 'top' ? insets.top : insets.bottom);
  const place = usePlace(position, isSheet, wholeMaxHeight, props);
  const column = [styles.column, { paddingHorizontal: isSheet ? MODAL_METRICS.horizontalPadding : SPACE.L }];

  return (
    <EdgePanel
      manner="drawer"
      visible={props.visible}
      onRequestClose={onDismiss}
      onDismiss={onCloseComplete}
      position={position}
      maxHeight={wholeMaxHeight}
      isBar={!mask}
      mask={mask}
      maskClosable={props.maskClosable}
      gestureClosable={props.gestureClosable}
      swipeStrips="sides"
      keyboardAvoidBehavior={props.keyboardAvoidBehavior}
      style={[styles.panel, place]}
      onLayout={props.onContentPositionChange}
    >
      {header ? (
        <SheetHandle>
          <View style={[styles.fixed, column, !isSheet && styles.edge]}>{header}</View>
        </SheetHandle>
      ) : null}
      <DrawerContent {...props} areaStyle={column} />
      {footer ? <View style={[styles.fixed, column, styles.edge]}>{footer}</View> : null}
    </EdgePanel>
  );
}

const DEFAULT_MAX_HEIGHT = `${APP_MODAL.sheetMaxHeightRatio * 100}%`;

function usePlace(
  position: NonNullable<CustomDrawerProps['position']>,
  isSheet: boolean,
  maxHeight: number,
  { width = '80%', cornerRadius = 0 }: Pick<CustomDrawerProps, 'width' | 'cornerRadius'>,
): ViewStyle {
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const { surface, backgroundColor } = useAppSheetAppearance();
  switch (position) {
    case 'left':
    case 'right': {
      const side = { position: 'absolute', top: 0, bottom: 0, [position]: 0 } as const;
      return { ...side, width: sidePanelWidth(width, window), backgroundColor };
    }
    case 'top':
      return {
        maxHeight,
        paddingTop: insets.top,
        borderBottomLeftRadius: cornerRadius,
        borderBottomRightRadius: cornerRadius,
        backgroundColor,
      };
    case 'bottom': {
      const room = { maxHeight, paddingBottom: sheetBottomPadding(insets) };
      if (isSheet) {
        const { left, width } = sheetPlace(window, insets);
        return { ...surface, ...room, marginLeft: left, width };
      }
      return {
        ...room,
        borderTopLeftRadius: cornerRadius,
        borderTopRightRadius: cornerRadius,
        backgroundColor,
        // Nothing is dimmed behind a bar, so this is all that parts it from the screen.
        boxShadow: SHADOW.RAISED,
      };
    }
  }
}

const styles = StyleSheet.create({
  panel: { overflow: 'hidden' },
  /** A bar or side panel may be wider than the list that it belongs to. */
  column: { width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' },
  fixed: { flexShrink: 0 },
  edge: { paddingVertical: SPACE.L },
});
