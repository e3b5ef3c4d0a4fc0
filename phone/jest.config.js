const path = require('node:path');
const { globalSetup, globalTeardown, testTimeout, ...app } = require('../jest.config');

const rootDir = path.dirname(__dirname);

function project(platform) {
  const scripts = '\\.[jt]sx?$';
  const [babel, { caller }] = require(`jest-expo/${platform}/jest-preset`).transform[scripts];
  return {
    ...app,
    rootDir,
    displayName: platform,
    preset: `jest-expo/${platform}`,
    roots: ['<rootDir>/phone'],
    testMatch: ['**/*.phone.tsx'],
    testEnvironment: '<rootDir>/phone/kit/environment.js',
    setupFilesAfterEnv: [...app.setupFilesAfterEnv, '<rootDir>/phone/kit/setup.ts'],
    // As in a build: without this word to Babel, React Compiler is off.
    transform: {
      [scripts]: [babel, { caller: { ...caller, engine: 'hermes', supportsReactCompiler: true } }],
    },
  };
}

module.exports = {
  rootDir,
  globalSetup,
  globalTeardown,
  // The first run translates the whole app while the walk waits.
  testTimeout: 300_000,
  maxWorkers: '40%',
  // A worker keeps every app that it has loaded.
  workerIdleMemoryLimit: '1500MB',
  projects: ['ios', 'android'].map(project),
};
