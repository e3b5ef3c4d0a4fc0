const { phone, translateFor } = require('../scripts/jest/projects');
const { zoneAt } = require('../scripts/lib/zoneAt');

const GESTURES = '<rootDir>/node_modules/react-native-gesture-handler/src';

// It tells the app's code which `fetch` to use.
require('../metro.config.js');

// A phone registers for push at every sign-in, which needs these.
process.env.EXPO_PUBLIC_PUSH_PROJECT_ID ??= 'walks';
process.env.GOOGLE_SERVICES_FILE ??= './google-services.json';

// So that a call that has just begun, or begins soon, is one of today’s at any time of the day.
process.env.TZ = zoneAt(12);

function project(platform) {
  return {
    ...phone,
    displayName: platform,
    preset: `jest-expo/${platform}`,
    // As the bundler does: only in the package's sources does Babel find the callbacks that run as worklets.
    moduleNameMapper: {
      ...phone.moduleNameMapper,
      '^react-native-gesture-handler$': `${GESTURES}/index.ts`,
      '^react-native-gesture-handler/ReanimatedSwipeable$': `${GESTURES}/components/ReanimatedSwipeable`,
    },
    roots: ['<rootDir>/phone'],
    testMatch: ['**/*.phone.tsx'],
    testEnvironment: '<rootDir>/phone/kit/environment.js',
    setupFilesAfterEnv: [...phone.setupFilesAfterEnv, '<rootDir>/phone/kit/setup.ts'],
    // As in a build: without this word to Babel, React Compiler is off.
    transform: translateFor({ platform, engine: 'hermes', supportsReactCompiler: true }),
  };
}

module.exports = {
  rootDir: phone.rootDir,
  // The first run translates the whole app while the walk waits.
  testTimeout: 900_000,
  reporters: ['default', '<rootDir>/scripts/jest/endWorkers.js'],
  maxWorkers: '40%',
  // A worker keeps every app that it has loaded.
  workerIdleMemoryLimit: '1500MB',
  projects: ['ios', 'android'].map(project),
};
