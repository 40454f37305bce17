// Documents that turn themselves into pictures and printed sheets, each in a page of its own: nothing of them may be
// missing, cut off or cut in two.
import { expect, test, type Page } from '@playwright/test';
import { prepareAssetHtmlLoading } from '../src/creations/detail/prepareAssetHtmlLoading';
import {
  buildAndroidDoctypeShareImageHtmlDocument,
  buildAndroidSharePdfHtmlDocument,
} from '../src/creations/share/exportDocuments';
import { printScript } from '../src/platform/printScript';
import { captureDocument } from '../src/creations/share/capture/captureDocument';

const RED = [255, 0, 0];
/**
 * The CSS colour green has 128 in its channel, not 255.
 */
const GREEN = [0, 128, 0];
const BLUE = [0, 0, 255];
const WHITE = [255, 255, 255];
/**
 * Between the margins 612 − 2 × 28 = 556 is left across and 792 − 2 × 28 = 736 down. One drawing
 * of 400 fits on a sheet, two need 800 and don't.
 */
const PAPER = { width: 612, height: 792, margin: 28 };
const block = (color: string, height: number) =>
  `<div style="background:${color}; height:${height}px"></div>`;
const drawing = (color: string) =>
  `<svg style="display:block; background:${color}" width="500" height="400"></svg>`;
const plainFooter = {
  qrCodeDataUri: '',
  disclaimerText: '',
  footerBrandText: '',
  fontFaceCss: '',
  footerBackgroundColor: '#fff',
  footerDisclaimerColor: '#000',
};
/**
 * Encoded, so that the quotes and angle brackets of the drawing can't break the address. It needs
 * no request.
 */
const picture = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200"><rect width="200" height="200" fill="blue"/></svg>',
)}`;

/** The colours of a picture at these places. */
const colorsAt = (page: Page, address: string, places: [number, number][]) =>
  page.evaluate(
    async ([src, points]) => {
      // This function runs in the page and can't see the variables of the test, so the address and
      // the places are handed in.
      const image = new Image();
      image.src = src;
      // Before decoding is done the image has no size, and the canvas would be empty.
      await image.decode();
      const canvas = document.createElement('canvas');
      canvas.width = image.width;
      canvas.height = image.height;
      const pen = canvas.getContext('2d')!;
      pen.drawImage(image, 0, 0);
      // One pixel gives four values. The fourth, the opacity, is dropped to match the colours
      // above.
      return points.map(([x, y]) => Array.from(pen.getImageData(x, y, 1, 1).data.slice(0, 3)));
    },
    [address, places] as const,
  );

/** The picture that a document makes of itself, 300 wide and twice as sharp. */
async function photograph(page: Page, html: string): Promise<string> {
  const messages: Record<string, unknown>[] = [];
  // Filled in by the promise below, so that the message handler can end the wait from outside.
  let finish = () => {};
  const isOver = new Promise<void>((resolve) => {
    finish = resolve;
  });
  // A name can be exposed only once for a page, so photograph can run once in each test.
  await page.exposeFunction('receive', (text: string) => {
    const message = JSON.parse(text);
    messages.push(message);
    // An error ends the wait too. It is then reported by the check below, and not as a mere
    // timeout.
    if (message.type === 'end' || message.type === 'error') finish();
  });
  await page.setViewportSize({ width: 300, height: 640 });
  // Must come before setContent, which writes into the same window: the bridge is already there
  // when the scripts of the document start.
  await page.evaluate(() => {
    const { receive } = window as unknown as { receive: (text: string) => void };
    Object.assign(window, { ReactNativeWebView: { postMessage: receive } });
  });
  const document = captureDocument({
    requestKey: 'a',
    html,
    width: 300,
    pixelRatio: 2,
    forceFlowCapture: true,
    drawFooterOnCanvas: true,
    backgroundColor: '#FFFFFF',
    footerBrandColor: '#000',
    footerBrandText: 'Brand',
    footerDisclaimerColor: '#000',
    footerDisclaimerText: 'Made by AI',
    imageDataUriMap: { 'https://files.example/late.png': picture },
  });
  // The end is told by a message, so there is no need to wait for the load event here.
  await page.setContent(document, { waitUntil: 'commit' });
  await isOver;
  expect(messages.find(({ type }) => type === 'error')).toBeUndefined();
  // The picture comes as pieces of base64, joined in the order of their arrival. Messages without
  // a piece add nothing.
  return `data:image/png;base64,${messages.map(({ chunk = '' }) => chunk).join('')}`;
}

test('a picture shows what scrolls, what is cut off and what loads late', async ({ page }) => {
  const html = `<!doctype html><html><head><title>A</title></head><body>
    <div style="height:100px; overflow:auto">${block('red', 400)}</div>
    <div style="overflow-x:auto"><div style="width:600px; display:flex">
      <div style="width:300px; height:200px"></div><div style="width:300px; height:200px; background:green"></div>
    </div></div>
    <img alt="" loading="lazy" data-src="https://files.example/late.png" style="display:block; width:200px; height:200px">
    <script>
      // Its own way to show the picture comes too late: the address is gone.
      var late = document.querySelector('img');
      new MutationObserver(function () { late.src = late.getAttribute('data-src'); })
        .observe(late, { attributeFilter: ['data-src'] });
    </script>
    ${block('white', 300)}</body></html>`;
  // Heights in the picture: red from 0 to 800, the row from 800 to 1000, the image from 1000 to
  // 1400, then white. The row is 600 wide in a page of 300, so it shrinks to half and its green
  // part begins at 300, which is why 500 is green and 100 is not.
  const png = await photograph(page, html);
  // Twice as large as the page: the red block ends at 400, the wide row is half as high as it was, the image follows.
  expect(
    await colorsAt(page, png, [
      [100, 780],
      [100, 850],
      [500, 850],
      [100, 1050],
      [100, 1450],
    ]),
  ).toEqual([RED, WHITE, GREEN, BLUE, WHITE]);
});

test('a document that keeps its edges free does so in its picture, but not on paper', async ({ page }) => {
  // The script measures the div once and fixes its width. A padding that is changed, or still in
  // transition, at that moment would stay visible as a wrong edge in the picture.
  const html = `<!doctype html><html><head><style>
      * { transition: all 0.3s }
      body { padding: 20px }
      .page { padding-right: 60px }
      div { margin-top: -20px; height: 400px }
      .ready div { background: red }
    </style></head><body class="page" style="padding-left: 40px"><div></div><script>
      document.body.classList.add('ready');
      var drawn = document.querySelector('div');
      drawn.style.width = drawn.clientWidth + 'px';
    </script></body></html>`;
  // The inline style gives 40 on the left and the class 60 on the right, so the div reaches from
  // 40 to 240 of 300. Doubled, that is 80 to 480: 70 and 490 lie just outside, 90 and 470 just
  // inside.
  const png = await photograph(page, buildAndroidDoctypeShareImageHtmlDocument(html, '#FFFFFF'));
  expect(
    await colorsAt(page, png, [
      [70, 400],
      [90, 400],
      [470, 400],
      [490, 400],
      // It makes up for the space above.
      [100, 10],
    ]),
  ).toEqual([WHITE, RED, RED, WHITE, RED]);
  // The same document made for paper must lose its padding on all four sides, even the left one
  // from the inline style.
  await page.setContent(buildAndroidSharePdfHtmlDocument({ ...plainFooter, bodyHtml: html }));
  expect(await page.evaluate('getComputedStyle(document.body).padding')).toBe('0px');
});

test('sheets end between pictures, and the last one is not empty', async ({ page }) => {
  // Stands in for the app, which asks for one sheet after the other.
  const asking = `<script>
    var sheets = [];
    addEventListener('message', function (event) {
      if (!event.data.jpeg) return;
      sheets.push(URL.createObjectURL(new Blob([event.data.jpeg])));
      postMessage({ nextSheet: event.data.printedSheet + 1 }, '*');
    });
  </script>`;
  // The script counts as the last element, so the red picture keeps its distance.
  const html = `<!doctype html><style>main > * { margin-bottom:200px } main > :last-child { margin-bottom:0 }</style>
    <body style="margin:0; background:white"><main>${drawing('red')}<script></script></main>${drawing('green')}${drawing('blue')}`;
  // The listener stands before the print script, so no sheet can arrive unheard. It also receives
  // its own requests for the next sheet, and skips them because they carry no jpeg.
  await page.setContent(html + asking + printScript(PAPER));
  await page.waitForFunction('sheets.length === 3');
  // Only the blob addresses leave the page. They last as long as its document, so the colours are
  // read before anything else is loaded.
  const sheets = await page.evaluate<string[]>('sheets');
  for (const [index, color] of [RED, GREEN, BLUE].entries()) {
    // Sheets have three pixels to a unit. With the margin of 28 a drawing reaches from 28 to 428,
    // so 40 lies inside it and 440 just below, where the next drawing must not have begun.
    const [top, below] = await colorsAt(page, sheets[index]!, [
      [300, 3 * 40],
      [300, 3 * 440],
    ]);
    // JPEG doesn't keep colours exactly, so each channel may be off by up to 3.
    color.forEach((part, channel) => expect(Math.abs(part - top![channel]!)).toBeLessThan(4));
    expect(below).toEqual(WHITE);
  }
});

test('a picture that nobody may read leaves its place empty, and without its host there is no sheet', async ({
  page,
}) => {
  const html = `<!doctype html><base href="https://files.example/"><body style="margin:0; background:white">
    <img alt="" src="closed.svg" style="display:block">${drawing('green')}
    <script>addEventListener('message', function (event) { answer = event.data; });</script>`;
  // Only files.example itself may read the file. The page of the test has another origin: it can
  // show the image and learn its size, but not take its pixels.
  const headers = { 'content-type': 'image/svg+xml', 'access-control-allow-origin': 'https://files.example' };
  const body = '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="300"></svg>';
  const print = async () => {
    await page.setContent(html + printScript(PAPER));
    await page.waitForFunction('window.answer');
  };
  await page.route('https://files.example/**', (route) => route.fulfill({ headers, body }));
  await print();
  const sheet = await page.evaluate<string>('URL.createObjectURL(new Blob([answer.jpeg]))');
  // The image takes the place from 28 to 328, and the green drawing follows on the same sheet, as
  // 300 + 400 is less than 736. If the place were given up, green would already cover 300.
  const [left, below] = await colorsAt(page, sheet, [
    [300, 3 * 300],
    [300, 3 * 360],
  ]);
  expect(left).toEqual(WHITE);
  // Green has 128 here and red 0, which leaves room for the losses of JPEG.
  expect(below![1]! - below![0]!).toBeGreaterThan(100);

  // setContent keeps the window, and the answer of the first print would end the second wait at
  // once. Going to a page gives a new window.
  await page.goto('about:blank');
  // The route added last is asked first, so this one wins over the one above.
  await page.route('https://files.example/**', (route) => route.abort());
  await print();
  expect(await page.evaluate('answer.complaint')).toBeTruthy();
});

test('a page is cut into sheets only once the browser has laid it out', async ({ page }) => {
  // By then the script has looked, if it doesn't wait.
  const ready = `<script>addEventListener('load', async function () {
    await document.fonts.ready;
    setTimeout(function () { parent.postMessage('loaded', '*'); });
  });</script>`;
  // A hidden frame has no layout, and heights measured in it would be 0. It is shown only on the
  // word 'loaded'; any other message is taken as the answer. Its width is that of the paper
  // between the margins.
  await page.setContent(`<iframe hidden sandbox="allow-scripts" style="width:556px; height:792px"></iframe><script>
    var frame = document.querySelector('iframe');
    addEventListener('message', function (event) {
      if (event.data === 'loaded') frame.hidden = false;
      else answer = event.data;
    });
  </script>`);
  const html = `<!doctype html><body style="margin:0">${drawing('red')}${drawing('green')}${ready}`;
  // JSON.stringify turns the document into a string literal, and the escape reads back as the same
  // character, so the frame gets it unchanged.
  await page.evaluate(`frame.srcdoc = ${JSON.stringify(html + printScript(PAPER)).replace(/</g, '\\u003c')}`);
  await page.waitForFunction('window.answer');
  // Twice 400 is more than the 736 of one sheet.
  expect(await page.evaluate('answer.count')).toBe(2);
});

test('a lost picture keeps its place on the screen, unless it is hidden, and leaves nothing on paper', async ({
  page,
}) => {
  // Pictures fail, while other requests to this host get an empty body. The route for late.js is
  // added later and therefore goes first.
  await page.route('https://files.example/**', (route) =>
    route.request().url().endsWith('.png') ? route.abort() : route.fulfill({ body: '' }),
  );
  // By then browsers draw signs and words of their own.
  await page.route('**/late.js', async (route) => {
    // An image that has failed counts as complete too. The load event waits for this script, and
    // so comes after the failures.
    await page.waitForFunction('Array.from(document.images).every((image) => image.complete)');
    await route.fulfill({ body: '' });
  });
  const html = `<!doctype html><html><head><base href="https://files.example/"></head><body>
    <img src="a.png"><img alt="" src="b.png"><img alt="Plan" src="c.png" style="width:50%">
    <img alt="Plan" src="f.png" style="border:1px solid"><img alt="Plan" src="h.png" style="height:16px">
    <div style="width:100px"><img src="i.png" style="height:150px; max-width:100%"></div>
    <span style="display:inline-block"><img src="g.png"></span>
    <img hidden src="d.png"><img src="e.png" width="0" height="0"><script src="late.js"></script></body></html>`;
  // The usual body margin of 8 on both sides leaves 400 for the pictures.
  await page.setViewportSize({ width: 416, height: 800 });
  await page.setContent(
    prepareAssetHtmlLoading(html, { requestId: 'a', backgroundColor: '#eee', iconColor: '#999' }),
  );
  // Waits until all nine are marked as lost, the hidden ones included, since the sizes are read
  // only once.
  await expect(page.locator('img[data-qm-image-state="error"]')).toHaveCount(9);
  const sizes = await page
    .locator('img')
    .evaluateAll((images) => images.map(({ clientWidth, clientHeight }) => [clientWidth, clientHeight]));
  // In the order of the document. A width of 200 gives 200 × 9 / 16 = 112.5, rounded to 113, and
  // 32 gives 18. For 400 that would be 225, but the height stays at 180. Sizes set by the document
  // itself win, as with 16 by 16.
  expect(sizes).toEqual([
    [400, 180],
    [400, 180],
    [200, 113],
    [400, 180],
    [16, 16],
    [100, 150],
    [32, 18],
    [0, 0],
    [0, 0],
  ]);

  const printed = buildAndroidSharePdfHtmlDocument({ ...plainFooter, bodyHtml: html });
  const listening = `<script>addEventListener('message', function (event) { answer = event.data; });</script>`;
  await page.setContent(printed + listening + printScript(PAPER));
  await page.waitForFunction('window.answer');
  const sheet = await page.evaluate<string>('URL.createObjectURL(new Blob([answer.jpeg]))');
  // The first place is 10 from the left and so in the margin, the second lies where the first
  // picture would stand. Equal colours mean that no frame or sign was printed there.
  const [paper, place] = await colorsAt(page, sheet, [
    [30, 3 * 100],
    [3 * 100, 3 * 100],
  ]);
  expect(place).toEqual(paper);
});
