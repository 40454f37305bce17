import { temporaryFiles, type DownloadRequest } from '@/platform/temporaryFiles';

export const isWebAddress = (url: string) => /^https?:\/\//i.test(url);

export const isFound = (status: number) => status >= 200 && status < 300;

/** A server's file, which the caller releases. The page that a server sends in place of a file is none. */
export async function downloadFile(url: string, request: DownloadRequest): Promise<string> {
  const { uri, status } = await temporaryFiles.download(url, request);
  if (isFound(status)) return uri;
  await temporaryFiles.release(uri);
  throw new Error('Download failed');
}
