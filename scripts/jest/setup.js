jest.mock('react-native-worklets', () => require('react-native-worklets/src/mock'));
require('react-native-reanimated').setUpTests();

// Tests talk to a real server: see environment.js.
for (const [name, value] of Object.entries(globalThis.nodeWebPlatform)) {
  Object.defineProperty(globalThis, name, { value, configurable: true, writable: true });
}
globalThis.WebSocket = require('ws').WebSocket;
