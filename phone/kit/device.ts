import { EventEmitter } from 'node:events';
import { pauseTimers, setTimeout } from './phoneTimers';

export type Permission = 'camera' | 'microphone' | 'photos' | 'location' | 'notifications';

/** A file that the user picks. `content` can be any text, as no picture is decoded. */
export type FileToPick = { name: string; mimeType?: string; content?: string | Uint8Array };

/** The simulated phone. A walk sets what the app finds on it, and checks what the app has done. */
export const device = {
  /** The permissions that the user refuses. All others are granted. */
  refused: new Set<Permission>(),
  /** Whether the system asks the user for each permission. Meanwhile, the app isn't active. */
  asksFirst: false,
  /** What the user picks or photographs next. If this is empty, the user cancels. */
  toPick: [] as FileToPick[],
  /** What the user picked just before Android ended the app, and which Android has kept. */
  pickedBefore: [] as FileToPick[],
  clipboard: { text: '', image: null as string | null },
  position: { latitude: 27.7172, longitude: 85.324 },
  /** Whether the app asked the picker to let the user crop the last picture. */
  cropped: false,
  /** An update of the app's own scripts, by expo-updates. */
  update: { isThere: false, isLoaded: false, restarts: 0 },
  headphones: false,
  launchLink: null as string | null,
  isLinkCleared: false,

  /** What was passed to the share sheet: texts, links, or the addresses of files. */
  shared: [] as string[],
  /** Whether the user chooses to print in the share sheet, and then cancels. */
  cancelsPrinting: false,
  savedToLibrary: [] as string[],
  toasts: [] as string[],
  /** Links that were opened in the in-app browser or by the system. */
  openedLinks: [] as string[],
  /** How many windows of the system, such as pickers, are open over the app. The stand-ins don't count them. */
  systemWindows: 0,
  /** The tags with which the app has asked to keep the screen on. */
  awake: new Set<string>(),
  playing: new Set<object>(),
  notifications: [] as { identifier: string; content: object }[],

  /** Events from the system, such as "link", "notification", "back" and "keyboard". */
  events: new EventEmitter().setMaxListeners(0),
};

export const isAndroid = () => require('react-native/Libraries/Utilities/Platform').default.OS === 'android';

export type AppState = 'active' | 'inactive' | 'background';

/** Tells the app that the user has left it or returned. */
export function emitAppState(state: AppState) {
  pauseTimers(state === 'background');
  device.events.emit('appState', state);
}

const describe = (granted: boolean) => ({
  granted,
  status: granted ? 'granted' : 'denied',
  canAskAgain: granted,
  expires: 'never',
});

/** Returns a function that reads a permission, as Expo's packages have. */
export const readPermission = (name: Permission) => async () =>
  describe(!device.refused.has(name) && !device.asksFirst);

/** Returns a function that asks the user for a permission, as Expo's packages have. */
export const askPermission = (name: Permission) => async () => {
  if (device.asksFirst) {
    for (const state of [isAndroid() ? 'background' : 'inactive', 'active'] as const) {
      emitAppState(state);
      await new Promise((resolve) => setTimeout(resolve, 20));
    }
  }
  return describe(!device.refused.has(name));
};

/** Adds a listener, and returns a subscription as Expo's packages do. */
export function listen(event: string, listener: (...values: never[]) => unknown) {
  const callback = listener as () => void;
  device.events.on(event, callback);
  return { remove: () => void device.events.off(event, callback) };
}
