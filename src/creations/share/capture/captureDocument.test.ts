/*
 * Checks the text that `captureDocument` returns: where its script and head tags go, and what it
 * keeps of the document.
 */
import { captureDocument, type ShareCaptureRequest } from './captureDocument';

const request: ShareCaptureRequest = {
  requestKey: 'k',
  html: '<html><head><title>A</title></head><body>Text</body></html>',
  width: 390,
  pixelRatio: 5,
  backgroundColor: '#fff',
  footerBrandColor: '#000',
  footerBrandText: '</script><b>',
  footerDisclaimerColor: '#000',
  footerDisclaimerText: '',
};

test('the script comes last in the body, and no text ends it early', () => {
  const html = captureDocument(request);
  // The brand text holds a closing script tag too, so a single match shows that it was not copied
  // literally.
  expect(html.match(/<\/script>/g)).toHaveLength(1);
  expect(html).toMatch(/<\/script><\/body><\/html>$/);
  // The request asks for 5, and 3 comes out.
  expect(html).toContain('"pixelRatio":3');
  expect(html).toMatch(/<head><base href="[^>]+><title>A<\/title><meta name="viewport"[^>]+><\/head>/);
  expect(captureDocument({ ...request, html: 'Bare' })).toMatch(/^Bare<script[^]*<\/script>$/);
});

test("a document's own base and viewport stay", () => {
  const own = '<head><base href="https://a.b/"><meta name=\'viewport\' content="width=600"></head>';
  expect(captureDocument({ ...request, html: own })).toContain(own);
});
