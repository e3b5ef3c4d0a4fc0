import { requireOptionalNativeModule } from 'expo';
import { requestNotificationPermission } from '../system/requestNotificationPermission';

type Events = {
  /** A JPEG. */
  onScreenFrame: { base64: string };
  onBroadcastState: { active: boolean };
};

type NativeModule = {
  presentBroadcastPicker: () => Promise<void>;
  isBroadcasting: () => boolean;
  stopBroadcast: () => Promise<void>;
  addListener: <Name extends keyof Events>(
    name: Name,
    listener: (event: Events[Name]) => void,
  ) => { remove: () => void };
};

/** Null in a build without the native module, and in browsers. */
const native = requireOptionalNativeModule<NativeModule>('ScreenBroadcast');

const listenTo =
  <Name extends keyof Events>(name: Name) =>
  (listener: (event: Events[Name]) => void) =>
    native?.addListener(name, listener) ?? { remove() {} };

/** Provides pictures of the whole screen while the user is sharing it. */
export const screenBroadcast = {
  isScreenBroadcastSupported: native !== null,
  addScreenFrameListener: listenTo('onScreenFrame'),
  addBroadcastStateListener: listenTo('onBroadcastState'),
  requestNotificationPermission,
  presentBroadcastPicker: async () => native?.presentBroadcastPicker(),
  async stopBroadcast() {
    if (native?.isBroadcasting()) await native.stopBroadcast();
  },
};
