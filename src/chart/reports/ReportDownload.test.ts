/*
 * Drives ReportDownload through its public methods, with the server's calls mocked and a fake
 * function in place of the file download. Fake timers let three minutes of polling pass at once.
 * The tests read the outcome from the store by way of step, and count the calls to see what was
 * asked of the server and when.
 */
import ToastManager from '@/ui/overlay/ToastManager';
import { downloadReport, exportReport, getExportInfo } from './api/export';
import { generateDownloadFilename, ReportDownload, type DownloadSubject } from './ReportDownload';
import type { Report } from './types';

jest.mock('./api/export');

/**
 * The ids derive from the type, so an expected export id can be written out by hand.
 */
const report = (type: Report['type'], status: Report['version']['status'] = 'SUCCESS'): Report => ({
  ...{ id: `r-${type}`, type, updatedAt: '' },
  version: { id: `v-${type}`, status, locale: 'en', createdAt: '', updatedAt: '' },
});
const subject = (...reports: Report[]): DownloadSubject => ({
  ...{ profileId: 'p', nickname: '', language: 'en' },
  reports,
});
const info = jest.mocked(getExportInfo);
const wait = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const downloadFile = jest.fn();
let download: ReportDownload;
/**
 * Tells a closed dialog from an open one that hasn't started, as the step is "unstarted" in both.
 */
const step = () => {
  const { openDownloadConfirmDialog, downloadStep } = download.state.getState();
  return openDownloadConfirmDialog ? downloadStep : 'closed';
};

beforeEach(() => {
  jest.useFakeTimers();
  // Clears implementations as well as calls, so each test has to say what the server answers.
  jest.resetAllMocks();
  download = new ReportDownload(downloadFile);
});
afterEach(() => {
  // Stops a poll that is still running while the timers are fake.
  download.close();
  jest.useRealTimers();
});

test('starts only when there is something finished and nothing under way', async () => {
  const toasts = jest.spyOn(ToastManager, 'show').mockImplementation();
  // A finished report doesn't help while another is being written: the request to wait comes
  // first.
  await download.start(subject(report('PERSONALITY'), report('LIFE', 'PROCESSING')));
  await download.start(subject(report('LIFE', 'FAILED')));
  await download.start(subject());
  expect(toasts.mock.calls.map(([text]) => String(text).slice(0, 20))).toEqual([
    'There is a report be',
    'Please generate a re',
    'Please generate a re',
  ]);
  expect(step()).toBe('closed');
});

test('asks for a file that nobody has made yet, in the order of the reports, and waits three minutes at most', async () => {
  // The same answer serves the first question and all polls. A code other than 1 means "not there
  // yet" to both, so polling goes on.
  info.mockResolvedValue({ code: 404, data: null });
  jest.mocked(exportReport).mockResolvedValue({ code: 1, data: { id: 'e', status: 'PROCESSING' } });
  await download.start(subject(report('YEAR2026'), report('PERSONALITY'), report('LIFE', 'FAILED')));
  expect(info.mock.calls[0]).toEqual([{ exportId: 'export_v-PERSONALITY_v-YEAR2026' }]);
  expect(exportReport).toHaveBeenCalledWith({
    profileId: 'p',
    reports: ['PERSONALITY', 'YEAR2026'].map((type) => ({ reportId: `r-${type}`, versionId: `v-${type}` })),
    fileName: '_report',
  });
  // One question before the export and 60 polls, at 0, 3, ... 177 seconds, make 61. The tick at
  // 180 seconds gives up without asking.
  await wait(179_999);
  expect([info.mock.calls.length, step()]).toEqual([61, 'generating']);
  await wait(1);
  expect([info.mock.calls.length, step()]).toEqual([61, 'error']);
});

test('names the file by its address, and takes up a download where it failed', async () => {
  info.mockResolvedValue({ code: 1, data: { id: 'e', status: 'SUCCESS' } });
  const names: string[] = [];
  // In turn: an encoded name with a slash in the query, no name at all, and a broken percent
  // sequence. The last two fall back to the nickname or "report".
  for (const path of ['%E5%B0%8F%20a.pdf?key=/x', '', '%E5.pdf']) {
    jest
      .mocked(downloadReport)
      .mockResolvedValue({ code: 1, data: { downloadUrl: `https://files/${path}` } });
    await download.start(subject(report('LIFE')));
    // The first attempt throws and the second isn't saved, yet both reach the downloader. Only its
    // last call matters for the name.
    downloadFile.mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce({ saved: false });
    await download.startFileDownload();
    expect(step()).toBe('error');
    await download.retry(subject(report('LIFE')));
    names.push(downloadFile.mock.lastCall[0].fileName);
  }
  expect(names).toEqual(['小 a.pdf', 'report_report.pdf', 'report_report.pdf']);
  // Once per start, not per attempt: retry uses the address that it already has.
  expect(downloadReport).toHaveBeenCalledTimes(3);
  expect(['ja', 'vi', '?'].map((language) => generateDownloadFilename('A', language))).toEqual([
    'Aの報告',
    'A_bao_cao',
    'A的报告',
  ]);
});

test('an answer that comes after the dialog was closed starts nothing', async () => {
  // Replaced by the promise's own resolver, so the test chooses when the server answers.
  let answer = (_: Awaited<ReturnType<typeof getExportInfo>>) => {};
  info.mockReturnValueOnce(new Promise((settle) => (answer = settle)));
  // Not awaited, since it can't settle before the answer below.
  const started = download.start(subject(report('LIFE')));
  download.close();
  answer({ code: 1, data: { id: 'e', status: 'PROCESSING' } });
  await started;
  // Long enough for some twenty polls, had the late answer started them.
  await wait(60_000);
  expect([info.mock.calls.length, step()]).toEqual([1, 'closed']);
});
