const fs = require('node:fs');
const path = require('node:path');
const { needsOf } = require('./scripts/jest/needs');
const { phone, pure, service } = require('./scripts/jest/projects');

// A test gets no more set-up than its imports ask for, since each file pays for it anew.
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
  // Beside other work a test may wait for its turn.
  testTimeout: 120_000,
  reporters: ['default', '<rootDir>/scripts/jest/endWorkers.js'],
  projects: [
    { ...pure, displayName: 'pure', testRegex: anyOf(tests.pure) },
    { ...service, displayName: 'service', testRegex: anyOf(tests.service) },
    // All others, also those that are written while Jest watches.
    {
      ...phone,
      displayName: 'phone',
      testRegex: '\\.test\\.tsx?$',
      testPathIgnorePatterns: [anyOf([...tests.pure, ...tests.service])],
    },
  ],
};
