import { requireOptionalNativeModule } from 'expo';
import { AppRegistry } from 'react-native';

/** Keeps the microphone and the app's scripts alive while Android holds the app in the background. */
type MicService = {
  /** Harmless while it runs already. */
  start: (status: string, title: string) => Promise<void>;
  /** `countsFrom` is the moment from which the recording's time counts; null while it is paused. */
  update?: (status: string, title: string, paused: boolean, countsFrom: number | null) => Promise<void>;
  stop: () => Promise<void>;
  /** Ticks go on when the app's own timers are held back. */
  addListener: (event: 'onTick', listener: () => void) => { remove: () => void };
};

/** Null in a build without it, and in a browser. */
export const MicForegroundService = requireOptionalNativeModule<MicService>('MicForegroundService');

if (MicForegroundService) {
  // The scripts live for as long as the service holds a task that hasn't ended.
  AppRegistry.registerHeadlessTask('MicForegroundServiceKeepAlive', () => () => new Promise(() => {}));
}
