const fs = require('node:fs');
const path = require('node:path');
const { buildSync } = require('esbuild');
const { getDefaultConfig } = require('expo/metro-config');
const { leaveOutUnused } = require('./scripts/metro/leaveOutUnused');
const { withSplitScripts } = require('./scripts/metro/splitScripts');

// Makes the app keep React Native's `fetch` on phones, and import Expo's only to read streams. When a connection drops
// during a response, Expo's `fetch` waits forever or returns the partial response as complete.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

const config = getDefaultConfig(__dirname);

// Separates the entries in Metro's cache, which all projects on a machine share. In development, each folder has its
// own. In production, checkouts with the same settings share them; Metro's own key leaves the settings out.
config.cacheVersion =
  process.env.NODE_ENV === 'production'
    ? JSON.stringify([
        require('./app.config.js'),
        Object.entries(process.env)
          .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
          .sort(),
      ])
    : __dirname;

// Each build first lists the project's files. These folders have many, and the app needs none of them.
config.resolver.blockList.push(/^(node_modules[\\/]\.cache|dist|screenshots|test-results)([\\/]|$)/);

/**
 * Diagrams and the document editor run in web pages of their own. Their scripts are shipped as assets, not as part of
 * the app's code. The extension is `txt` for phones and `JS` for browsers: web hosts serve that like `js`, which Metro
 * would treat as source code.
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
    // Leaves an unchanged file alone, because another build may be reading it.
    if (!fs.existsSync(copy) || !fs.readFileSync(copy).equals(script)) fs.writeFileSync(copy, script);
  }
}
config.resolver.assetExts.push('JS', 'txt');

module.exports = withSplitScripts(leaveOutUnused(config));
