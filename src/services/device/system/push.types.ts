export type PushData = Record<string, unknown>;

export type PushTap = {
  /** The same for the same action on the same notification, however often the system tells of it. */
  key: string;
  data: PushData;
};

export type PushPermission = { status: 'granted' | 'denied' | 'undetermined'; canAskAgain?: boolean };

/** What a device needs for the service to reach it. */
export type PushReceiver = {
  platform: string;
  /** Android files notifications under these, in the system's settings. Names by id. */
  createChannels: (names: Record<string, string>) => Promise<void>;
  getToken: (projectId: string) => Promise<string>;
};

/** The system's notifications. Listeners return how to stop them. */
export type Push = {
  /** Null where no push can arrive: in an emulator and in a browser. */
  receiver: PushReceiver | null;
  getPermission: () => Promise<PushPermission>;
  requestPermission: () => Promise<PushPermission>;
  /** Decides on each one that arrives while the app is in front. It is listed in any case, and never sounds. */
  setBannerRule: (showsBanner: (data: PushData) => boolean) => void;
  onArrival: (listener: () => void) => () => void;
  onTap: (listener: (tap: PushTap) => void) => () => void;
  /** The latest tap, such as the one that launched the app. It is handed out once. */
  takeLastTap: () => PushTap | null;
  /** The number on the app's icon. */
  setBadge: (count: number) => Promise<void>;
  /** Takes away the number, and all that the system still lists. */
  clear: () => Promise<void>;
};
