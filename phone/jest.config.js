const { phone, translateFor } = require('../scripts/jest/projects');
const { zoneAt } = require('../scripts/lib/zoneAt');

const GESTURES = '<rootDir>/node_modules/react-native-gesture-handler/src';

// Sets the environment variable that tells the app's code which `fetch` to use.
require('../metro.config.js');

// A phone registers for push notifications at every sign-in, which needs these settings.
process.env.EXPO_PUBLIC_PUSH_PROJECT_ID ??= 'walks';
process.env.GOOGLE_SERVICES_FILE ??= './google-services.json';

// Uses a time zone in which it is noon, so that a meeting that has just begun, or begins soon, is always one of
// today's.
process.env.TZ = zoneAt(12);

function project(platform) {
  return {
    ...phone,
    displayName: platform,
    preset: `jest-expo/${platform}`,
    // Loads the package's sources, as the bundler does. Only there does Babel find the callbacks that run as worklets.
    moduleNameMapper: {
      ...phone.moduleNameMapper,
      '^react-native-gesture-handler$': `${GESTURES}/index.ts`,
      '^react-native-gesture-handler/ReanimatedSwipeable$': `${GESTURES}/components/ReanimatedSwipeable`,
    },
    roots: ['<rootDir>/phone'],
    testMatch: ['**/*.phone.tsx'],
    testEnvironment: '<rootDir>/phone/kit/environment.js',
    setupFilesAfterEnv: [...phone.setupFilesAfterEnv, '<rootDir>/phone/kit/setup.ts'],
    // Babel only runs React Compiler with this option, which a build sets as well.
    transform: translateFor({ platform, engine: 'hermes', supportsReactCompiler: true }),
  };
}

module.exports = {
  rootDir: phone.rootDir,
  // The first run has to compile the whole app while the walk waits.
  testTimeout: 900_000,
  reporters: ['default', '<rootDir>/scripts/jest/endWorkers.js'],
  maxWorkers: '40%',
  // A worker keeps every app that it has loaded in memory.
  workerIdleMemoryLimit: '1500MB',
  projects: ['ios', 'android'].map(project),
};
