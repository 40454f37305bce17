import { File, Paths } from 'expo-file-system';
import type { PickedFiles } from './pickedFiles';

export const pickedFiles: PickedFiles = {
  async size(uri) {
    const file = new File(uri);
    return file.exists ? file.size : undefined;
  },
  async copy(uri, name) {
    const copy = new File(Paths.cache, name);
    await new File(uri).copy(copy);
    return copy.exists ? copy.uri : undefined;
  },
  read: (uri) => new File(uri).arrayBuffer(),
};
