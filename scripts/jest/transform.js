const { createHash } = require('node:crypto');
const fs = require('node:fs');
const inspector = require('node:inspector');
const path = require('node:path');

const digest = (...parts) => createHash('sha1').update(parts.join('\0')).digest('hex');
const setUp = digest(
  ...['babel.config.js', 'package-lock.json'].map((file) =>
    fs.readFileSync(path.join(__dirname, '../..', file)),
  ),
);
const isDebugged = inspector.url() !== undefined;

/**
 * Transforms files with Babel, but loads Babel only for files that aren't in the cache. `babel-jest` would load it in
 * each worker, only to compute cache keys.
 */
exports.createTransformer = (options) => {
  let babel;
  return {
    canInstrument: true,
    getCacheKey: (source, file, { instrument }) =>
      digest(setUp, JSON.stringify(options), file, source, instrument) + (isDebugged ? 'debugged' : ''),
    process(...request) {
      babel ??= require('babel-jest').createTransformer(options);
      const { code, map } = babel.process(...request);
      // Each test file reads all code again, and the source map is most of its length. Only a debugger needs it.
      return { code: isDebugged ? code : code.replace(/\n\/\/# sourceMappingURL=data:.*$/, ''), map };
    },
  };
};
