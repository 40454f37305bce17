/** A sheet of paper, in points. */
export interface Paper {
  width: number;
  height: number;
  /** On all four sides. */
  margin: number;
}

/** Prints a page, given as text, into a PDF file, which `temporaryFiles` adopts or releases. Aborting ends it in failure. */
export type PrintToPdf = (html: string, paper: Paper, signal: AbortSignal) => Promise<string>;

export const printToPdf: PrintToPdf = async () => {
  throw new Error('Nothing here prints');
};
