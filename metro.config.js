const fs = require('node:fs');
const path = require('node:path');
const { buildSync } = require('esbuild');
const { getDefaultConfig } = require('expo/metro-config');
const { leaveOutUnused } = require('./scripts/metro/leaveOutUnused');
const { withSplitScripts } = require('./scripts/metro/splitScripts');

// Makes phones keep React Native's `fetch`. The app only uses Expo's within `streamedFetch`, because when a connection
// drops on Android, Expo's returns the partial response as complete.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

const config = getDefaultConfig(__dirname);

// Part of the keys in Metro's cache, which all projects on a machine share. In development, each folder has its own
// entries. In production, folders with the same settings share them: Metro's own keys leave the settings out.
config.cacheVersion =
  process.env.NODE_ENV === 'production'
    ? JSON.stringify([
        require('./app.config.js'),
        Object.entries(process.env)
          .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
          .sort(),
      ])
    : __dirname;

// Each build first lists the project's files. The app needs none from these large folders.
config.resolver.blockList.push(/^(node_modules[\\/]\.cache|dist|screenshots|test-results)([\\/]|$)/);

/**
 * The libraries for diagrams and for the document editor run in separate web pages. So their scripts are shipped as
 * assets, not as part of the app's code. The extension is `txt` for phones and `JS` for browsers: web hosts serve that
 * like `js`, which Metro would treat as source code.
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
    // Doesn't write an unchanged file, because another build may be reading it.
    if (!fs.existsSync(copy) || !fs.readFileSync(copy).equals(script)) fs.writeFileSync(copy, script);
  }
}
config.resolver.assetExts.push('JS', 'txt');

module.exports = withSplitScripts(leaveOutUnused(config));
