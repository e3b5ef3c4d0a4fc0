import { removeWhatHermesLacks } from './hermes';

// Turns Jest's Node.js into a phone, before each walk loads the app.
removeWhatHermesLacks();
require('./phoneTimers').installAppTimers();
require('./network').installPhoneNetwork();

for (const topic of ['files', 'media', 'screen', 'system', 'typing', 'windows']) {
  const standIns: Record<string, () => unknown> = require(`../standIns/${topic}`).default;
  for (const [name, create] of Object.entries(standIns)) jest.doMock(name, create);
}

const { default: nativeModules } = require('react-native/Libraries/BatchedBridge/NativeModules');
Object.assign(nativeModules, require('../standIns/media').nativeModules);

// The running app also changes outside of `act`, of which React would warn.
beforeEach(() => void Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false }));

// Comes last, because this imports React Native's views, which need the stand-ins above.
require('./complaints').failOnComplaints();
