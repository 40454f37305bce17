import { Directory, File, Paths } from 'expo-file-system';
// Only the older half of the package tells the status of an answer.
import { createDownloadResumable } from 'expo-file-system/legacy';
import type { FilePlace, TemporaryFiles } from './temporaryFiles';

export const temporaryFiles: TemporaryFiles = {
  async download(url, { kind, name, headers = {}, onProgress }) {
    const { uri } = newTemporaryFile(kind, name);
    try {
      const result = await createDownloadResumable(url, uri, { headers }, (progress) =>
        onProgress?.(progress.totalBytesWritten, Math.max(0, progress.totalBytesExpectedToWrite)),
      ).downloadAsync();
      if (!result) throw new Error('Download failed');
      return { uri, status: result.status, type: result.mimeType ?? '' };
    } catch (error) {
      await temporaryFiles.release(uri);
      throw error;
    }
  },
  async writeBase64(text, { kind, name }) {
    const file = newTemporaryFile(kind, name);
    try {
      file.write(text, { encoding: 'base64' });
      return file.uri;
    } catch (error) {
      await temporaryFiles.release(file.uri);
      throw error;
    }
  },
  async adopt(uri, { kind, name }) {
    const file = newTemporaryFile(kind, name);
    try {
      await new File(uri).move(file);
      return file.uri;
    } catch (error) {
      await temporaryFiles.release(file.uri);
      throw error;
    }
  },
  async size(uri) {
    const file = new File(uri);
    return file.exists ? file.size : 0;
  },
  readBase64: (uri) => new File(uri).base64(),
  async readStart(uri, length) {
    const handle = new File(uri).open();
    try {
      return handle.readBytes(length);
    } finally {
      handle.close();
    }
  },
  async release(uri) {
    const file = new File(uri);
    const folder = file.parentDirectory;
    const isOwn = ownFolders.delete(folder.name);
    if (handedOver.delete(uri)) return;
    if (isOwn) return remove(folder);
    // Made by another facility, and never adopted.
    if (file.exists && uri.startsWith(Paths.cache.uri)) remove(file);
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

/** Those that are still needed. What else bears such a name is left over. */
const ownFolders = new Set<string>();

/** Files that other apps may read only after we have done with them. A sweep removes them. */
export const handedOver = new Set<string>();

/** A place for a file in a fresh folder. */
export function newTemporaryFile(kind: FilePlace['kind'], name: string): File {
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
