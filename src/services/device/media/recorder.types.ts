import type { Store } from '@/services/createStore';

export type RecordedAudio = {
  /** The file, in a place that the system may clear. Null if the recording left none. */
  uri: string | null;
  /** Usually M4A on phones, and WebM in browsers. */
  mimeType: string;
  /** Doesn't include the time that the device slept. 0 if unknown. */
  durationMs: number;
};

export type Recording = {
  /** The file that is being recorded, for `rescue` if the app is killed. Null in browsers without `canBeRescued`. */
  uri: string | null;
  /**
   * Returns the highest level since the last call, or of the last third of a second in browsers, from -160 (silence) to
   * 0, on the scale of `toMeterScale`. Null without metering and while nothing is being recorded.
   */
  readLevel: () => number | null;
  /** Doesn't include the time that the device slept. Null if unknown. */
  recordedMs: () => number | null;
  /**
   * Returns null during the recording, and afterwards who ended it without `stop`. "system": for example, a phone call
   * took the microphone. "user": the user pressed "Stop" in Android's notification, or `longestMs` is over.
   */
  endedBy: () => 'user' | 'system' | null;
  /**
   * Turns off the microphone, so that the next recording can begin, and resolves to the duration. Never throws. Call
   * `stop` for the audio, which may take seconds.
   */
  end: () => Promise<number>;
  /** Turns off the microphone and resolves to the audio. Never throws. Call it only once. */
  stop: () => Promise<RecordedAudio>;
};

export type RecorderOptions = {
  isMeteringEnabled: boolean;
  /** Doubles the bit rate, for encoders that refuse the usual low one. */
  useFallbackBitrate?: boolean;
  /** Set this for a recording that can't be repeated. If the app is killed, `rescue` then returns it, except on iOS. */
  canBeRescued?: boolean;
  /** Browsers then also record what the computer plays, such as an online meeting. Phones always do. */
  hearsLoudspeakers?: boolean;
  /** Android ends the recording after this duration, because it may have suspended the app's timers. */
  longestMs?: number;
  /**
   * Called when the recording has ended without `stop`, even while the app's timers are suspended. May also be called
   * after `stop`.
   */
  onEnd?: () => void;
};

/** Several parts of the app may record at the same time. */
export type RecordingHolder = 'meeting' | 'dictation' | 'voice';

/**
 * What happens to a recording when the user leaves the app. "unlessRestricted": it goes on, unless the system stops
 * background activity to save the battery.
 */
export type WhenAway = 'stops' | 'goesOn' | 'unlessRestricted';

export type Recorder = {
  /** Only computers may lack a microphone. */
  isMissing?: () => Promise<boolean>;
  hasPermission: () => Promise<boolean>;
  requestPermission: () => Promise<boolean>;
  /**
   * Call this before the first recording. It pauses everything that plays. With `inBackground`, the recording continues
   * when the user leaves the app, if `whenAway` allows it.
   */
  enterRecordingMode: (holder: RecordingHolder, options?: { inBackground: boolean }) => Promise<void>;
  /** `enterRecordingMode` updates this. */
  whenAway: Store<WhenAway>;
  /** Call this after the last recording. Playback becomes normal again, unless another holder is still recording. */
  leaveRecordingMode: (holder: RecordingHolder) => Promise<void>;
  start: (options: RecorderOptions) => Promise<Recording>;
  /**
   * Returns what was recorded before the app was killed, or null if nothing can be played. `uri` is that of the
   * recording.
   */
  rescue: (uri: string) => Promise<RecordedAudio | null>;
};
