/** For the log: the user sees only that something is wrong. */
export const WARNINGS = {
  segmentNotKept: (index: number) => `Couldn't save segment ${index} — device storage may be full.`,
  storageFull:
    "Device storage may be full — recording continues but won't survive an app kill. Free up space soon.",
  signedOut: "You're signed out — this recording isn't being saved. Sign in again to keep recording.",
  deferred: "Some audio couldn't upload yet. We've kept it and will keep retrying — check your connection.",
  stillSignedOut:
    "You're signed out — part of this recording isn't saved yet. Sign in again and it'll finish uploading.",
  stillDeferred: "Part of this recording couldn't upload. We've kept it and will retry automatically.",
  meetingGone:
    "This recording's meeting no longer exists, so we couldn't finish saving it. Your audio has been kept on this device.",
  notFinalized:
    "We couldn't tell the server you finished recording. Your audio is already uploaded — we'll wrap it up automatically in a couple of minutes.",
};

export const NEW_SNAPSHOT = {
  meetingId: null as string | null,
  chunksUploaded: 0,
  /** Without those that were set aside. */
  chunksPending: 0,
  isRecording: false,
  isPaused: false,
  /** Nothing has been recorded since then, though it should be: the microphone is taken. */
  soundLostAt: null as number | null,
  errorMessage: null as string | null,
  /** Why closed segments wait: their owner isn't signed in, their meeting is gone, or the line or the service is away. */
  delay: null as 'signedOut' | 'gone' | 'waiting' | null,
  /** The last segment that was judged held only silence. */
  noAudioCaptured: false,
};

/** What the recorder tells its owner. */
export type RecorderSnapshot = typeof NEW_SNAPSHOT;
