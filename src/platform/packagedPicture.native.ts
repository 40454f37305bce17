import { Asset } from 'expo-asset';
import { File } from 'expo-file-system';
import type { PackagedPicture } from './packagedPicture';

export const packagedPicture: PackagedPicture = async (source) => {
  if (typeof source !== 'number') throw new Error('Not a packaged picture');
  const { localUri } = await Asset.fromModule(source).downloadAsync();
  if (!localUri) throw new Error('The picture has no file');
  return `data:image/png;base64,${await new File(localUri).base64()}`;
};
