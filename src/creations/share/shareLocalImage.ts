import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { recordOf } from '@/core/util/json';
import { shareSheet } from '@/platform/shareSheet';
import { offerFile } from '@/platform/webSharing';

/** A file on the device, and how to offer it. Whoever made the file removes it afterwards. */
export interface ShareFileRequest {
  uri: string;
  title?: string;
  /** Of the system's sheet; else `title`. */
  dialogTitle?: string;
  mimeType?: string;
  /** The kind of file in Apple's words. */
  UTI?: string;
  /** What analytics calls it. */
  contentType?: string;
}

/** Ends when the system's sheet has closed, also when the user dismissed it. */
export async function shareLocalFile({
  uri,
  title,
  dialogTitle = title,
  mimeType,
  UTI,
  contentType = 'file',
}: ShareFileRequest): Promise<void> {
  if (!uri) throw new Error('Invalid file uri');
  const isShared = (await shareSheet.takesFiles())
    ? await shareSheet.shareFile(uri, { dialogTitle, mimeType, UTI })
    : (await shareSheet.shareMessage({ url: uri, message: uri, title })) === 'shared';
  if (isShared) countShare(contentType);
}

export const shareLocalImage = (request: ShareFileRequest) =>
  shareLocalFile({ contentType: 'image', ...request, mimeType: 'image/png', UTI: 'public.png' });

export const shareLocalPdf = (request: ShareFileRequest) =>
  shareLocalFile({ contentType: 'pdf', ...request, mimeType: 'application/pdf', UTI: 'com.adobe.pdf' });

/** For a file that a browser holds. It is shared where the browser can, and saved where it can't. */
export async function shareWebPdfFile(file: File, title: string, contentType = 'pdf'): Promise<void> {
  if (await offerFile(file, title)) countShare(contentType);
}

/** Whether the share was called off rather than failed: then there is nothing to tell the user. */
export function isShareCancelLikeError(error: unknown): boolean {
  const { message = error || '' } = recordOf(error);
  return /cancel|dismiss|timeout/i.test(String(message));
}

/** The system doesn't tell what became of a share. */
const countShare = (contentType: string) =>
  void firebaseAnalytics.trackShare(contentType, 'system', 'unconfirmed');
