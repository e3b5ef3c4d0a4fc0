const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Transformed files name their folder, and all projects of a machine share one cache.
config.cacheVersion = __dirname;

module.exports = config;
