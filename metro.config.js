const fs = require('node:fs');
const path = require('node:path');
const { buildSync } = require('esbuild');
const { getDefaultConfig } = require('expo/metro-config');
const { leaveOutUnused } = require('./scripts/metro/leaveOutUnused');
const { withSplitScripts } = require('./scripts/metro/splitScripts');

// When a line drops within an answer, the `fetch` that Expo puts in place on phones waits for ever, or takes what had
// come for the whole. With this the app keeps React Native's own, and asks for Expo's where it reads a stream.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

const config = getDefaultConfig(__dirname);

// All projects of a machine share one cache of transformed files. During development those name their folder. In a
// build they don't, so that checkouts profit from each other; but they hold the settings, which Metro overlooks.
config.cacheVersion =
  process.env.NODE_ENV === 'production'
    ? JSON.stringify([
        require('./app.config.js'),
        Object.entries(process.env)
          .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
          .sort(),
      ])
    : __dirname;

// Each build begins by listing the project's files. These are many, and none of the app's.
config.resolver.blockList.push(/^(node_modules[\\/]\.cache|dist|screenshots|test-results)([\\/]|$)/);

/**
 * Diagrams are drawn and documents edited in pages of their own, by scripts that are no part of the app's code but
 * come along as assets, whose names hold a hash: `txt` for phones, `JS` for browsers. Hosts take that for `js`, which
 * here would be code.
 */
const scripts = {
  mermaid: fs.readFileSync(require.resolve('mermaid/dist/mermaid.min.js')),
  editor: buildSync({
    entryPoints: [path.join(__dirname, 'src/canvas/editorPage/startEditor.ts')],
    bundle: true,
    minify: true,
    target: ['safari16', 'chrome100'],
    write: false,
  }).outputFiles[0].contents,
};
for (const [name, script] of Object.entries(scripts)) {
  for (const ending of ['JS', 'txt']) {
    const copy = path.join(__dirname, 'assets/generated', `${name}.${ending}`);
    fs.mkdirSync(path.dirname(copy), { recursive: true });
    // Another build may be reading it.
    if (!fs.existsSync(copy) || !fs.readFileSync(copy).equals(script)) fs.writeFileSync(copy, script);
  }
}
config.resolver.assetExts.push('JS', 'txt');

module.exports = withSplitScripts(leaveOutUnused(config));
