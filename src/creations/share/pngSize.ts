import { temporaryFiles } from '@/platform/temporaryFiles';

export interface PixelSize {
  width: number;
  height: number;
}

/** Read from the head of the file: a long picture takes much memory to open. */
export async function pngSize(uri: string): Promise<PixelSize> {
  const head = await temporaryFiles.readStart(uri, 24);
  const view = new DataView(head.buffer, head.byteOffset, head.byteLength);
  if (head.length < 24 || view.getUint32(0) !== PNG_SIGNATURE) throw new Error('Not a PNG file');
  return { width: view.getUint32(16), height: view.getUint32(20) };
}

const PNG_SIGNATURE = 0x89504e47;
