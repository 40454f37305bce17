// The way from the finished reports of a profile to a PDF on the device: the server makes the file, which takes a while,
// and then the user fetches it.
import { createStore } from 'zustand/vanilla';
import { LatestRun } from '@/core/util/LatestRun';
import { decodePercent } from '@/core/util/percentEncoding';
import type { LanguageEnum } from '@/i18n/languages';
import i18n from '@/i18n/i18n';
import ToastManager from '@/ui/overlay/ToastManager';
import { downloadReport, exportReport, getExportInfo } from './api/export';
import type { Report } from './types';

const POLL_INTERVAL_MS = 3000;
/**
 * 60 questions, 3 seconds apart, the first at once: the wait ends after 180 seconds.
 */
const MAX_POLLS = 60;

/** In the order in which they stand in the file. */
const TYPES: readonly Report['type'][] = ['PERSONALITY', 'LIFE', 'LOVE', 'CAREER', 'WEALTH', 'YEAR2026'];

/**
 * "generated" means that the address is there and the file can be fetched; "saved" that it is on
 * the device.
 */
export type DownloadStep = 'unstarted' | 'generating' | 'generated' | 'downloading' | 'saved' | 'error';

export interface ReportDownloadState {
  openDownloadConfirmDialog: boolean;
  downloadStep: DownloadStep;
  /** 0 to 1 */
  downloadProgress: number;
  downloadBytes: { written: number; expected: number };
}

/** Whose reports are wanted. */
export interface DownloadSubject {
  profileId: string;
  nickname: string;
  reports: readonly Report[];
  language: LanguageEnum;
}

/**
 * Handed in from outside, so this class needs no knowledge of the device's file system. A result
 * that isn't saved counts as a failure, just like a rejection.
 */
export type DownloadFile = (request: {
  url: string;
  fileName: string;
  onProgress: (progress: {
    totalBytesWritten: number;
    totalBytesExpectedToWrite: number;
    progress: number;
  }) => void;
}) => Promise<{ saved: boolean }>;

const atRest: ReportDownloadState = {
  openDownloadConfirmDialog: false,
  downloadStep: 'unstarted',
  downloadProgress: 0,
  downloadBytes: { written: 0, expected: 0 },
};

/**
 * Every asynchronous path gets an isCurrent from runs and asks it after each wait, before it
 * touches the state. A method added here has to do the same, or a late answer could reopen or
 * overwrite what the user sees.
 */
export class ReportDownload {
  readonly state = createStore<ReportDownloadState>()(() => atRest);
  /** A new start and the closing overtake whatever is under way. */
  private readonly runs = new LatestRun();
  private subject: DownloadSubject | undefined;
  /**
   * Filled once the server's file is ready and emptied by close. It decides whether retry fetches
   * the file or starts over.
   */
  private address = '';
  private polling: ReturnType<typeof setInterval> | undefined;

  constructor(private readonly downloadFile: DownloadFile) {}

  async start(subject: DownloadSubject): Promise<void> {
    const { profileId, nickname, reports, language } = subject;
    const statuses = reports.map(({ version }) => version?.status);
    // Both refusals come before close, so they leave a download that is under way alone.
    if (statuses.includes('PROCESSING')) return say('needWaitReportFinish');
    if (!statuses.includes('SUCCESS')) return say('needGenerateReport');

    // Has to precede begin, as it ends the current run and forgets the old address.
    this.close();
    this.subject = subject;
    const isCurrent = this.runs.begin();
    this.state.setState({ openDownloadConfirmDialog: true });
    const chosen = chooseReports(reports);
    // Possible although something has succeeded: that report may be of a type that isn't in TYPES.
    if (chosen.length === 0) return this.goTo('error');
    await this.orFail(isCurrent, async () => {
      const exportId = exportIdOf(chosen);
      const known = await getExportInfo({ exportId });
      if (!isCurrent()) return;
      // Any other answer means that no such export is known, and a new one is ordered below.
      if (known.code === 1 && known.data?.id) {
        const { id, status } = known.data;
        if (status === 'SUCCESS') return this.fetchAddress(id, isCurrent);
        if (status === 'FAILED') return this.goTo('error');
        // Returns as soon as polling has begun, so start settles long before the file is ready.
        return this.waitFor(id, isCurrent);
      }
      this.goTo('generating');
      const made = await exportReport({
        profileId,
        reports: chosen.map(({ id, version }) => ({ reportId: id, versionId: version.id })),
        fileName: generateDownloadFilename(nickname, language),
      });
      if (!isCurrent()) return;
      if (made.code === 1 && made.data?.id) this.waitFor(made.data.id, isCurrent);
      else this.goTo('error');
    });
  }

  readonly startFileDownload = async (): Promise<void> => {
    const { address, subject } = this;
    // Nothing happens before an address has been fetched or after close has dropped it.
    if (!address || !subject) return;
    const isCurrent = this.runs.begin();
    // Spreading atRest sets the progress of an earlier attempt back to zero.
    this.state.setState({ ...atRest, openDownloadConfirmDialog: true, downloadStep: 'downloading' });
    await this.orFail(isCurrent, async () => {
      const { saved } = await this.downloadFile({
        url: address,
        fileName: fileNameIn(address) || fallbackName(subject),
        onProgress: ({ totalBytesWritten: written, totalBytesExpectedToWrite: expected, progress }) => {
          if (!isCurrent()) return;
          // Keeps the range of the state: -1 becomes 0, and 1.2 becomes 1.
          const downloadProgress = Math.min(Math.max(progress, 0), 1);
          this.state.setState({ downloadProgress, downloadBytes: { written, expected } });
        },
      });
      if (!isCurrent()) return;
      // The last progress report may have stopped short of the end.
      if (saved) this.state.setState({ downloadProgress: 1 });
      this.goTo(saved ? 'saved' : 'error');
    });
  };

  /** Takes up where it failed: with the file, or from the beginning. */
  retry(subject: DownloadSubject): Promise<void> {
    return this.address ? this.startFileDownload() : this.start(subject);
  }

  readonly close = (): void => {
    // Comes first, so that an answer still on its way finds its run over. The store then goes back
    // to rest as a whole.
    this.runs.end();
    clearInterval(this.polling);
    this.address = '';
    this.state.setState(atRest);
  };

  /** Asks at once, and then again and again. The questions don't wait for each other. */
  private waitFor(exportId: string, isCurrent: () => boolean): void {
    this.goTo('generating');
    clearInterval(this.polling);
    let polls = 0;
    // Needed besides clearInterval, which can't call back questions already sent: of two that both
    // answer SUCCESS, only the first may fetch the address.
    let isOver = false;
    const stop = () => {
      isOver = true;
      // Clears this wait's own timer rather than the field, which may hold a newer one by then.
      clearInterval(polling);
    };
    const poll = async () => {
      polls += 1;
      if (polls > MAX_POLLS) {
        stop();
        return this.goTo('error');
      }
      // A failed request ends the wait, whereas an answer with another code or status only means
      // asking again.
      const answer = await getExportInfo({ exportId }).catch(() => 'failed' as const);
      if (isOver || !isCurrent()) return;
      const status = answer === 'failed' ? 'FAILED' : answer.code === 1 && answer.data?.status;
      if (status !== 'SUCCESS' && status !== 'FAILED') return;
      stop();
      if (status === 'FAILED') this.goTo('error');
      else await this.orFail(isCurrent, () => this.fetchAddress(exportId, isCurrent));
    };
    const polling = setInterval(poll, POLL_INTERVAL_MS);
    // Kept so that close can stop it. It must be set before the first poll runs, because stop
    // reads the constant above.
    this.polling = polling;
    void poll();
  }

  private async fetchAddress(exportId: string, isCurrent: () => boolean): Promise<void> {
    const { code, data } = await downloadReport({ id: exportId });
    if (!isCurrent()) return;
    // An empty address marks the failure, so a later retry begins with start.
    this.address = (code === 1 && data?.downloadUrl) || '';
    this.goTo(this.address ? 'generated' : 'error');
  }

  private goTo(downloadStep: DownloadStep): void {
    this.state.setState({ downloadStep });
  }

  private async orFail(isCurrent: () => boolean, work: () => Promise<void>): Promise<void> {
    try {
      await work();
    } catch {
      // An error from a run that has been overtaken is dropped, as the dialog no longer belongs to
      // it.
      if (isCurrent()) this.goTo('error');
    }
  }
}

const say = (key: string) => void ToastManager.show(i18n.t(`dashboard:download.${key}`));

/** Of each type the first finished one. */
const chooseReports = (reports: readonly Report[]): Report[] =>
  TYPES.flatMap(
    (type) => reports.find((one) => one.type === type && one.version?.status === 'SUCCESS') ?? [],
  );

/** The same versions make the same file, which the server may have already. */
const exportIdOf = (reports: readonly Report[]): string =>
  `export_${reports.map(({ version }) => version.id).join('_')}`;

const FILE_NAMES: Readonly<Record<string, string>> = {
  zh_cn: '的报告',
  zh_tw: '的報告',
  en: '_report',
  ja: 'の報告',
  ko: '의_보고서',
  vi: '_bao_cao',
} satisfies Record<LanguageEnum, string>;

/**
 * An unknown language gets the zh_cn ending: "A" with "?" gives "A的报告".
 */
export const generateDownloadFilename = (name: string, language: string): string =>
  name + (FILE_NAMES[language] ?? FILE_NAMES.zh_cn);

const fallbackName = ({ nickname, language }: DownloadSubject): string =>
  `${generateDownloadFilename(nickname || 'report', language)}.pdf`;

/** Empty when the address doesn't end in a name that can be read. */
function fileNameIn(address: string): string {
  // The query goes first, since it may contain slashes: "a.pdf?key=/x" would otherwise yield "x".
  const path = address.split('?')[0] ?? '';
  return decodePercent(path.slice(path.lastIndexOf('/') + 1)) ?? '';
}
