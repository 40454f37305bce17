import { logFailure } from '@/core/logs/logFailure';
import { photoLibrary } from '@/platform/photoLibrary';
import { temporaryFiles } from '@/platform/temporaryFiles';
import ToastManager from '@/ui/overlay/ToastManager';
import { downloadFile, isWebAddress } from './download';
import { imageFileName } from './fileNames';

/** Saves a picture among the user's own, and says so. Answers whether it did; never fails. */
export async function downloadImage(
  url: string,
  translate: (key: string) => string,
  { suppressFailureToast = false } = {},
): Promise<boolean> {
  try {
    if (!url) throw new Error('Invalid image url');
    if (!(await photoLibrary.mayAdd())) {
      ToastManager.show(
        translate('global:download.permissionMessage') || translate('global:download.permissionDenied'),
      );
      return false;
    }
    const uri = await downloadFile(url, { kind: 'image', name: imageFileName(url) });
    try {
      await photoLibrary.add(uri);
    } finally {
      await temporaryFiles.release(uri);
    }
    ToastManager.show(translate('global:download.successMessage'));
    return true;
  } catch (error) {
    logFailure('download image error:', error);
    if (!suppressFailureToast) ToastManager.show(translate('global:download.saveFailed'));
    return false;
  }
}

/** A copy on the device, which the caller releases. What lies there already is answered as it is. */
export async function downloadImageToCache(url: string): Promise<string> {
  if (!url) throw new Error('Invalid image url');
  if (/^(file|content):/i.test(url)) return url;
  if (!isWebAddress(url)) throw new Error('Unsupported image url');
  return downloadFile(url, { kind: 'image', name: `${Date.now()}_${imageFileName(url)}` });
}
