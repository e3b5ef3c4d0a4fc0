/** These texts are only logged. The user sees other ones. */
export const WARNINGS = {
  chunkNotKept: (index: number) => `Couldn't save segment ${index} — device storage may be full.`,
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

/** What the recorder reports, with the values before the start. */
export const NEW_SNAPSHOT = {
  meetingId: null as string | null,
  chunksUploaded: 0,
  /** Without deferred chunks. */
  chunksPending: 0,
  isRecording: false,
  isPaused: false,
  /** Since when the microphone is closed against the user's will, such as by another app. */
  soundLostAt: null as number | null,
  errorMessage: null as string | null,
  /**
   * Why finished chunks aren't uploaded: the user is signed out, the meeting was deleted ("gone"), or uploads have
   * failed and are retried ("waiting").
   */
  delay: null as 'signedOut' | 'gone' | 'waiting' | null,
  /** Whether the last chunk was silent. A chunk with too few readings changes nothing. */
  noAudioCaptured: false,
};

export type RecorderSnapshot = typeof NEW_SNAPSHOT;
