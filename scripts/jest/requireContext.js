const fs = require('node:fs');
const path = require('node:path');

/** Does what the bundler does for `require.context(folder, recursive, pattern)`. */
module.exports = (from, folder, recursive, pattern) => {
  const root = path.resolve(from, folder);
  const keys = fs
    .readdirSync(root, { recursive })
    .map((file) => `./${file}`)
    .filter((file) => pattern.test(file));
  return Object.assign((key) => require(path.join(root, key)), { keys: () => keys });
};
