/*
 * Passes the state of running work to the native module `LiveActivity`, and that module's events
 * back to the app. `start`, `update` and `end` reduce the content with `serialise`, drop empty
 * options and run through `attempt`, so they return at once and a failure reaches only the
 * console. Without the native module, these calls do nothing, support is reported as false, and
 * listeners are never called.
 */
import { requireOptionalNativeModule } from 'expo';

// A live activity shows running work, such as a recording, on the phone's lock screen.

export type LiveActivityContent = {
  status: 'active' | 'paused' | 'failed' | 'cancelled' | 'success';
  title: string;
  subtitle?: string;
  startedAtMs?: number;
  progress?: { current: number; total: number };
  /** The level of the audio meter, from 0 to 4. */
  level?: number;
  /** The name of a system symbol, such as "checkmark.circle.fill". */
  glyph?: string;
  detail?: string;
  errorText?: string;
};

export type Dismissal = 'default' | 'immediate';

type StartOptions = {
  deepLink?: string;
  accentHex?: string;
  relevanceScore?: number;
  staleSeconds?: number;
  usePush?: boolean;
};
type UpdateOptions = { staleSeconds?: number; alert?: { title: string; body: string } };
type EndOptions = { dismissal?: Dismissal; lingerSeconds?: number };

type Events = {
  onPushToken: { kind: string; activityId: string; token: string };
  onAction: { action: string };
};

type NativeModule = {
  isSupported: () => boolean;
  start: (kind: string, content: LiveActivityContent, options: StartOptions) => unknown;
  update: (kind: string, content: LiveActivityContent, options: UpdateOptions) => unknown;
  end: (kind: string, content: LiveActivityContent | undefined, options: EndOptions) => unknown;
  addListener: <Name extends keyof Events>(
    name: Name,
    listener: (event: Events[Name]) => void,
  ) => { remove: () => void };
};

/** Null in a build without the native module, and in browsers. */
const native = requireOptionalNativeModule<NativeModule>('LiveActivity');

/**
 * Drops undefined and null, but keeps 0 and empty strings: `{ level: 0, detail: undefined }`
 * becomes `{ level: 0 }`. Only the top level is filtered, not the fields inside `progress`.
 */
const withoutEmptyFields = <Fields extends object>(fields: Fields) =>
  Object.fromEntries(
    Object.entries(fields).filter(([, value]) => value !== undefined && value !== null),
  ) as Fields;

/** Leaves out any other fields of the caller's object. */
function serialise(content: LiveActivityContent) {
  const { status, title, subtitle, startedAtMs, progress, level, glyph, detail, errorText } = content;
  return withoutEmptyFields({
    status,
    title,
    subtitle,
    startedAtMs,
    progress,
    level,
    glyph,
    detail,
    errorText,
  });
}

/** Only logs an error, as the shown work must go on. */
async function attempt(call: () => unknown, warning: string) {
  try {
    // `call` is a function and not a promise, so that this also catches what is thrown before a
    // promise exists, not only a later rejection.
    await call();
  } catch (error) {
    console.warn(`[LiveActivity] ${warning}`, error);
  }
}

/**
 * Without the native module, the returned `remove` does nothing, so callers can unsubscribe
 * without a check.
 */
const listenTo =
  <Name extends keyof Events>(name: Name) =>
  (listener: (event: Events[Name]) => void) =>
    native?.addListener(name, listener) ?? { remove() {} };

export const liveActivityBridge = {
  isLiveActivitySupported: () => native?.isSupported() ?? false,
  start: (kind: string, content: LiveActivityContent, options: StartOptions) =>
    void attempt(
      () => native?.start(kind, serialise(content), withoutEmptyFields(options)),
      'start failed — skipping (rebuild the dev build to restore it):',
    ),
  update: (kind: string, content: LiveActivityContent, options: UpdateOptions) =>
    void attempt(
      () => native?.update(kind, serialise(content), withoutEmptyFields(options)),
      'update failed — skipping:',
    ),
  // Separates `content` from the options, as the native method takes it as its own argument. It
  // may be missing: `{ dismissal: 'immediate' }` passes undefined as the content.
  end: (kind: string, { content, ...options }: EndOptions & { content?: LiveActivityContent }) =>
    void attempt(
      () => native?.end(kind, content && serialise(content), withoutEmptyFields(options)),
      'end failed — skipping:',
    ),
  addPushTokenListener: listenTo('onPushToken'),
  addActionListener: listenTo('onAction'),
};
