import { temporaryFiles } from '@/platform/temporaryFiles';
import { isFound, isWebAddress } from './download';
import { getPdfFileName } from './fileNames';

interface PdfSource {
  url: string;
  fileName?: string;
}

/** A server's PDF as a file, which the caller releases; `null` when called off, or when what came isn't a PDF. */
export async function downloadPdfForShare(
  { url, fileName }: PdfSource,
  signal?: AbortSignal,
): Promise<{ kind: 'native'; uri: string } | null> {
  if (!isWebAddress(url) || signal?.aborted) return null;
  const { uri, status } = await temporaryFiles.download(url, { kind: 'pdf', name: getPdfFileName(fileName) });
  let isSound = false;
  try {
    isSound = !signal?.aborted && isFound(status) && (await isPdf(uri)) && !signal?.aborted;
  } finally {
    if (!isSound) await temporaryFiles.release(uri);
  }
  return isSound ? { kind: 'native', uri } : null;
}

const isPdf = async (uri: string) =>
  String.fromCharCode(...(await temporaryFiles.readStart(uri, 5))) === '%PDF-';
