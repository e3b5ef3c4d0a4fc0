jest.mock('react-native-worklets', () => require('react-native-worklets/src/mock'));
require('react-native-gesture-handler/jestSetup');

// Keeps the device's storage in memory, separately for each test file.
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('expo-secure-store', () => {
  const values = new Map();
  return {
    getItemAsync: async (key) => values.get(key) ?? null,
    setItemAsync: async (key, value) => void values.set(key, value),
    deleteItemAsync: async (key) => void values.delete(key),
  };
});
jest.mock('@react-native-community/netinfo', () =>
  require('@react-native-community/netinfo/jest/netinfo-mock.js'),
);
jest.mock('react-native-keyboard-controller', () => require('react-native-keyboard-controller/jest'));
jest.mock('@sentry/react-native', () => ({
  reactNavigationIntegration: () => ({}),
  captureException: () => {},
  captureMessage: () => {},
  addBreadcrumb: () => {},
}));

// Without mocks, these packages fail on import, because they look for their native code.
for (const name of ['expo-media-library', 'expo-video']) jest.doMock(name, () => ({}));
jest.mock('expo-audio', () => ({ getRecordingPermissionsAsync: async () => ({ granted: true }) }));

jest.mock('expo/fetch', () => ({ fetch: (...request) => globalThis.fetch(...request) }));
jest.mock('expo-crypto', () => ({
  ...jest.requireActual('expo-crypto'),
  randomUUID: require('node:crypto').randomUUID,
}));

// Tests send real requests, so they need Node's own classes: see phoneEnvironment.js.
for (const [name, value] of Object.entries(globalThis.nodeWebPlatform)) {
  Object.defineProperty(globalThis, name, { value, configurable: true, writable: true });
}

// On a busy machine, one second, as by default, may be too short for the service.
jest.mock('@testing-library/react-native', () => {
  const library = jest.requireActual('@testing-library/react-native');
  library.configure({ asyncUtilTimeout: 60_000 });
  return library;
});

// Without a layout, lists would render no rows. This gives them the size of a phone, and rows a height of 100 points.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const sized = (height) => () => ({ x: 0, y: 0, width: 390, height });
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: sized(844),
    measureFirstChildLayout: sized(844),
    measureItemLayout: sized(100),
  };
});
