import { Directory, File, Paths } from 'expo-file-system';
// Only the older half of the package tells the status of an answer.
import { createDownloadResumable } from 'expo-file-system/legacy';
import type { DownloadRequest, TemporaryFiles } from './temporaryFiles';

export const temporaryFiles: TemporaryFiles = {
  async download(url, { kind, name, onProgress }) {
    const { uri } = newTemporaryFile(kind, name);
    try {
      const result = await createDownloadResumable(url, uri, {}, (progress) =>
        onProgress?.(progress.totalBytesWritten, Math.max(0, progress.totalBytesExpectedToWrite)),
      ).downloadAsync();
      if (!result) throw new Error('Download failed');
      return { uri, status: result.status };
    } catch (error) {
      await temporaryFiles.release(uri);
      throw error;
    }
  },
  async readStart(uri, length) {
    const handle = new File(uri).open();
    try {
      return handle.readBytes(length);
    } finally {
      handle.close();
    }
  },
  async release(uri) {
    const folder = new File(uri).parentDirectory;
    if (ownFolders.delete(folder.name)) remove(folder);
  },
  async sweep() {
    try {
      for (const item of Paths.cache.list()) {
        if (FOLDER_NAME.test(item.name) && !ownFolders.has(item.name)) remove(item);
      }
    } catch (error) {
      console.warn('清理临时文件失败:', error);
    }
  },
};

const FOLDER_NAME = /^(image|pdf|report)-share-\d+-/;

/** Those of this run. What else bears such a name was left by a run that came to a sudden end. */
const ownFolders = new Set<string>();

/** A place for a file in a fresh folder. */
export function newTemporaryFile(kind: DownloadRequest['kind'], name: string): File {
  const random = Math.random().toString(36).slice(2);
  const folder = new Directory(Paths.cache, `${kind}-share-${Date.now()}-${random}`);
  folder.create({ intermediates: true });
  ownFolders.add(folder.name);
  return new File(folder, name);
}

function remove(item: Directory | File) {
  try {
    item.delete();
  } catch (error) {
    console.warn('清理临时文件失败:', error);
  }
}
