import type { Store } from '@/services/createStore';

export type RecordedAudio = {
  /** In a place that the system may clear. Null when the recording left no file. */
  uri: string | null;
  /** M4A on phones, WebM in most browsers. */
  mimeType: string;
  /** Without the time that the device slept. 0 when the recording didn't end well. */
  durationMs: number;
};

export type Recording = {
  /** Where the sound lies while it is recorded: with it `rescue` finds what an ended app has left. Null if nothing does. */
  uri: string | null;
  /**
   * How loud it has been since this was last asked, or just now, in decibels times ln 10, down to -160 for silence; `normalizeMeteringDb` makes
   * decibels of it. Null without metering, and while nothing is recorded.
   */
  readLevel: () => number | null;
  /** How much has been recorded. It stands still while the device sleeps. Null where that can't be told. */
  recordedMs: () => number | null;
  /**
   * Null as long as it records. It may end without `stop`, which then still hands the audio over. "system": a
   * call took the microphone, or its headset was unplugged. "user": "Stop" was pressed in Android's notification.
   */
  endedBy: () => 'user' | 'system' | null;
  /**
   * Turns the microphone off, so that the next recording can begin, and tells how much has been recorded. Never fails.
   * `stop` does it too, but may take seconds to hand over an hour.
   */
  end: () => Promise<number>;
  /** Never fails, and leaves the microphone off. Call it once. */
  stop: () => Promise<RecordedAudio>;
};

export type RecorderOptions = {
  isMeteringEnabled: boolean;
  /** Twice the usual bit rate, for encoders that refuse the low one. */
  useFallbackBitrate?: boolean;
  /** For what can't be said again: a phone that ends in the midst of it still has what was recorded until then. */
  outlastsApp?: boolean;
  /** It ends by itself after so long, as if the user had stopped it, where the system may hold our timers back. */
  longestMs?: number;
  /** It has ended without `stop`. This is heard also while our timers are held back. */
  onEnd?: () => void;
};

/** These may record at the same time. */
export type RecordingHolder = 'meeting' | 'dictation' | 'voice';

/**
 * What becomes of a recording when the user leaves the app: it "stops", "goesOn", or goes on "unlessRestricted", since
 * the system may stop what runs in the background to save the battery.
 */
export type WhenAway = 'stops' | 'goesOn' | 'unlessRestricted';

/** Records speech into files. */
export type Recorder = {
  /** Whether there is no microphone. Only a computer may lack one. */
  isMissing?: () => Promise<boolean>;
  /** Without asking. */
  hasPermission: () => Promise<boolean>;
  /** Asks, unless it has been given. */
  requestPermission: () => Promise<boolean>;
  /** Before the first recording: whatever plays is paused. With `inBackground` it goes on when the user leaves the app. */
  enterRecordingMode: (holder: RecordingHolder, options?: { inBackground: boolean }) => Promise<void>;
  /** As far as is known: the last start has tried it. */
  whenAway: Store<WhenAway>;
  /** After the last one: gives the sound back to playback, unless another holder still records. */
  leaveRecordingMode: (holder: RecordingHolder) => Promise<void>;
  start: (options: RecorderOptions) => Promise<Recording>;
  /** What lies at the `uri` of a recording whose app has ended. Null when none of it can be played. */
  rescue: (uri: string) => Promise<RecordedAudio | null>;
};
