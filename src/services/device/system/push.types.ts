export type PushData = Record<string, unknown>;

export type PushTap = {
  /** Identifies the tap, because the system may report it more than once. */
  key: string;
  data: PushData;
};

export type PushPermission = { status: 'granted' | 'denied' | 'undetermined'; canAskAgain?: boolean };

export type PushReceiver = {
  platform: string;
  /** Creates the categories of notifications in Android's settings. `names` has their names by id. */
  createChannels: (names: Record<string, string>) => Promise<void>;
  getToken: (projectId: string) => Promise<string>;
};

/** `onArrival` and `onTap` return a function that removes the listener. */
export type Push = {
  /** Null where no push notification can arrive: in emulators and browsers. */
  receiver: PushReceiver | null;
  getPermission: () => Promise<PushPermission>;
  requestPermission: () => Promise<PushPermission>;
  /**
   * Decides whether a notification shows a banner while the app is in the foreground. There, it is always listed, and
   * makes no sound.
   */
  setBannerRule: (showsBanner: (data: PushData) => boolean) => void;
  onArrival: (listener: () => void) => () => void;
  onTap: (listener: (tap: PushTap) => void) => () => void;
  /** Returns the latest tap, such as the one that started the app, but each only once. */
  takeLastTap: () => PushTap | null;
  setBadge: (count: number) => Promise<void>;
  /** Removes the badge, and all notifications that the system still lists. */
  clear: () => Promise<void>;
};
