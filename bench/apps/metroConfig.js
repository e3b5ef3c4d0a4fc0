const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const packages = path.resolve(__dirname, '../../node_modules');

/** For an app that ours is compared with: it takes the same packages. */
module.exports = (folder) => {
  const config = getDefaultConfig(folder);
  config.watchFolders = [packages, __dirname];
  config.resolver.nodeModulesPaths = [packages];
  config.cacheVersion = folder;
  return config;
};
