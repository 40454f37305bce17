import { File } from 'expo-file-system';
import type { DetailOf } from './pictureBands';

const SAMPLE = { width: 240, quality: 0.55 };

export const detailOf: DetailOf = async (uri, { top, width, height }) => {
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  const band = ImageManipulator.manipulate(uri)
    .crop({ originX: 0, originY: top, width, height })
    .resize({ width: SAMPLE.width });
  const sample = await (
    await band.renderAsync()
  ).saveAsync({ format: SaveFormat.JPEG, compress: SAMPLE.quality, base64: true });
  // The package writes it into a file as well.
  new File(sample.uri).delete();
  return sample.base64?.length ?? 0;
};
