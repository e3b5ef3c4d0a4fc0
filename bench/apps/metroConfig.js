const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const packages = path.resolve(__dirname, '../../node_modules');

/** Returns Metro's settings for a bare app, which uses Marrowtide's installed packages. */
module.exports = (folder) => {
  const config = getDefaultConfig(folder);
  config.watchFolders = [packages, __dirname];
  config.resolver.nodeModulesPaths = [packages];
  config.cacheVersion = folder;
  return config;
};
