import { EventEmitter } from 'node:events';
import { holdTimers, setTimeout } from './phoneTimers';

export type Permission = 'camera' | 'microphone' | 'photos' | 'location' | 'notifications';

/** Text will do for content: nothing here decodes a picture. */
export type FileToPick = { name: string; mimeType?: string; content?: string | Uint8Array };

/** The phone around the app: a walk arranges what it holds, and reads what the app did with it. */
export const device = {
  /** Everything else is granted. */
  refused: new Set<Permission>(),
  /** Whether the user has to be asked first. The app is covered for that, and counts as left. */
  asksFirst: false,
  /** What the user takes in the next picker or with the camera; with none, they cancel. */
  toPick: [] as FileToPick[],
  /** Android has ended the app while these were taken, and keeps them for it. */
  pickedBefore: [] as FileToPick[],
  clipboard: { text: '', image: null as string | null },
  position: { latitude: 27.7172, longitude: 85.324 },
  /** Whether the last photo was to be cropped. On an iPhone that is always to a square. */
  cropped: false,
  /** Of the app's own code, as its update service has it. */
  update: { isThere: false, isLoaded: false, restarts: 0 },
  headphones: false,
  /** The link by which the user has started the app. */
  launchLink: null as string | null,
  isLinkCleared: false,

  /** What went to the share sheet: a text, or the address of a file. */
  shared: [] as string[],
  /** Whether the user chooses to print what is shared, and then cancels that. */
  cancelsPrinting: false,
  savedToLibrary: [] as string[],
  /** What Android has said in passing. */
  toasts: [] as string[],
  /** In the in-app browser or by the system. */
  openedLinks: [] as string[],
  /** Of the system's own windows, as pickers are, those that cover the app now. */
  systemWindows: 0,
  /** The tags under which the screen is held on. */
  awake: new Set<string>(),
  /** The sounds and videos that play now. */
  playing: new Set<object>(),
  notifications: [] as { identifier: string; content: object }[],

  /** What the system tells the app: "link", "notification", "notificationTap", and those of `walk.tsx`. */
  events: new EventEmitter().setMaxListeners(0),
};

export const isAndroid = () => require('react-native/Libraries/Utilities/Platform').default.OS === 'android';

export type AppState = 'active' | 'inactive' | 'background';

/** What the app is told when it leaves the screen or comes back. */
export function showApp(state: AppState) {
  holdTimers(state === 'background');
  device.events.emit('appState', state);
}

const describe = (granted: boolean) => ({
  granted,
  status: granted ? 'granted' : 'denied',
  canAskAgain: granted,
  expires: 'never',
});

/** Reads a permission as Expo's packages do. */
export const permission = (name: Permission) => async () =>
  describe(!device.refused.has(name) && !device.asksFirst);

/** Asks for it. */
export const question = (name: Permission) => async () => {
  if (device.asksFirst) {
    for (const state of [isAndroid() ? 'background' : 'inactive', 'active'] as const) {
      showApp(state);
      await new Promise((resolve) => setTimeout(resolve, 20));
    }
  }
  return describe(!device.refused.has(name));
};

/** Adds a listener as the packages do. */
export function listen(event: string, listener: (...values: never[]) => unknown) {
  const hear = listener as () => void;
  device.events.on(event, hear);
  return { remove: () => void device.events.off(event, hear) };
}
