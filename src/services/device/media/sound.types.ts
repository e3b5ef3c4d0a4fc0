export type SoundStatus = {
  isPlaying: boolean;
  positionMs: number;
  /** 0 while unknown. */
  durationMs: number;
  /** The end was reached, and nobody has moved on from there. */
  hasFinished: boolean;
};

export type SoundOptions = {
  start: { positionMs: number; isPlaying: boolean };
  rate: number;
  /** Five times a second while it plays, and whenever something changes. */
  onStatus: (status: SoundStatus) => void;
  /** A sound that had loaded can't go on. */
  onError: (error: Error) => void;
};

/** Each call fails when the player refuses. */
export type Sound = {
  /** Fails when the sound can't be loaded. */
  loaded: Promise<void>;
  play: () => Promise<void>;
  pause: () => Promise<void>;
  /** Done when the sound has arrived there. */
  seekTo: (ms: number) => Promise<void>;
  /** Voices keep their pitch. */
  setRate: (rate: number) => Promise<void>;
  unload: () => void;
};

/** It is heard also on a silenced phone, and other programs are turned down meanwhile. */
export type OpenSound = (
  source: { uri: string; headers?: Record<string, string>; cacheKey?: string },
  options: SoundOptions,
) => Sound;
