import { Asset } from 'expo-asset';
import { readAsDataAddress } from './dataAddress';
import type { PackagedPicture } from './packagedPicture';

export const packagedPicture: PackagedPicture = async (source) => {
  const isPackaged = typeof source === 'number' || typeof source === 'string';
  const address = isPackaged ? Asset.fromModule(source).uri : 'uri' in source && source.uri;
  if (!address) throw new Error('Not a packaged picture');
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`The picture answers with ${answer.status}`);
  return readAsDataAddress(await answer.blob());
};
