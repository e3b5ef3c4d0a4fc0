export type Alarm = {
  /** One with the same id takes the place of the last. */
  id: string;
  title: string;
  body: string;
  data: { type: string; href: string };
  /** Android files it under this, in the system's settings. */
  channel: { id: string; name: string };
  /** Milliseconds: wait, buzz, pause, buzz… */
  pattern: number[];
};

/** Reaches a user who isn't looking at the app. */
export type Alarms = {
  vibrate: (pattern: number[]) => void;
  /** Does nothing without the permission to notify, and doesn't ask for it. */
  post: (alarm: Alarm) => Promise<void>;
  remove: (id: string) => Promise<void>;
};
