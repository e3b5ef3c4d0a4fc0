import { becomeHermes } from './hermes';

becomeHermes();
require('./phoneTimers').installAppTimers();
require('./network').installPhoneNetwork();

for (const topic of ['files', 'media', 'screen', 'system', 'typing', 'windows']) {
  const standIns: Record<string, () => unknown> = require(`../standIns/${topic}`).default;
  for (const [name, create] of Object.entries(standIns)) jest.doMock(name, create);
}

const { default: nativeModules } = require('react-native/Libraries/BatchedBridge/NativeModules');
Object.assign(nativeModules, require('../standIns/media').nativeModules);

// A real app also changes outside of `act`, whenever a response arrives.
beforeEach(() => void Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false }));

// Loaded last, because this loads React Native's views.
require('./complaints').failOnComplaints();
