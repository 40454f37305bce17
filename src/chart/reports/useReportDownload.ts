import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { LanguageEnum } from '@/i18n/languages';
import type { Profile } from '@/profiles/types';
import { ReportDownload, type DownloadFile } from './ReportDownload';
import type { Report } from './types';

interface ReportDownloadOptions {
  details: Profile | null | undefined;
  reportsDetails: readonly Report[];
  language: LanguageEnum;
  downloadFile: DownloadFile;
}

/** What the dialog that downloads the reports of the shown profile says and does. */
export function useReportDownload({
  details,
  reportsDetails,
  language,
  downloadFile,
}: ReportDownloadOptions) {
  const [download] = useState(() => new ReportDownload(downloadFile));
  const profileId = details?.id ?? '';
  const subject = { profileId, nickname: details?.nickname ?? '', reports: reportsDetails, language };

  // Also when another profile is shown: its page is no place for this one's file.
  useEffect(() => () => download.close(), [download, profileId]);

  return {
    ...useStore(download.state),
    startDownloadFlow: () => void download.start(subject),
    startFileDownload: () => void download.startFileDownload(),
    retryDownload: () => void download.retry(subject),
    closeDownloadDialog: download.close,
  };
}
