import { Directory, Paths } from 'expo-file-system';
import { Image } from 'expo-image';

const COPIES = /^(ImagePicker|DocumentPicker|ImageManipulator|Print|agent-upload-|(image|pdf|report)-share-)/;

export async function deleteFilesOfUsers(): Promise<void> {
  const copies = Paths.cache.list().filter(({ name }) => COPIES.test(name));
  // The script beside them is the app's own.
  const diagrams = new Directory(Paths.cache, 'diagrams');
  const pages = diagrams.exists ? diagrams.list().filter(({ name }) => name.endsWith('.html')) : [];
  [...copies, ...pages].forEach((item) => item.delete());
  await Promise.all([Image.clearMemoryCache(), Image.clearDiskCache()]);
}
