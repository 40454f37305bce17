/*
 * Checks how files are named, downloaded, saved and handed to other apps, and which shares are
 * counted. Real downloads run against a local server, while the photo library, share sheet and
 * toasts are replaced where a test needs a certain answer. Spies on `temporaryFiles` keep in
 * `kept` the files that nobody has released, so a test can tell whether one was left behind or
 * belongs to the caller.
 */
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { photoLibrary } from '@/platform/photoLibrary';
import { shareSheet } from '@/platform/shareSheet';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { serveLocally } from '@/testing/serveLocally';
import ToastManager from '@/ui/overlay/ToastManager';
import { downloadDocument } from './downloadDocument';
import { downloadFileWithProgress } from './downloadFileWithProgress';
import { downloadImage, downloadImageToCache } from './downloadImage';
import { downloadPdfForShare } from './downloadPdfForShare';
import { getPdfFileName, imageFileName } from './fileNames';
import ShareService from './ShareService';
import { isShareCancelLikeError, shareLocalFile, shareLocalImage } from './shareLocalImage';

/**
 * Answers by path. Any other path gets a 404 whose body begins like a PDF, so the content alone
 * can't tell that the file is missing.
 */
const files: Record<string, Response> = {};
let server: Awaited<ReturnType<typeof serveLocally>>;
/** Downloaded and not yet released. */
const kept = new Set<string>();

beforeAll(async () => {
  // A response's body can be read once, so each request gets a copy and the stored one serves the
  // next test.
  server = await serveLocally(
    (request) => files[new URL(request.url).pathname]?.clone() ?? new Response('%PDF- not', { status: 404 }),
  );
  files['/report.pdf'] = new Response('%PDF-1.7 and more');
  // Sent with status 200: here the status is good and the content isn't a PDF.
  files['/page.pdf'] = new Response('<html>Sign in</html>');
  files['/picture.png'] = new Response('picture');
});
afterAll(() => server.close());

beforeEach(() => {
  // Must come before the functions are taken below. Otherwise `download` and `release` would be
  // the spies of the test before, and the wrappers would pile up.
  jest.restoreAllMocks();
  kept.clear();
  const { download, release } = temporaryFiles;
  jest.spyOn(temporaryFiles, 'download').mockImplementation(async (url, request) => {
    const result = await download(url, request);
    // Reached only when a download has ended, so one that throws leaves no entry.
    kept.add(result.uri);
    return result;
  });
  jest.spyOn(temporaryFiles, 'release').mockImplementation(async (uri) => {
    kept.delete(uri);
    await release(uri);
  });
});

/**
 * Gives back the key itself, so the tests compare toasts by key and not by wording.
 */
const translate = (key: string) => key;
const toasts = () => jest.spyOn(ToastManager, 'show').mockReturnValue(undefined as never);

// In the third row the question mark becomes `_` and the spaces at the ends go, which gives
// `x_.pdf`. An ending in capitals counts as one, so nothing is added to `Report.PDF`.
test.each([
  ['a/b:c', 'a_b_c.pdf'],
  ['Report.PDF', 'Report.PDF'],
  [' x?.pdf ', 'x_.pdf'],
  ['', /^quilmar_report_\d+\.pdf$/],
  [undefined, /^quilmar_report_\d+\.pdf$/],
])('a PDF called %p is saved as %p', (name, expected) => {
  expect(getPdfFileName(name)).toEqual(
    typeof expected === 'string' ? expected : expect.stringMatching(expected),
  );
});

// The query is cut off first, or the slash in `?x=/y.gif` would make `y.gif` the name. Decoding
// comes after the split at slashes, so `%2F` turns into `_` and can't open a folder. `100%` isn't
// valid encoding and stays as it is.
test.each([
  ['https://a.b/c/a%20b.PNG?x=/y.gif', /^a_b\.PNG$/],
  ['https://a.b/photo', /^photo\.jpg$/],
  ['https://a.b/file.', /^file\.jpg$/],
  ['https://a.b/100%.webp#top', /^100%\.webp$/],
  ['https://a.b/%2e%2e%2Fkeys.png', /^\.\._keys\.png$/],
  ['https://a.b/', /^image_\d+\.jpg$/],
])('the picture at %s is called %p', (url, expected) => {
  expect(imageFileName(url)).toMatch(expected);
});

describe('a PDF to be shared', () => {
  test('is fetched, and belongs to the caller', async () => {
    const file = await downloadPdfForShare({ url: `${server.address}/report.pdf` });
    expect(file).toEqual({ kind: 'native', uri: expect.any(String) });
    // Still kept after the call: releasing it is left to the caller.
    expect([...kept]).toEqual([file?.uri]);
  });

  test('is none when the server sends a page, has none, or the user has gone', async () => {
    const leaving = new AbortController();
    const coming = downloadPdfForShare({ url: `${server.address}/report.pdf` }, leaving.signal);
    // Called off in the same turn, before the server can have answered.
    leaving.abort();
    expect(await coming).toBeNull();
    expect(await downloadPdfForShare({ url: `${server.address}/page.pdf` })).toBeNull();
    expect(await downloadPdfForShare({ url: `${server.address}/missing.pdf` })).toBeNull();
    // Holds for all three cases: whatever was downloaded before the refusal has been released.
    expect(kept.size).toBe(0);
  });

  test('comes from the web only', async () => {
    expect(await downloadPdfForShare({ url: 'ftp://a.b/report.pdf' })).toBeNull();
    // The address is refused before anything is asked of the network.
    expect(temporaryFiles.download).not.toHaveBeenCalled();
  });
});

describe('a report', () => {
  // No answer is set for `mayAdd` here, and the result expected is a refused permission. The
  // report still counts as saved, because the share sheet took it; `savedUri` is then the local
  // file itself.
  test('that may not go into the media library is offered to other apps', async () => {
    jest.spyOn(shareSheet, 'takesFiles').mockResolvedValue(true);
    const share = jest.spyOn(shareSheet, 'shareFile').mockResolvedValue(true);
    const onProgress = jest.fn();
    const result = await downloadFileWithProgress({ url: `${server.address}/report.pdf`, onProgress });
    expect(result).toMatchObject({ saved: true, permissionDenied: true, savedUri: result.localUri });
    expect(share).toHaveBeenCalledWith(result.localUri, {});
    expect(temporaryFiles.download).toHaveBeenCalledWith(
      expect.anything(),
      expect.objectContaining({ name: expect.stringMatching(/^report_\d+$/) }),
    );
    // 17 is the length of the body `%PDF-1.7 and more`. The expected total is left open.
    expect(onProgress).toHaveBeenLastCalledWith({
      totalBytesWritten: 17,
      totalBytesExpectedToWrite: expect.any(Number),
      progress: expect.any(Number),
    });
  });

  test('among the assets is saved under its own name, or said to be lost', async () => {
    const toast = toasts();
    jest.spyOn(console, 'error').mockImplementation();
    jest.spyOn(photoLibrary, 'mayAdd').mockResolvedValue(true);
    jest.spyOn(photoLibrary, 'addToAlbum').mockImplementation(async (uri) => uri);
    await downloadDocument(`${server.address}/report.pdf?signed=1`, translate);
    // The name comes from the path; the query `?signed=1` isn't part of it.
    expect(temporaryFiles.download).toHaveBeenCalledWith(
      expect.anything(),
      expect.objectContaining({ name: 'report.pdf' }),
    );
    expect(toast).toHaveBeenLastCalledWith('global:download.success');
    await downloadDocument(`${server.address}/missing.pdf`, translate);
    expect(toast).toHaveBeenLastCalledWith('global:download.failed');
    // Covers both calls, the saved report and the lost one.
    expect(kept.size).toBe(0);
  });

  test('that the server does not have is a failure, not a file', async () => {
    const coming = downloadFileWithProgress({ url: `${server.address}/missing.pdf` });
    // The 404 answer has a body that could be stored, but the promise must reject and not hand it
    // over as a file.
    await expect(coming).rejects.toThrow('Download failed');
    await expect(downloadImageToCache(`${server.address}/missing.png`)).rejects.toThrow('Download failed');
    expect(kept.size).toBe(0);
  });
});

describe('a picture', () => {
  test('goes into the photo library, and its copy goes', async () => {
    const toast = toasts();
    jest.spyOn(photoLibrary, 'mayAdd').mockResolvedValue(true);
    // Watched without a replacement, so the call still goes through to the library's own `add`.
    const add = jest.spyOn(photoLibrary, 'add');
    expect(await downloadImage(`${server.address}/picture.png`, translate)).toBe(true);
    expect(add).toHaveBeenCalledTimes(1);
    expect(toast).toHaveBeenCalledWith('global:download.successMessage');
    expect(kept.size).toBe(0);
  });

  test('that cannot be saved is a failure, told unless the caller tells it', async () => {
    const toast = toasts();
    jest.spyOn(console, 'error').mockImplementation();
    jest.spyOn(photoLibrary, 'mayAdd').mockResolvedValue(true);
    const url = `${server.address}/missing.png`;
    // The caller still learns of the failure from `false`; only the toast is left out.
    expect(await downloadImage(url, translate, { suppressFailureToast: true })).toBe(false);
    expect(toast).not.toHaveBeenCalled();
    expect(await downloadImage(url, translate)).toBe(false);
    expect(toast).toHaveBeenCalledWith('global:download.saveFailed');
  });

  test('needs a permission, which is asked for in any case', async () => {
    const toast = toasts();
    const url = `${server.address}/picture.png`;
    // `suppressFailureToast` doesn't silence the message about the permission, unlike the one
    // about a failed saving.
    expect(await downloadImage(url, translate, { suppressFailureToast: true })).toBe(false);
    expect(toast).toHaveBeenCalledWith('global:download.permissionMessage');
  });
});

test('only what may have reached somebody counts as shared', async () => {
  const count = jest.spyOn(firebaseAnalytics, 'trackShare');
  const takesFiles = jest.spyOn(shareSheet, 'takesFiles').mockResolvedValue(true);
  // `false` stands for a sheet that was closed without sharing: the first call below must not be
  // counted.
  const shareFile = jest.spyOn(shareSheet, 'shareFile').mockResolvedValue(false);
  await shareLocalImage({ uri: 'file:///a.png' });
  expect(count).not.toHaveBeenCalled();
  shareFile.mockResolvedValue(true);
  await shareLocalImage({ uri: 'file:///a.png', title: 'A' });
  expect(shareFile).toHaveBeenLastCalledWith('file:///a.png', {
    dialogTitle: 'A',
    mimeType: 'image/png',
    UTI: 'public.png',
  });
  // Counted as `unconfirmed`, even when the sheet answers `true`.
  expect(count).toHaveBeenLastCalledWith('image', 'system', 'unconfirmed');

  // From here on no files are taken. `shareFile` would still answer `true`, yet the count has to
  // stay at one.
  takesFiles.mockResolvedValue(false);
  const shareMessage = jest.spyOn(shareSheet, 'shareMessage').mockResolvedValue('dismissed');
  await shareLocalFile({ uri: 'file:///a.txt' });
  // A dismissed message comes back as a result with an error text, not as an exception, and isn't
  // counted either.
  expect(await ShareService.shareToSystem('Come along')).toEqual({ success: false, error: '用户取消了分享' });
  expect(count).toHaveBeenCalledTimes(1);
  shareMessage.mockResolvedValue('shared');
  expect(await ShareService.shareToSystem('Come along')).toEqual({ success: true });
  expect(count).toHaveBeenLastCalledWith('link', 'system', 'unconfirmed');
});

// Plain strings are understood as well as errors, and a timeout counts as called off. A refused
// permission is a real failure, and so is a missing error.
test.each([
  [new Error('User canceled'), true],
  [new Error('Share dismissed'), true],
  ['chat system share timeout', true],
  [new Error('Permission denied'), false],
  [undefined, false],
])('%p means that the share was called off: %p', (error, expected) => {
  expect(isShareCancelLikeError(error)).toBe(expected);
});
