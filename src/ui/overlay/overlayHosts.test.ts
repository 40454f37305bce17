import { activateHost, createHost, draw, erase, topHost } from './overlayHosts';

test('the uppermost host is the latest open window, whatever order the others came in', () => {
  const [screen, app, sheet, dialog] = [
    createHost('screen'),
    createHost('app'),
    createHost('window'),
    createHost('window'),
  ];
  activateHost(app);
  activateHost(screen);
  expect(topHost()).toBe(app);
  const closeSheet = activateHost(sheet);
  const closeDialog = activateHost(dialog);
  expect(topHost()).toBe(dialog);
  closeSheet();
  expect(topHost()).toBe(dialog);
  closeDialog();
  expect(topHost()).toBe(app);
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
