import { createHost, createPlace, draw, erase, openHost, removeHost, topHost } from './overlayHosts';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.runAllTimers();
  jest.useRealTimers();
});

test('the uppermost host is the latest open window, whatever order the others came in', () => {
  const [screen, app, sheet, dialog] = [
    createHost('screen'),
    createHost('app'),
    createHost('window'),
    createHost('window'),
  ];
  openHost(app);
  openHost(screen);
  expect(topHost()).toBe(app);
  const closeSheet = openHost(sheet);
  const closeDialog = openHost(dialog);
  expect(topHost()).toBe(dialog);
  closeSheet();
  expect(topHost()).toBe(dialog);
  closeDialog();
  expect(topHost()).toBe(app);
});

test('an overlay that follows a window waits until that one has gone, but not for ever', () => {
  const newPlace = () => {
    const place = createPlace();
    place.subscribe(() => {});
    return place;
  };
  const [app, dialog, sheet] = [createHost('app'), createHost('window'), createHost('window')];
  openHost(app);
  openHost(dialog)();
  const overlay = newPlace();
  // A toast is no window.
  expect([topHost(), overlay.host()]).toEqual([app, null]);
  removeHost(dialog);
  expect(overlay.host()).toBe(app);

  const closeSheet = openHost(sheet);
  expect(overlay.host()).toBe(app);
  closeSheet();
  const next = newPlace();
  expect(next.host()).toBeNull();
  jest.runAllTimers();
  expect(next.host()).toBe(app);
});

test('an overlay that is drawn anew keeps its place', () => {
  const host = createHost('app');
  const overlay = (key: string, content: string) => ({ key, content, modal: false });
  draw(host, overlay('below', 'old'));
  draw(host, overlay('above', ''));
  draw(host, overlay('below', 'new'));
  expect(host.overlays.map(({ key, content }) => `${key} ${content}`)).toEqual(['below new', 'above ']);
  erase(host, 'below');
  expect(host.overlays).toHaveLength(1);
});
