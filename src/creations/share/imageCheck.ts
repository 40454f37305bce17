// Whether a picture that the device has drawn shows anything. Some systems answer with an empty one.
import { logFailure } from '@/core/logs/logFailure';
import { detailOf } from '@/platform/pictureBands';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { pngSize, type PixelSize } from './pngSize';

/** Never fails: what can't be opened isn't sound. */
export async function isSoundImage(uri: string): Promise<boolean> {
  try {
    const bytes = await temporaryFiles.size(uri);
    if (bytes === 0) throw new Error('Empty file');
    const size = await pngSize(uri);
    if (size.width <= 1 || size.height <= 1) throw new Error('No size');
    if (await showsAnything(uri, size, bytes)) return true;
    throw new Error('Blank');
  } catch (error) {
    logFailure('asset detail share image invalid:', error, 'warn');
    return false;
  }
}

/** Of an even surface little remains in a small JPEG. */
const LEAST_DETAIL = 3_500;

async function showsAnything(uri: string, size: PixelSize, bytes: number): Promise<boolean> {
  const { tops, height } = sampleBands(size);
  for (const top of tops) {
    const detail = await detailOf(uri, { top, width: size.width, height });
    if (detail === 0 || detail >= LEAST_DETAIL) return true;
  }
  // Sparse writing on a large page is still more than nothing.
  return bytes >= leastBelievableBytes(size);
}

export function sampleBands({ height: whole }: PixelSize): { tops: number[]; height: number } {
  const height = Math.min(whole, Math.max(80, Math.min(640, Math.floor(whole / 6))));
  const span = whole - height;
  return { height, tops: whole > 3 * height ? [0, Math.floor(0.35 * span), Math.floor(0.7 * span)] : [0] };
}

/** A short note is a small file. It is still several times as large as an empty picture of its size. */
export function leastBelievableBytes({ width, height }: PixelSize): number {
  const megapixels = (width * height) / 1_000_000;
  const usual = Math.round(megapixels * 71_680);
  return usual >= 184_320 ? usual : Math.round(megapixels * 20_480);
}
