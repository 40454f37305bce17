import { logFailure } from '@/core/logs/logFailure';
import { photoLibrary } from '@/platform/photoLibrary';
import { shareSheet } from '@/platform/shareSheet';
import { downloadFile } from './download';
import { withoutForbiddenCharacters } from './fileNames';

interface DownloadFileRequest {
  url: string;
  fileName?: string;
  onProgress?: (progress: DownloadProgress) => void;
  albumName?: string;
}

export interface DownloadProgress {
  /** 0 while the server doesn't tell the size; then so is `progress`. */
  totalBytesExpectedToWrite: number;
  totalBytesWritten: number;
  /** From 0 to 1. */
  progress: number;
}

export interface DownloadedFile {
  /** The caller releases it. */
  localUri: string;
  saved: boolean;
  savedUri?: string;
  permissionDenied: boolean;
}

/** Brings a file to the user: into the media library, or, where that doesn't take it, wherever the user sends it. */
export async function downloadFileWithProgress({
  url,
  fileName,
  onProgress,
  albumName = 'Download',
}: DownloadFileRequest): Promise<DownloadedFile> {
  if (!url) throw new Error('Invalid download url');
  const localUri = await downloadFile(url, {
    kind: 'report',
    name: withoutForbiddenCharacters(fileName || `report_${Date.now()}`),
    onProgress: (written, expected) =>
      onProgress?.({
        totalBytesExpectedToWrite: expected,
        totalBytesWritten: written,
        progress: expected > 0 ? written / expected : 0,
      }),
  });

  let permissionDenied = false;
  try {
    permissionDenied = !(await photoLibrary.mayAdd());
    if (!permissionDenied) {
      const savedUri = await photoLibrary.addToAlbum(localUri, albumName);
      return { localUri, saved: true, savedUri, permissionDenied };
    }
  } catch (error) {
    // Most libraries take pictures and films only.
    logFailure('保存到媒体库失败:', error);
  }
  if (!(await shareSheet.takesFiles())) return { localUri, saved: false, permissionDenied };
  await shareSheet.shareFile(localUri, {});
  return { localUri, saved: true, savedUri: localUri, permissionDenied };
}
