/*
 * Checks how picture addresses are read out of a document and how the pictures behind them are
 * fetched, limited and cached. The first tests work on texts alone; the last group downloads from
 * a local server, which notes each path in `asked`. The cache belongs to the module and outlives a
 * test, so it is emptied before each one of that group.
 */
import { serveLocally } from '@/testing/serveLocally';
import { withConfiguration } from '@/testing/withConfiguration';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { extractHtmlImageUrls, looksLikeShareImageUrl, normalizeShareImageUrl } from './imageAddresses';
import {
  clearDoctypeImageDataUriCache,
  getDoctypeImageCacheStats,
  getShareImageResource,
  inferImageMimeTypeFromBase64,
  prefetchHtmlImageDataUris,
} from './imageResources';

// The `ftp:` address parses well and is refused at the end, because the result must begin with
// `http:` or `https:`.
test.each([
  ['//a.b/x.png', 'https://a.b/x.png'],
  [`'https://a.b/x?c=1&amp;d=2'`, 'https://a.b/x?c=1&d=2'],
  ['data:image/png;base64,AA', ''],
  [' JavaScript:alert(1)', ''],
  ['#top', ''],
  ['ftp://a.b/x.png', ''],
])('%s leads to %p', (reference, address) => {
  expect(normalizeShareImageUrl(reference)).toBe(address);
});

test('a relative address starts from the host of the documents', () => {
  // The module is loaded again inside the callback, under the changed setting; the function
  // imported above isn't the one tested.
  const { normalizeShareImageUrl: normalize } = withConfiguration(
    { ASSET_HOST_URL: 'https://files.a.b' },
    () => jest.requireActual<typeof import('./imageAddresses')>('./imageAddresses'),
  );
  expect(normalize('pictures/x.png')).toBe('https://files.a.b/pictures/x.png');
});

test('a document tells of its pictures in many places, each once', () => {
  const html = `
    <meta property="og:image" content="https://a.b/cover">
    <img src="https://a.b/1" data-src='https://a.b/1' srcset="https://a.b/2 1x, https://a.b/3 2x"><IMG DATA-LAZY-SRC=https://a.b/4>
    <div style="background: url('https://a.b/5.webp')"></div><style>a { src: url(https://a.b/font.woff2) }</style>`;
  // Tags are read before `url(...)`, so `5.webp` comes last. The font is dropped for its ending,
  // and the address in both `src` and `data-src` appears once.
  expect(extractHtmlImageUrls(html)).toEqual(
    ['cover', '1', '2', '3', '4', '5.webp'].map((name) => `https://a.b/${name}`),
  );
  expect(looksLikeShareImageUrl('https://a.b/x?type=image')).toBe(true);
  // Without an end in sight, each tag would be followed through the whole text.
  expect(extractHtmlImageUrls('<img '.repeat(200_000))).toEqual([]);
});

// In the last row neither type, beginning nor the ending `bmp` is known, which leaves PNG.
test.each([
  ['', 'image/webp; charset=x', 'image/webp'],
  ['iVBORw0', 'application/octet-stream', 'image/png'],
  ['????', 'text/html', 'image/png'],
])('%p, sent as %p, is %p', (content, type, expected) => {
  expect(inferImageMimeTypeFromBase64(content, 'https://a.b/x.bmp', type)).toBe(expected);
});

describe('pictures of a document', () => {
  let asked: string[] = [];
  let server: Awaited<ReturnType<typeof serveLocally>>;
  beforeAll(async () => {
    server = await serveLocally((request) => {
      const { pathname } = new URL(request.url);
      asked.push(pathname);
      if (pathname === '/lost') return new Response('<html>', { status: 404 });
      // The path sets the size: `/a-12` answers with 12 bytes, a path without a hyphen with 3.
      return new Response('x'.repeat(Number(pathname.split('-')[1] ?? 3)), {
        headers: { 'content-type': 'image/png' },
      });
    });
  });
  afterAll(() => server.close());
  beforeEach(() => {
    asked = [];
    clearDoctypeImageDataUriCache();
    jest.spyOn(console, 'log').mockImplementation();
    jest.spyOn(console, 'warn').mockImplementation();
  });
  afterEach(() => jest.restoreAllMocks());
  const images = (...paths: string[]) =>
    paths.map((path) => `<img src="${server.address}/${path}">`).join('');

  test('come along, but for lost ones and those that are too large, and leave no files', async () => {
    const release = jest.spyOn(temporaryFiles, 'release');
    const html = images('a-12', 'b-9', 'lost?signature=secret', 'c-5');
    // Of 20 bytes, `a-12` takes 12. `b-9` would make 21 and is passed over; `c-5` still fits, at
    // 17.
    const found = await prefetchHtmlImageDataUris(html, { maxTotalBytes: 20 });
    expect(Object.keys(found)).toEqual([`${server.address}/a-12`, `${server.address}/c-5`]);
    expect(found[`${server.address}/c-5`]).toBe(`data:image/png;base64,${btoa('xxxxx')}`);
    // Four, because the body of the 404 answer is a file too.
    expect(release).toHaveBeenCalledTimes(4);
    expect(JSON.stringify(jest.mocked(console.warn).mock.calls)).not.toContain('secret');
  });

  test('are asked for once, and the oldest is forgotten first', async () => {
    const get = (name: string) => getShareImageResource(`${server.address}/${name}`);
    await Promise.all([get('first'), get('first')]);
    // With `first`, this makes 32 entries, as many as the cache holds.
    for (let index = 1; index < 32; index++) await get(`${index}`);
    // Using `first` again puts it behind `1`, so `another`, the 33rd entry, pushes out `1`.
    await get('first');
    await get('another');
    expect(getDoctypeImageCacheStats().entries).toBe(32);
    asked = [];
    await get('first');
    await get('1');
    expect(asked).toEqual(['/1']);
  });
});
