/** Measures of dialogs and sheets, apart from their hooks so that plain functions can use them. */
export const MODAL_METRICS = {
  sheetRadius: 20,
  sheetMaxWidth: 640,
  horizontalPadding: 20,
  titleSize: 18,
  titleLineHeight: 26,
  closeSize: 44,
} as const;

/** The least share of its size to which a button's label shrinks before it is cut. */
export const LEAST_LABEL_SCALE = 0.75;
