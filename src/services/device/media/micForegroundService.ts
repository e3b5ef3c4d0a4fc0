import { requireOptionalNativeModule } from 'expo';
import { AppRegistry } from 'react-native';

/** Keeps the microphone and the app's JavaScript running while the app is in the background on Android. */
type MicService = {
  /** May be called while the service is running. */
  start: (status: string, title: string) => Promise<void>;
  /** `countsFrom` is the time from which the recording's duration is counted, or null while it is paused. */
  update?: (status: string, title: string, paused: boolean, countsFrom: number | null) => Promise<void>;
  stop: () => Promise<void>;
  /** The ticks continue while Android suspends the app's own timers. */
  addListener: (event: 'onTick', listener: () => void) => { remove: () => void };
};

/** Null in a build without it, and in browsers. */
export const MicForegroundService = requireOptionalNativeModule<MicService>('MicForegroundService');

if (MicForegroundService) {
  // JavaScript keeps running as long as the service has an unfinished task, so this one never ends.
  AppRegistry.registerHeadlessTask('MicForegroundServiceKeepAlive', () => () => new Promise(() => {}));
}
