const fs = require('node:fs');
const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Transformed files name their folder, and all projects of a machine share one cache.
config.cacheVersion = __dirname;

/**
 * Diagrams are drawn in a page of their own, by a library that is no part of the app's code but comes along as
 * a file: browsers fetch it, phones read it as an asset, which by its name it wouldn't be.
 */
const diagramLibrary = fs.readFileSync(require.resolve('mermaid/dist/mermaid.min.js'));
for (const name of ['public/generated/mermaid.js', 'assets/generated/mermaid.txt']) {
  const copy = path.join(__dirname, name);
  fs.mkdirSync(path.dirname(copy), { recursive: true });
  // Another build may be reading it.
  if (!fs.existsSync(copy) || !fs.readFileSync(copy).equals(diagramLibrary))
    fs.writeFileSync(copy, diagramLibrary);
}
config.resolver.assetExts.push('txt');

module.exports = config;
