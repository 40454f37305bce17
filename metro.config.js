const { createHash } = require('node:crypto');
const { copyFileSync, mkdirSync, readdirSync, renameSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

// Diagrams are drawn in a page of their own. To the app this script is a file like a picture, so its name must not end
// as the bundler's own sources do.
build('mermaid.min.ecma', (file) =>
  copyFileSync(path.join(__dirname, 'node_modules/mermaid/dist/mermaid.min.js'), file),
);
// `src/browser/routes` must know every screen without loading it.
const routes = readdirSync(path.join(__dirname, 'src/app'), { recursive: true })
  .filter((name) => name.endsWith('.tsx'))
  .map((name) => `./${name.replaceAll(path.sep, '/')}`);
build('routes.json', (file) => writeFileSync(file, JSON.stringify(routes)));

/** Bundles for several platforms may be made at once: none must find half a file. */
function build(name, write) {
  const file = path.join(__dirname, 'build', name);
  const half = `${file}.${process.pid}`;
  mkdirSync(path.dirname(file), { recursive: true });
  write(half);
  renameSync(half, file);
}

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push('ecma');
/** Our own modules in place of the router's, in finished browser builds. */
const ownModules = {
  // Left to itself, the bundler cuts the code for browsers so that nearly all of it loads with the page.
  'expo-router/_ctx': require.resolve('./src/browser/routes.ts'),
  './views/SuspenseFallback': require.resolve('./src/browser/ScreenOnItsWay.tsx'),
};
config.resolver.resolveRequest = (context, name, platform) => {
  const own = platform === 'web' && !context.dev ? ownModules[name] : undefined;
  return context.resolveRequest(context, own ?? name, platform);
};
// In browsers the settings become a part of the script. One made with others must not be taken from the cache.
const { exp: settings } = getConfig(__dirname);
config.cacheVersion = createHash('sha256').update(JSON.stringify(settings.extra)).digest('hex');
module.exports = config;
