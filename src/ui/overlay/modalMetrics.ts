/** Measures of dialogs and sheets, apart from their hooks so that plain functions can use them. */
export const MODAL_METRICS = {
  sheetRadius: 20,
  sheetMaxWidth: 640,
  horizontalPadding: 20,
  titleSize: 18,
  titleLineHeight: 26,
  closeSize: 44,
} as const;
