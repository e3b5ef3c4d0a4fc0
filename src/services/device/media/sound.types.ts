export type SoundStatus = {
  isPlaying: boolean;
  positionMs: number;
  /** 0 while unknown. */
  durationMs: number;
  /** True from the end of the sound until it is played again or moved to another position. */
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

/** Each of these rejects if the player refuses. */
export type Sound = {
  /** Rejects if the sound can't be loaded. */
  loaded: Promise<void>;
  play: () => Promise<void>;
  pause: () => Promise<void>;
  /** Resolves when the sound has reached that position. */
  seekTo: (ms: number) => Promise<void>;
  /** Changes the speed, but not the pitch of voices. */
  setRate: (rate: number) => Promise<void>;
  unload: () => void;
};

/** Opens a sound, which can be heard even on a silenced phone. Other apps are turned down while it plays. */
export type OpenSound = (
  source: { uri: string; headers?: Record<string, string>; cacheKey?: string },
  options: SoundOptions,
) => Sound;
