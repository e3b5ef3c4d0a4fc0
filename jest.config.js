const fs = require('node:fs');
const path = require('node:path');
const { needsOf } = require('./scripts/jest/needs');
const { phone, pure, service } = require('./scripts/jest/projects');

// Sorts the tests by the set-up that their imports need. The set-up runs again for each file, so no test should get
// more than it needs.
const tests = { pure: [], service: [], phone: [] };
for (const folder of pure.roots.map((root) => root.replace('<rootDir>', __dirname))) {
  for (const name of fs
    .readdirSync(folder, { recursive: true })
    .filter((name) => /\.test\.tsx?$/.test(name))) {
    const file = path.join(folder, name);
    const needs = needsOf(file);
    tests[['phone', 'service'].find((need) => needs.has(need)) ?? 'pure'].push(file);
  }
}

const anyOf = (files) => `^(${files.map((file) => file.replace(/[^\w/]/g, '\\$&')).join('|')})$`;

module.exports = {
  // High, because on a busy machine a test may have to wait for long.
  testTimeout: 120_000,
  reporters: ['default', '<rootDir>/scripts/jest/endWorkers.js'],
  projects: [
    { ...pure, displayName: 'pure', testRegex: anyOf(tests.pure) },
    { ...service, displayName: 'service', testRegex: anyOf(tests.service) },
    // Runs all other tests, including new ones that are written while Jest is in watch mode.
    {
      ...phone,
      displayName: 'phone',
      testRegex: '\\.test\\.tsx?$',
      testPathIgnorePatterns: [anyOf([...tests.pure, ...tests.service])],
    },
  ],
};
