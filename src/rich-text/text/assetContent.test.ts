/*
 * Puts borderline texts and whole pages through the sorting and preparing functions. The table
 * holds inputs that more than one check could claim, so it guards the order of the checks as well
 * as their patterns. The other tests look at where additions land and what stays untouched.
 */
import {
  ASSET_WEBVIEW_BASE_URL as host,
  getAssetFontCssUrl,
  prepareAssetHtmlForDisplay,
  prepareAssetHtmlForWebView,
  resolveAssetContentType,
} from './assetContent';

// Blank space rules out an address with a picture's file ending, but not one whose query asks for
// an image: the caption row is text, the format=image row a picture.
test.each([
  [' ', 'https://a.example/p.jpg', 'imageUrl'],
  [null, undefined, 'empty'],
  ['\n\n<!DOCTYPE HTML><p>', undefined, 'htmlDocument'],
  ['text <html>', undefined, 'plainText'],
  ['https://a.example/p.png with a caption', undefined, 'plainText'],
  ['https://a.example/x?format=image/png and more', undefined, 'imageUrl'],
  ['# a\n<b>b</b>', undefined, 'htmlFragment'],
  ['| a |', undefined, 'markdown'],
  ['[a\nb](c)', undefined, 'markdown'],
  ['[a]() *b', undefined, 'plainText'],
])('%j with %s is %s', (content, address, type) => {
  expect(resolveAssetContentType(content, address)).toBe(type);
});

test('documents get the shared styles of today and the fonts of the reader, once', () => {
  const fonts = getAssetFontCssUrl('vi');
  const html = `<html lang="vi"><link rel=stylesheet href = '${host}public/asset-shared-v2.css?v=3'><link href="https://other.example/public/asset-shared.css"></html>`;
  const prepared = prepareAssetHtmlForWebView(html, { locale: 'vi' });
  expect(prepared).toBe(
    `<html lang="vi"><head><link rel="stylesheet" href="${fonts}"/></head><link rel=stylesheet href = '${host}public/asset-shared.css'><link href="https://other.example/public/asset-shared.css"></html>`,
  );
  // A second pass changes nothing, because the font address is already in the text.
  expect(prepareAssetHtmlForWebView(prepared, { locale: 'vi' })).toBe(prepared);
  expect(prepareAssetHtmlForWebView('<p>', { locale: 'xx' })).toBe('<p>');
  expect(prepareAssetHtmlForWebView('<p>', { locale: 'en' })).toBe(
    `<link rel="stylesheet" href="${getAssetFontCssUrl('en')}"/>\n<p>`,
  );
});

test('a disclaimer stands at the end as text', () => {
  // The $& must come out as written, not expanded as in a replacement string.
  const page = prepareAssetHtmlForDisplay('<body>a</body></html>', `<b> $& "x" 'y'`);
  expect(page).toContain('&lt;b&gt; $&amp; &quot;x&quot; &#39;y&#39;</footer>');
  expect(page).toMatch(/^<body>a<footer[^]*<\/script>\n<\/body><\/html>$/);
});
