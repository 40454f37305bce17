import { Directory, Paths } from 'expo-file-system';
import type { PrintToPdf } from './pdfPrinter';

export const printToPdf: PrintToPdf = async (html, { width, height, margin }) => {
  // Only a run of the app that came to a sudden end leaves anything there.
  const leftovers = new Directory(Paths.cache, 'Print');
  if (leftovers.exists) leftovers.delete();
  const { printToFileAsync } = await import('expo-print');
  // Only iOS heeds these margins. On Android the page's own style sets them.
  const margins = { top: margin, right: margin, bottom: margin, left: margin };
  return (await printToFileAsync({ html, width, height, margins, textZoom: 100 })).uri;
};
