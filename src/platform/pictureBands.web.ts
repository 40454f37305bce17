import { fileAt } from './pageFiles';
import type { DetailOf } from './pictureBands';

const SAMPLE = { width: 240, quality: 0.55 };

export const detailOf: DetailOf = async (uri, { top, width, height }) => {
  const band = await createImageBitmap(fileAt(uri), 0, top, width, height);
  const canvas = document.createElement('canvas');
  canvas.width = SAMPLE.width;
  canvas.height = Math.max(1, Math.round((height * SAMPLE.width) / width));
  canvas.getContext('2d')?.drawImage(band, 0, 0, canvas.width, canvas.height);
  band.close();
  return canvas.toDataURL('image/jpeg', SAMPLE.quality).split(',')[1]?.length ?? 0;
};
