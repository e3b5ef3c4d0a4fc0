/**
 * Describes what a lock screen can show of a recording, and supplies a surface on which nothing
 * appears: its support check answers false, and its other calls do nothing. Registering an action
 * handler likewise stores nothing, and returns a function without effect.
 */
export type LockScreenContent = {
  status: 'active' | 'paused' | 'failed' | 'success';
  title: string;
  subtitle?: string;
  startedAtMs?: number;
  level?: number;
  glyph?: string;
  errorText?: string;
};

type Surface = {
  isSupported: () => boolean;
  begin: (kind: 'recording', target: { meetingId?: string }, content: LockScreenContent) => void;
  report: (kind: 'recording', content: LockScreenContent) => void;
  finish: (kind: 'recording', options?: { dismissal: 'default' }) => void;
  complete: (kind: 'recording', content: LockScreenContent) => void;
};

/** The app has no manager of lock-screen activities yet, so none is supported. */
export const liveActivity: Surface = {
  isSupported: () => false,
  begin() {},
  report() {},
  finish() {},
  complete() {},
};

export const registerLiveActivityActionHandler =
  (_action: 'stop_recording', _handler: () => void) => () => {};
