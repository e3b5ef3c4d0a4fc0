const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const project = path.resolve(__dirname, '../../..');
const config = getDefaultConfig(__dirname);

// The packages are those of the app that this one is compared with.
config.watchFolders = [path.join(project, 'node_modules')];
config.resolver.nodeModulesPaths = [path.join(project, 'node_modules')];
config.cacheVersion = __dirname;

module.exports = config;
