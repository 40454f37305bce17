/*
 * Checks the HTML built for pictures and PDFs as plain strings, without a browser, so layout and
 * the inline script's effect are not exercised. The drawing module is replaced by real parsers,
 * which lets the markdown case run under Node.
 */
import {
  buildAndroidDoctypeShareImageHtmlDocument,
  buildAndroidSharePdfHtmlDocument,
} from './exportDocuments';
import { renderSharePdfBodyHtml } from './localPdf';

// What it draws with is no module of Node's.
jest.mock('@/rich-text/drawing', () => ({
  MarkdownIt: jest.requireActual('markdown-it'),
  markdownParser: jest.requireActual('@/rich-text/text/markdownParser').markdownParser,
  unwrapUnknown: jest.requireActual('@/rich-text/text/elements').unwrapUnknown,
}));

/**
 * Empty code and brand exercise the optional parts; the brackets in the disclaimer show whether
 * text is escaped.
 */
const footer = {
  qrCodeDataUri: '',
  disclaimerText: '<AI>',
  footerBrandText: '',
  fontFaceCss: '',
  footerBackgroundColor: '#fff',
  footerDisclaimerColor: '#000',
};

test('a document keeps its head, its base and its body', () => {
  // Upper-case tags and an attribute on the head must not hide either from the search.
  const html =
    '<HTML><HEAD lang="x"><base href="https://a.b/"><title>A</title></HEAD><body class="x">Text</body>';
  const page = buildAndroidDoctypeShareImageHtmlDocument(html, '#fff');
  expect(page.match(/<base/g)).toHaveLength(1);
  expect(page).toContain('<title>A</title>');
  expect(page).toMatch(/<main class="qm-share-export-root"><script class="x">[^]*<\/script>Text<\/main>/);
  // A part without head or body is taken whole, and its header tag must not pass for a head.
  expect(buildAndroidDoctypeShareImageHtmlDocument('<header>Part</header>', '#fff')).toMatch(
    /<base href[^]*<main class="qm-share-export-root"><script>[^]*<\/script><header>Part<\/header><\/main>/,
  );
});

test('on paper no picture waits to be scrolled to, and the footer has what there is', () => {
  const bodyHtml = '<img loading="lazy" src="a.png"><img alt="" data-src="b.png">';
  const page = buildAndroidSharePdfHtmlDocument({ ...footer, bodyHtml });
  expect(page).toContain('<img src="a.png"><img alt="" src="b.png">');
  expect(page).toContain('<div class="qm-share-footer-disclaimer">&lt;AI&gt;</div>');
  // The class name itself still occurs in the style sheet, so the check looks for the tag.
  expect(page).not.toContain('<img class="qm-share-footer-qr"');
});

test('an address of a picture becomes the picture, anything else is markdown', async () => {
  expect(await renderSharePdfBodyHtml(' https://a.b/x.webp?c&d ')).toMatch(
    /^<img src="https:\/\/a.b\/x.webp\?c&amp;d"/,
  );
  // By the plain CommonMark rule, asterisks between a full-width colon and a letter would not
  // close the bold text.
  const text = await renderSharePdfBodyHtml('**重点：**内容\nDear <name>, see www.example.com/images/x');
  expect(text).toContain('<strong>重点：</strong>内容<br>\nDear &lt;name&gt;');
  expect(text).toContain('<a href="http://www.example.com/images/x">');
});
