const { createHash } = require('node:crypto');
const { copyFileSync, mkdirSync, renameSync } = require('node:fs');
const path = require('node:path');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

// Diagrams are drawn in a page of their own. To the app this script is a file like a picture, so its name must not end
// as the bundler's own sources do.
const diagramScript = path.join(__dirname, 'build/mermaid.min.ecma');
const half = `${diagramScript}.${process.pid}`;
mkdirSync(path.dirname(diagramScript), { recursive: true });
copyFileSync(path.join(__dirname, 'node_modules/mermaid/dist/mermaid.min.js'), half);
// Bundles for several platforms may be made at once: none must find half a file.
renameSync(half, diagramScript);

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push('ecma');
// In browsers the settings become a part of the script. One made with others must not be taken from the cache.
const { exp: settings } = getConfig(__dirname);
config.cacheVersion = createHash('sha256').update(JSON.stringify(settings.extra)).digest('hex');
module.exports = config;
