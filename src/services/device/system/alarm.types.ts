export type Alarm = {
  /** A new alarm replaces the previous one with the same id. */
  id: string;
  title: string;
  body: string;
  data: { type: string; href: string };
  /** The category in which Android lists the alarm in the system's settings. */
  channel: { id: string; name: string };
  /** In milliseconds: wait, vibrate, pause, vibrate… */
  pattern: number[];
};

/** Alerts a user who isn't looking at the app. */
export type Alarms = {
  vibrate: (pattern: number[]) => void;
  /**
   * Shows a notification if the user has allowed them, and doesn't ask for that. Browsers also show the title as the name
   * of the app's tab.
   */
  post: (alarm: Alarm) => Promise<void>;
  remove: (id: string) => Promise<void>;
};
