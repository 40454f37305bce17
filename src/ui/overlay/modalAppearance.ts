import { useMemo } from 'react';
import { StyleSheet, useWindowDimensions, type TextStyle, type ViewStyle } from 'react-native';
import { SHADOW } from '../theme/Measures';
import { useTheme } from '../theme/ThemeContext';
import { MODAL_METRICS } from './modalGeometry';

export { MODAL_METRICS };

/** The look that standard sheets, the drawer and the draggable sheet share. */
export function useAppSheetAppearance() {
  const { BACKGROUND } = useTheme().colors;
  const backgroundColor = BACKGROUND.PRIMARY;
  const backdropColor = BACKGROUND.MODAL_OVERLAY;
  return useMemo(
    () => ({
      backgroundColor,
      backdropColor,
      surface: {
        backgroundColor,
        borderTopLeftRadius: MODAL_METRICS.sheetRadius,
        borderTopRightRadius: MODAL_METRICS.sheetRadius,
        overflow: 'hidden',
        elevation: 16,
        boxShadow: '0 -6px 18px rgba(0, 0, 0, 0.12)',
      } satisfies ViewStyle,
      bounds: {
        width: '100%',
        maxWidth: MODAL_METRICS.sheetMaxWidth,
        alignSelf: 'center',
      } satisfies ViewStyle,
    }),
    [backgroundColor, backdropColor],
  );
}

/** For explanation dialogs: a long text scrolls inside the greatest height of the dialog. */
export const useAppDialogStyles = () => dialogStyles;

const dialogStyles = StyleSheet.create({
  descriptionContent: { paddingHorizontal: MODAL_METRICS.horizontalPadding, paddingBottom: 20 },
  scroll: { flexGrow: 0, flexShrink: 1, minHeight: 0 },
});

/** The actions at the foot of a sheet. With large system fonts they wrap onto further lines. */
export function useAppSheetActionStyles() {
  const { colors } = useTheme();
  const { fontScale } = useWindowDimensions();
  return useMemo(
    () => ({
      row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 } satisfies ViewStyle,
      rowAction: { flexBasis: 112 * fontScale, flexGrow: 1, flexShrink: 1 } satisfies ViewStyle,
      primary: {
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'center',
        gap: 8,
        minHeight: 44,
        borderRadius: 25,
        paddingHorizontal: 12,
        paddingVertical: 8,
        backgroundColor: colors.BUTTON.SHEET_PRIMARY.BACKGROUND,
        boxShadow: SHADOW.LOW,
      } satisfies ViewStyle,
      primaryText: {
        flexShrink: 1,
        fontSize: 18,
        lineHeight: 26,
        fontWeight: 'bold',
        textAlign: 'center',
        color: colors.BUTTON.SHEET_PRIMARY.TEXT,
      } satisfies TextStyle,
      secondary: {
        flexDirection: 'row',
        gap: 8,
        alignItems: 'center',
        justifyContent: 'center',
        minHeight: 48,
      } satisfies ViewStyle,
      secondaryText: {
        fontSize: 16,
        lineHeight: 24,
        textAlign: 'center',
        color: colors.TEXT.SECONDARY,
      } satisfies TextStyle,
    }),
    [colors, fontScale],
  );
}
