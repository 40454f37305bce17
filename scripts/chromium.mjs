// The browser that the browser tests drive: the system's own, since a test tool's download needs the internet.
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import path from 'node:path';
import { stop } from './packages.mjs';

const names = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'chrome.exe'];
const usualPlaces = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

export function findChromium() {
  const setting = process.env.CHROMIUM_PATH;
  if (setting) return existsSync(setting) ? setting : stop(`CHROMIUM_PATH names no file: ${setting}`);
  return (
    installed() ??
    installOnDebian() ??
    stop('Chromium or Chrome is needed: install it, or set CHROMIUM_PATH.')
  );
}

function installed() {
  const folders = (process.env.PATH ?? '').split(path.delimiter);
  const places = folders.flatMap((folder) => names.map((name) => path.join(folder, name)));
  return [...places, ...usualPlaces].find((place) => existsSync(place));
}

/** On a bare Debian machine (continuous integration) the tests bring the browser, and a font for Chinese texts. */
function installOnDebian() {
  if (process.getuid?.() !== 0 || !existsSync('/etc/debian_version')) return undefined;
  console.log('Installing Chromium and a font for Chinese, Japanese and Korean …');
  const command =
    'apt-get update -qq && apt-get install -y -qq --no-install-recommends chromium fonts-noto-cjk';
  const install = spawnSync(command, {
    shell: true,
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    encoding: 'utf8',
  });
  if (install.status !== 0) console.error(install.stderr);
  return installed();
}
