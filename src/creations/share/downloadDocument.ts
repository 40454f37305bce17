import { logFailure } from '@/core/logs/logFailure';
import { temporaryFiles } from '@/platform/temporaryFiles';
import ToastManager from '@/ui/overlay/ToastManager';
import { downloadFileWithProgress } from './downloadFileWithProgress';
import { getPdfFileName, nameInAddress } from './fileNames';

/** Saves a PDF, or offers it to other apps where the device keeps no such files, and says so. Never fails. */
export async function downloadDocument(url: string, translate: (key: string) => string): Promise<void> {
  try {
    const fileName = getPdfFileName(nameInAddress(url));
    const { localUri, saved } = await downloadFileWithProgress({ url, fileName });
    await temporaryFiles.release(localUri);
    ToastManager.show(translate(saved ? 'global:download.success' : 'global:download.failed'));
  } catch (error) {
    logFailure('download document error:', error);
    ToastManager.show(translate('global:download.failed'));
  }
}
