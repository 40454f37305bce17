import { apiService } from '@/core/http/ApiService';
import { getAnnualReportDownloadFileName } from '../annualReportFileName';
import { waitForAnnualReportExport, type AnnualReportExport } from './annualReportExport';

const client = apiService.getHttpClient();
const post = jest.spyOn(client, 'post');
const get = jest.spyOn(client, 'get');
const answer = (data: AnnualReportExport | null, code = 1) => ({ data: { code, data } }) as never;
const wait = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  jest.useFakeTimers();
  post.mockReset().mockResolvedValue(answer({ id: 'e/1', status: 'PENDING' }));
  get.mockReset().mockResolvedValue(answer({ id: 'e/1', status: 'PROCESSING' }));
});
afterEach(() => jest.useRealTimers());

test('waits for the file, five minutes at most', async () => {
  get.mockResolvedValueOnce(answer({ id: 'e/1', status: 'PROCESSING' }));
  get.mockResolvedValueOnce(answer({ id: 'e/1', status: 'SUCCESS', downloadUrl: 'file' }));
  const made = waitForAnnualReportExport('a');
  await wait(10_000);
  expect(await made).toMatchObject({ downloadUrl: 'file' });
  expect(get.mock.lastCall?.[0]).toMatch(/\/annual-report\/e%2F1$/);

  get.mockClear();
  const never = waitForAnnualReportExport('a');
  await wait(300_000);
  expect([await never, get.mock.calls.length]).toEqual([null, 60]);
});

test.each([
  ['a refusal', answer(null, 400)],
  ['a failure', answer({ id: 'e', status: 'FAILED' })],
  ['a success without a file', answer({ id: 'e', status: 'SUCCESS' })],
  ['an export without a name', answer({ status: 'PENDING' })],
])('takes %s for no file', async (_, first) => {
  post.mockResolvedValue(first);
  expect(await waitForAnnualReportExport('a')).toBeNull();
  expect(get).not.toHaveBeenCalled();
});

test('ends at once when it is cancelled', async () => {
  const abort = new AbortController();
  const outcome = waitForAnnualReportExport('a', abort.signal).catch((error: Error) => error.message);
  await wait(12_000);
  abort.abort();
  expect(await outcome).toBe('Annual report export cancelled');
  await wait(60_000);
  expect(get).toHaveBeenCalledTimes(2);
});

test('the file has a name that people can read', () => {
  const names = [
    ['Report.PDF', 'en'] as const,
    ['report', 'en'] as const,
    ['', 'ko'] as const,
    [null, 'en'] as const,
  ];
  expect(names.map(([name, language]) => getAnnualReportDownloadFileName(name, language))).toEqual([
    'Report.PDF',
    'report.pdf',
    '2027년_연간_보고서.pdf',
    '2027_annual_report.pdf',
  ]);
});
