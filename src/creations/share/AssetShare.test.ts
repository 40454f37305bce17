/*
 * Runs AssetShare from the request to share until its end, with the share sheet, printer and
 * snapshot replaced. The tests play the web page: nextPage waits for a capture request in the
 * state and returns a function that answers it through page.handleMessage. The spies on
 * temporaryFiles call the originals and keep count in files, so an empty set at the end means that
 * nothing was left behind.
 */
import { clipboard } from '@/platform/clipboard';
import { printToPdf } from '@/platform/pdfPrinter';
import { detailOf } from '@/platform/pictureBands';
import { shareSheet } from '@/platform/shareSheet';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { takeSnapshot } from '@/platform/viewSnapshot';
import { serveLocally } from '@/testing/serveLocally';
import ToastManager from '@/ui/overlay/ToastManager';
import { AssetShare, type AssetShareInputs } from './AssetShare';
import type { ShareCaptureRequest } from './capture/captureDocument';

jest.mock('@/platform/pdfPrinter', () => ({ printToPdf: jest.fn() }));
jest.mock('@/platform/viewSnapshot', () => ({ takeSnapshot: jest.fn() }));
jest.mock('@/rich-text/drawing', () => ({}));
// Its picture is no module of Node's.
jest.mock('./qrCode', () => ({ qrCodeDataUri: async () => '' }));
jest.mock('@/platform/pictureBands', () => ({ detailOf: jest.fn() }));

const inputs: AssetShareInputs = {
  content: '<html><body>Text</body></html>',
  isDoctypeWebViewContent: true,
  doctypeWebViewContent: '<html><body>Text</body></html>',
  windowWidth: 390,
  pixelRatio: 3,
  backgroundColor: '#fff',
  footerDisclaimerColor: '#000',
  disclaimerText: 'Made by AI',
  isDownloading: false,
  getTranslation: (key) => key,
};

/** The head of a PNG of 1170 × 2532 pixels, and enough after it. */
const PNG = Buffer.alloc(3000);
PNG.writeUInt32BE(0x89504e47, 0);
// A PNG has its width at byte 16 and its height at byte 20. 1170 is the window width of 390 times
// the pixel ratio of 3.
PNG.writeUInt32BE(1170, 16);
PNG.writeUInt32BE(2532, 20);
const BASE64 = PNG.toString('base64');

let share: AssetShare;
let shareFile: jest.SpyInstance;
let toast: jest.SpyInstance;
/** Made and not yet released. */
let files: Set<string>;

beforeEach(() => {
  jest.useRealTimers();
  // Must come before the originals are read below. With the spies of the test before still in
  // place, writeBase64 would be a spy that calls itself without end.
  jest.restoreAllMocks();
  jest.mocked(printToPdf).mockClear();
  files = new Set();
  const { writeBase64, adopt } = temporaryFiles;
  const kept = (uri: string) => (files.add(uri), uri);
  jest
    .spyOn(temporaryFiles, 'writeBase64')
    .mockImplementation(async (...file) => kept(await writeBase64(...file)));
  jest.spyOn(temporaryFiles, 'adopt').mockImplementation(async (uri, place) => {
    files.delete(uri);
    return kept(await adopt(uri, place));
  });
  const { release } = temporaryFiles;
  jest.spyOn(temporaryFiles, 'release').mockImplementation(async (uri) => {
    files.delete(uri);
    await release(uri);
  });
  jest.spyOn(shareSheet, 'takesFiles').mockResolvedValue(true);
  shareFile = jest.spyOn(shareSheet, 'shareFile').mockResolvedValue(true);
  toast = jest.spyOn(ToastManager, 'show').mockReturnValue(undefined as never);
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  jest.mocked(detailOf).mockResolvedValue(9000);
  // padEnd makes exactly 1024 bytes, the least that makePdf accepts. The file is written through
  // the spied temporaryFiles, so it is counted too.
  jest
    .mocked(printToPdf)
    .mockImplementation(() =>
      temporaryFiles.writeBase64(btoa('%PDF-'.padEnd(1024)), { kind: 'pdf', name: 'printed.pdf' }),
    );
  globalThis.requestAnimationFrame = (call) => setTimeout(call, 0) as unknown as number;
  share = new AssetShare();
});

/** The next page that is asked to draw itself. */
const nextPage = (after = '') =>
  new Promise<(type: string, fields?: object) => void>((resolve) => {
    const look = () => {
      const request = share.state.getState().doctypeShareCaptureRequest;
      if (!request || request.requestKey === after) return;
      stop();
      const { requestKey } = request;
      resolve((type, fields) => share.page.handleMessage(JSON.stringify({ type, requestKey, ...fields })));
    };
    const stop = share.state.subscribe(look);
    // subscribe reports changes alone, so a request that is already there needs this look by hand.
    // It comes after stop has its value, because look calls it.
    look();
  });

/**
 * 3000 bytes give 4000 characters of base64 without padding, so half is 2000, and the pieces are
 * the characters 0 to 1999 and 2000 to 3999.
 */
const half = BASE64.length / 2;
const announce = { length: BASE64.length, chunkCount: 2 };
const pieces = [0, 1].map((index) => ({ index, chunk: BASE64.slice(index * half, (index + 1) * half) }));

test('a page sends its picture in pieces, which is shared and then removed', async () => {
  const sharing = share.shareImage(inputs);
  const send = await nextPage();
  share.page.handleMessage('not JSON');
  share.page.handleMessage(JSON.stringify({ type: 'error', requestKey: 'of an earlier page' }));
  send('start', announce);
  // The pieces come in the wrong order and are put in place by their index. The one with an index
  // far above the chunkCount of 2 must not spoil them.
  send('chunk', pieces[1]);
  send('chunk', pieces[0]);
  send('chunk', { index: 4e9, chunk: 'x' });
  send('end');
  await sharing;
  expect(shareFile).toHaveBeenCalledTimes(1);
  expect(files.size).toBe(0);
  expect(share.state.getState().isPreparingShare).toBe(false);
});

test('half a picture is none: without another one, the text goes to the clipboard', async () => {
  const sharing = share.shareImage(inputs);
  const send = await nextPage();
  const firstKey = share.state.getState().doctypeShareCaptureRequest?.requestKey;
  // Two pieces are announced and one comes, so the capture gives nothing and makeImage asks for a
  // page without the footer. firstKey keeps nextPage from taking the first request for the second.
  send('start', announce);
  send('chunk', pieces[0]);
  send('end');
  const sendAgain = await nextPage(firstKey);
  expect(share.state.getState().doctypeShareCaptureRequest?.includeFooter).toBe(false);
  sendAgain('error', { message: 'canvas context unavailable' });
  await sharing;
  expect(shareFile).not.toHaveBeenCalled();
  expect(await clipboard.get()).toBe(`${inputs.content}\n\nMade by AI`);
  expect(toast).toHaveBeenCalledWith('global:share.imageFailed');
  expect(files.size).toBe(0);
});

test.each([
  ['nothing', false, 16_000],
  ['how far it is', true, 60_000],
])('a page that says %s has its time for a picture', async (_case, isTalking, limit) => {
  jest.useFakeTimers();
  const onEnd = jest.fn();
  void share.page.capture({ requestKey: 'page' } as ShareCaptureRequest).then(onEnd);
  // For 16000 the steps are 10000 and 6000 ms, so capture is still open at 15999 and gives null at
  // 16000. Messages lengthen that, but after six steps of 10000 the end comes at 60000 all the
  // same.
  for (let ms = 0; ms < limit; ms += 10_000) {
    if (isTalking) share.page.handleMessage('{"type":"image-diagnostics","requestKey":"page"}');
    await jest.advanceTimersByTimeAsync(Math.min(10_000, limit - ms) - 1);
    expect(onEnd).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
  }
  expect(onEnd).toHaveBeenCalledWith(null);
});

test('a blank picture is not shared', async () => {
  // The page delivers its whole picture, so no second one is asked for. It is the low detail that
  // makes it fail, against 9000 in the other tests.
  jest.mocked(detailOf).mockResolvedValue(900);
  const sharing = share.shareImage(inputs);
  const send = await nextPage();
  send('start', announce);
  pieces.forEach((piece) => send('chunk', piece));
  send('end');
  await sharing;
  expect(toast).toHaveBeenCalledWith('global:share.imageFailed');
  expect(files.size).toBe(0);
});

test('closed while the page draws, it ends in silence, and the next share works', async () => {
  const sharing = share.shareImage(inputs);
  const send = await nextPage();
  // Aborts the run and puts the state back at once. What the page still sends has no effect, and
  // the single call of the share sheet below is the PDF's.
  share.end();
  expect(share.state.getState()).toMatchObject({ isPreparingShare: false, doctypeShareCaptureRequest: null });
  send('start', announce);
  send('end');
  await sharing;
  expect(toast).not.toHaveBeenCalled();
  await share.sharePdf(inputs);
  expect(shareFile).toHaveBeenCalledTimes(1);
});

test('a text is photographed once its pictures are there, and an empty view never', async () => {
  const text = { ...inputs, isDoctypeWebViewContent: false, doctypeWebViewContent: '' };
  const snapshot = jest
    .mocked(takeSnapshot)
    .mockImplementation(() => temporaryFiles.writeBase64(BASE64, { kind: 'image', name: 'text.png' }));
  const pictureIsThere = share.awaitPicture();
  let looks = 0;
  let height = 400;
  const measure = (done: (...box: number[]) => void) => {
    // A picture counts as loading until the sixth look, so the height of 400 alone must not be
    // enough for a photograph. At least one more look has to follow.
    if (++looks === 6) pictureIsThere();
    done(0, 0, 390, height);
  };
  Object.assign(share.shareRef, { current: { measure } });
  await share.shareImage(text);
  expect(looks).toBeGreaterThan(6);
  expect([snapshot.mock.calls.length, shareFile.mock.calls.length]).toEqual([1, 1]);

  // Without this the kept photograph would be shared again and the view not looked at. The height
  // of 32 is twice the padding of 16, which is what an empty view measures.
  share.forgetImage();
  height = 32;
  jest.useFakeTimers();
  const sharing = share.shareImage(text);
  await jest.advanceTimersByTimeAsync(30_000);
  jest.useRealTimers();
  await sharing;
  expect([snapshot.mock.calls.length, shareFile.mock.calls.length]).toEqual([1, 1]);
  expect(toast).toHaveBeenCalledWith('global:share.imageFailed');
});

describe('a PDF', () => {
  let server: Awaited<ReturnType<typeof serveLocally>>;
  beforeAll(async () => {
    server = await serveLocally((request) =>
      request.url.endsWith('lost.pdf')
        ? new Response('<html>', { status: 404 })
        : new Response('%PDF-1.7 of the server'),
    );
  });
  afterAll(() => server.close());
  const from = (name: string) => async () => ({ url: `${server.address}/${name}`, fileName: 'Year' });

  test('is the server’s, or else printed under the same name', async () => {
    await share.sharePdf({ ...inputs, resolvePdfDownloadSource: from('year.pdf') });
    expect(printToPdf).not.toHaveBeenCalled();
    // makePdf takes over the name before it downloads, so the printed file is still called Year
    // after the 404.
    await share.sharePdf({ ...inputs, resolvePdfDownloadSource: from('lost.pdf') });
    expect(temporaryFiles.adopt).toHaveBeenCalledWith(expect.anything(), { kind: 'pdf', name: 'Year.pdf' });
    expect(shareFile).toHaveBeenCalledTimes(2);
    expect(files.size).toBe(0);
  });

  test('called off at any step leaves no file and says nothing', async () => {
    const phases: unknown[] = [];
    for (const phase of ['exporting', 'checking', 'rendering']) {
      share = new AssetShare();
      share.state.subscribe(({ pdfSharePhase }) => {
        if (pdfSharePhase !== phase) return;
        phases.push(phase);
        // Called off just after the state change and not inside it: begin returns this.running
        // after setting the state, and end sets that to null.
        queueMicrotask(() => expect(share.cancelPdf()).toBe(true));
      });
      await share.sharePdf({
        ...inputs,
        pdfShareStartsWithExport: true,
        resolvePdfDownloadSource: from('lost.pdf'),
      });
      expect(share.state.getState()).toMatchObject({ isPreparingShare: false, pdfSharePhase: null });
    }
    expect(phases).toEqual(['exporting', 'checking', 'rendering']);
    expect(share.cancelPdf()).toBe(false);
    expect(shareFile).not.toHaveBeenCalled();
    expect(toast).not.toHaveBeenCalled();
    expect(files.size).toBe(0);
  });

  test('that is too small to be one is a failure', async () => {
    // 5 bytes fall short of the 1024. The file has to be gone although sharePdf gets no address to
    // release when makePdf throws.
    jest
      .mocked(printToPdf)
      .mockImplementation(() => temporaryFiles.writeBase64(btoa('%PDF-'), { kind: 'pdf', name: 'a.pdf' }));
    await share.sharePdf(inputs);
    expect(toast).toHaveBeenCalledWith('global:share.pdfFailed');
    expect(files.size).toBe(0);
  });
});
