import { File } from 'expo-file-system';
import { captureRef } from 'react-native-view-shot';
import { newTemporaryFile } from './temporaryFiles.native';
import type { takeSnapshot as TakeSnapshot } from './viewSnapshot';

export const takeSnapshot: typeof TakeSnapshot = async (view, { renderInContext }) => {
  const uri = await captureRef(view, {
    format: 'png',
    quality: 1,
    result: 'tmpfile',
    useRenderInContext: renderInContext,
  });
  // Where the package puts it, nothing would sweep it away after a crash.
  const file = newTemporaryFile('image', `quilmar_${Date.now()}.png`);
  await new File(uri).move(file);
  return file.uri;
};
