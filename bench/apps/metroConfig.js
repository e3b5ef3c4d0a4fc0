const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const packages = path.resolve(__dirname, '../../node_modules');

/** Returns Metro's settings for an app that Marrowtide is compared with. It uses the same installed packages. */
module.exports = (folder) => {
  const config = getDefaultConfig(folder);
  config.watchFolders = [packages, __dirname];
  config.resolver.nodeModulesPaths = [packages];
  config.cacheVersion = folder;
  return config;
};
