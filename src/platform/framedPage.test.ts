import { framedPage, postedText } from './framedPage';

test('scripts run before the page, which keeps its document type and its own base', () => {
  const page = framedPage({
    html: '<!DOCTYPE html>\n<html lang="en"><head><title>x</title></head></html>',
    baseUrl: 'https://files.example/a"b/',
    scriptBeforeContent: 'window.theme = "light";',
  });
  expect(page).toMatch(
    /^<!DOCTYPE html>\s*<html lang="en"><head><base href="https:\/\/files.example\/a&quot;b\/">/,
  );
  expect(page.indexOf('window.theme')).toBeLessThan(page.indexOf('<title>'));

  const withOwnBase = framedPage({ html: '<base href="/own/"><p>x</p>', baseUrl: 'https://files.example/' });
  expect(withOwnBase).not.toContain('files.example');
});

test('only texts posted through the bridge reach the app', () => {
  const posted: unknown[] = [];
  const page = framedPage({ html: '' });
  const bridge = /<script>([^]*?)<\/script>/.exec(page)?.[1] ?? '';
  const frame = {
    ReactNativeWebView: { postMessage: (_: unknown) => {} },
    localStorage: 1,
    sessionStorage: 1,
  };
  const parent = { postMessage: (message: unknown) => posted.push(message) };
  new Function('window', 'parent', 'document', bridge)(frame, parent, {});
  frame.ReactNativeWebView.postMessage({ toString: () => 'hello' });

  expect(posted.map(postedText)).toEqual(['hello']);
  expect(['text', null, { type: 'vendor' }].map(postedText)).toEqual([null, null, null]);
});
