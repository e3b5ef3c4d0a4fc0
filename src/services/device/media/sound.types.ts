export type SoundStatus = {
  isPlaying: boolean;
  positionMs: number;
  /** 0 while unknown. */
  durationMs: number;
  /** True from the end of the sound until it is played or its position changes. */
  hasFinished: boolean;
};

export type SoundOptions = {
  start: { positionMs: number; isPlaying: boolean };
  rate: number;
  /** Called five times a second while the sound plays, and whenever something changes. */
  onStatus: (status: SoundStatus) => void;
  /** Called if a sound that had loaded can't continue. */
  onError: (error: Error) => void;
};

/** Each of these rejects if the player refuses, but not if a browser plays nothing before the user's first press. */
export type Sound = {
  loaded: Promise<void>;
  play: () => Promise<void>;
  pause: () => Promise<void>;
  /** Resolves once the sound is at the new position. */
  seekTo: (ms: number) => Promise<void>;
  /** Changes the speed, but not the pitch of voices. */
  setRate: (rate: number) => Promise<void>;
  unload: () => void;
};

/** The sound can be heard even on a silenced phone, and turns down other apps. */
export type OpenSound = (
  source: { uri: string; headers?: Record<string, string>; cacheKey?: string },
  options: SoundOptions,
) => Sound;
