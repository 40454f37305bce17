import type { View } from 'react-native';
import { shareSheet } from '@/platform/shareSheet';
import { keepFile } from '@/platform/pageFiles';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { takeSnapshot } from '@/platform/viewSnapshot';
import ToastManager from '@/ui/overlay/ToastManager';
import { BasicInfoShare, IDLE, type Capture, type ShareState } from './BasicInfoShare';
import { requireBandInPlace, requireSameProportions, requireWholePage, type Box } from './bands';

jest.mock('@/platform/viewSnapshot');

const PAGE = { width: 380, height: 500 };

/** A view that lies within the page. */
const view = (box: Partial<Box>) => {
  const { x = 0, y = 0, width = PAGE.width, height = PAGE.height } = box;
  return {
    width,
    height,
    measure: (tell: (...box: number[]) => void) => tell(x, y, width, height),
    measureLayout: (_page: View, tell: (...box: number[]) => void) => tell(x, y, width, height),
  } as unknown as View & Box;
};

const snapshot = ({ width, height }: Box) => {
  const head = new DataView(new ArrayBuffer(24));
  head.setUint32(0, 0x89504e47);
  head.setUint32(16, width * 3);
  head.setUint32(20, height * 3);
  const uri = keepFile(new File([head.buffer], 'picture.png'));
  files.add(uri);
  return uri;
};

const files = new Set<string>();
let states: ShareState[];
let share: BasicInfoShare;
let capture: Capture;
let toast: jest.SpyInstance;
let shareFile: jest.SpyInstance;

beforeEach(() => {
  jest.restoreAllMocks();
  files.clear();
  states = [];
  globalThis.requestAnimationFrame = (draw) => Number(setTimeout(draw));
  jest
    .mocked(takeSnapshot)
    .mockReset()
    .mockImplementation(async (of) => snapshot(of as View & Box));
  jest.spyOn(temporaryFiles, 'release').mockImplementation(async (uri) => void files.delete(uri));
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(shareSheet, 'takesFiles').mockResolvedValue(true);
  shareFile = jest.spyOn(shareSheet, 'shareFile').mockResolvedValue(true);
  toast = jest.spyOn(ToastManager, 'show').mockReturnValue(undefined as never);
  share = new BasicInfoShare((state) => {
    states.push(state);
    // The screen draws it.
    state.composite?.drawing.hasArrived('layout');
    state.composite?.bands.forEach((_band, index) => state.composite?.drawing.hasArrived(index));
  });
  capture = {
    contentRef: { current: view({}) },
    sectionRefs: { current: [view({ height: 300 }), null, view({ y: 300, height: 200 })] },
    contentStatusRef: { current: { ready: true } },
  };
});
afterEach(() => jest.useRealTimers());

const press = () => share.share(capture, { current: view({}) }, (key) => key);

test('the bands become one picture, which is shared and removed', async () => {
  shareFile.mockImplementation(async (uri) => {
    expect([...files]).toEqual([uri]);
    expect(states.at(-1)).toEqual({ busy: true, preparing: false, composite: null });
    return true;
  });
  await Promise.all([press(), press()]);
  expect(shareFile).toHaveBeenCalledTimes(1);
  expect(states.find(({ composite }) => composite)?.composite).toMatchObject({
    ...PAGE,
    bands: [{ layout: { y: 0, height: 300 } }, { layout: { y: 300, height: 200 } }],
  });
  expect(states.at(-1)).toBe(IDLE);
  expect(files.size).toBe(0);
  expect(toast).not.toHaveBeenCalled();
});

test('another chart calls the request off in silence, and can be shared at once', async () => {
  let finish = () => {};
  jest
    .mocked(takeSnapshot)
    .mockImplementationOnce((of) => new Promise((done) => (finish = () => done(snapshot(of as View & Box)))));
  const first = press();
  while (jest.mocked(takeSnapshot).mock.calls.length === 0) await new Promise(setImmediate);
  share.end();
  await first;
  expect(states.at(-1)).toBe(IDLE);
  const second = press();
  finish();
  await second;
  expect(shareFile).toHaveBeenCalledTimes(1);
  expect(files.size).toBe(0);
  expect(toast).not.toHaveBeenCalled();
});

test.each<[string, () => void]>([
  ['its code did not load', () => (capture.contentStatusRef.current = { ready: false, error: 'No code' })],
  ['a band is missing', () => capture.sectionRefs.current.pop()],
  [
    'a snapshot was cut off',
    () => jest.mocked(takeSnapshot).mockResolvedValueOnce(snapshot(view({ height: 90 }))),
  ],
  ['a snapshot fails', () => jest.mocked(takeSnapshot).mockRejectedValueOnce(new Error('Out of memory'))],
])('no picture is shared when %s', async (_name, breakIt) => {
  breakIt();
  await press();
  expect(shareFile).not.toHaveBeenCalled();
  expect(toast).toHaveBeenCalledWith('dashboard:basicInfoShare.captureFailed');
  expect(states.at(-1)).toBe(IDLE);
  expect(files.size).toBe(0);
});

test('a picture that never comes is given up, and what comes of it later is removed', async () => {
  jest.useFakeTimers();
  let finish = () => {};
  jest
    .mocked(takeSnapshot)
    .mockImplementationOnce((of) => new Promise((done) => (finish = () => done(snapshot(of as View & Box)))));
  const request = press();
  await jest.advanceTimersByTimeAsync(44_999);
  expect(toast).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  await request;
  expect(toast).toHaveBeenCalledWith('dashboard:basicInfoShare.captureFailed');
  finish();
  await jest.advanceTimersByTimeAsync(0);
  expect(files.size).toBe(0);
});

test('a share that fails is told, one that was dismissed is not', async () => {
  shareFile.mockRejectedValueOnce(new Error('User cancelled'));
  await press();
  expect(toast).not.toHaveBeenCalled();
  shareFile.mockRejectedValueOnce(new Error('No app'));
  await press();
  expect(toast).toHaveBeenCalledWith('dashboard:basicInfoShare.shareFailed');
  expect(files.size).toBe(0);
});

test('bands must cover the page from edge to edge', () => {
  const band = { x: 0, y: 100, width: 380, height: 50 };
  expect(() => requireBandInPlace(1, { ...band, x: 1, y: 101, width: 379 }, 100, PAGE)).not.toThrow();
  for (const wrong of [{ y: 101.5 }, { y: 98 }, { x: 2 }, { width: 378 }, { height: -1 }, { y: NaN }]) {
    expect(() => requireBandInPlace(1, { ...band, ...wrong }, 100, PAGE)).toThrow('section 1 does not cover');
  }
  expect(() => requireWholePage(1, 499, PAGE)).not.toThrow();
  expect(() => requireWholePage(1, 498, PAGE)).toThrow('do not cover the page');
  expect(() => requireWholePage(0, 0, { width: 380, height: 1 })).toThrow('do not cover the page');
});

test('a snapshot has the proportions of its view, but for a little rounding', () => {
  expect(() => requireSameProportions({ width: 1140, height: 1515 }, PAGE)).not.toThrow();
  expect(() => requireSameProportions({ width: 1140, height: 1516 }, PAGE)).toThrow('do not match');
  expect(() => requireSameProportions({ width: 0, height: 0 }, PAGE)).toThrow('do not match');
});
