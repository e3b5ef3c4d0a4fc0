const { phone, translateFor } = require('../scripts/jest/projects');
const { zoneAt } = require('../scripts/lib/zoneAt');

const GESTURES = '<rootDir>/node_modules/react-native-gesture-handler/src';

// Sets EXPO_PUBLIC_USE_RN_FETCH, which tells the app which `fetch` to use.
require('../metro.config.js');

// At every sign-in, the app registers for push notifications, which needs these settings.
process.env.EXPO_PUBLIC_PUSH_PROJECT_ID ??= 'walks';
process.env.GOOGLE_SERVICES_FILE ??= './google-services.json';

// It is noon in this time zone, so that a meeting that begins soon is always one of today's.
process.env.TZ = zoneAt(12);

function project(platform) {
  return {
    ...phone,
    displayName: platform,
    preset: `jest-expo/${platform}`,
    // Only in the package's sources does Babel find the callbacks that run as worklets.
    moduleNameMapper: {
      ...phone.moduleNameMapper,
      '^react-native-gesture-handler$': `${GESTURES}/index.ts`,
      '^react-native-gesture-handler/ReanimatedSwipeable$': `${GESTURES}/components/ReanimatedSwipeable`,
    },
    roots: ['<rootDir>/phone'],
    testMatch: ['**/*.phone.tsx'],
    testEnvironment: '<rootDir>/phone/kit/environment.js',
    setupFilesAfterEnv: [...phone.setupFilesAfterEnv, '<rootDir>/phone/kit/setup.ts'],
    // As in a build, Babel only runs React Compiler with this option.
    transform: translateFor({ platform, engine: 'hermes', supportsReactCompiler: true }),
  };
}

module.exports = {
  rootDir: phone.rootDir,
  // The first run compiles the whole app while the walk waits.
  testTimeout: 900_000,
  reporters: ['default', '<rootDir>/scripts/jest/endWorkers.js'],
  maxWorkers: '40%',
  // Restarts workers, because each keeps every app that it has loaded in memory.
  workerIdleMemoryLimit: '1500MB',
  projects: ['ios', 'android'].map(project),
};
