import { Asset } from 'expo-asset';
import { File } from 'expo-file-system';
import type { PackagedPicture } from './packagedPicture';

export const packagedPicture: PackagedPicture = async (source) => {
  if (typeof source !== 'number') throw new Error('Not a packaged picture');
  // Android's store builds know it by a resource's name, which the package takes for a file that is there already. A
  // record without that mistake copies the resource into one.
  const { localUri } = await new Asset(Asset.fromModule(source)).downloadAsync();
  if (!localUri) throw new Error('The picture has no file');
  return `data:image/png;base64,${await new File(localUri).base64()}`;
};
