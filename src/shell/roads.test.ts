import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { resolveDeepLinkRoute } from '@/analytics/attribution/DeepLinkCoordinator';
import { featureConfig } from '../../backend/home/featureConfig';
import { normalizeRouteKey } from './navigationGuard';

const source = path.join(__dirname, '..');

test('every road in the code leads to a screen', () => {
  const roads = sourceFiles().flatMap((file) =>
    roadsIn(readFileSync(path.join(source, file), 'utf8')).map((road) => ({ file, road })),
  );
  expect(roads.length).toBeGreaterThan(50);
  expect(roads.filter(({ road }) => !isPlace(road))).toEqual([]);
});

test('so do the banners of the home screen, and the short links', () => {
  const { featureCarousel } = featureConfig('', 'usual');
  const links = featureCarousel.flatMap(({ link }) => Object.values(link));
  expect(links.length).toBeGreaterThan(0);
  const shortLinks = ['/', '/home', '/invite'].map((link) => resolveDeepLinkRoute(link) ?? 'nowhere');
  expect([...links, ...shortLinks].filter((road) => !isPlace(road))).toEqual([]);
});

const sourceFiles = () =>
  readdirSync(source, { recursive: true, encoding: 'utf8' }).filter(
    (file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file),
  );

/** Addresses stand where a screen is opened, in links, and in constants that are handed there. */
function roadsIn(code: string): string[] {
  if (!/\b(router|navigate|Redirect|Link)\b/.test(code)) return [];
  const openings =
    /\b(?:push|replace|navigate|dismissTo|setLoginRedirectBackURL|useSignInFirst)\([^;]*|\b(?:\w*[hH]ref|pathname|elsewhere|const [A-Z_]+)(?:=|:| =) ?\{?['"][^'"]*['"]/g;
  return (code.match(openings) ?? []).flatMap((opening) =>
    [...opening.matchAll(/['"`](\/[\w()][^'"`$]*)['"`]/g)].map(([, road = '']) => road),
  );
}

/** What the route files answer to; a name in brackets takes anything. */
const places = readdirSync(path.join(source, 'app'), { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.tsx') && !/(^|\/)(_layout|\+.*|.*\.web)\.tsx$/.test(file))
  .map((file) => normalizeRouteKey(`/${file}`.replace(/(\/index)?\.tsx$/, ''), true).split('/'));

function isPlace(road: string): boolean {
  const segments = normalizeRouteKey(road.replace(/\?.*/s, ''), true).split('/');
  return places.some(
    (place) =>
      place.length === segments.length &&
      place.every((name, index) => name === segments[index] || name.startsWith('[')),
  );
}
