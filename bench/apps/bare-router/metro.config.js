// Applies the shared Metro settings with this folder as project root and cache version.
module.exports = require('../metroConfig')(__dirname);
