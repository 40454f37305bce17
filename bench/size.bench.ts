// What people download: the app's bundles against those of an app that shows one word.
import { readFileSync, readdirSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import { exported } from './exported';
import type { Measurement } from './measurement';

const root = path.join(__dirname, '..');
const emptyApp = path.join(root, 'bench/empty-app');

export const measurements: Measurement[] = [
  {
    name: 'size: first load in the browser, compressed',
    unit: 'bytes',
    run: () => firstLoad(exported(root, 'web')),
    yardstick: () => firstLoad(exported(emptyApp, 'web')),
  },
  {
    name: 'size: Android bundle',
    unit: 'bytes',
    run: () => bundleSize(exported(root, 'android')),
    yardstick: () => bundleSize(exported(emptyApp, 'android')),
  },
];

/** The page and every script and style that it names itself. */
function firstLoad(folder: string) {
  const page = readFileSync(path.join(folder, 'index.html'), 'utf8');
  const named = [...page.matchAll(/(?:src|href)="\/([^"]+\.(?:js|css))"/g)].map((match) => match[1]!);
  const files = [page, ...named.map((file) => readFileSync(path.join(folder, file)))];
  const bytes = files.reduce((sum, file) => sum + gzipSync(file).length, 0);
  console.log(
    `${path.relative(root, folder)}: ${Math.round(bytes / 1024)} KB compressed in ${named.length + 1} files`,
  );
  return bytes;
}

function bundleSize(folder: string) {
  const scripts = path.join(folder, '_expo/static/js/android');
  const bytes = readdirSync(scripts).reduce(
    (sum, file) => sum + readFileSync(path.join(scripts, file)).length,
    0,
  );
  console.log(`${path.relative(root, folder)}: ${Math.round(bytes / 1024)} KB`);
  return bytes;
}
