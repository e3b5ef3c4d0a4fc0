export const PLAYER_SAMPLE_RATE = 24_000;

export type PlayerOutput = {
  /** How the device keeps the loudspeaker out of the microphone, as far as it tells. */
  echoCancellation: 'modernAEC' | 'swAEC' | 'voiceChat' | null;
  /** Mono, 24 kHz, 16 bits with the low byte first. It follows what is queued without a gap. */
  play: (bytes: Uint8Array) => void;
  /** Silence at once; the queue is dropped. */
  stop: () => void;
  setVolume: (volume: number) => void;
  setMakeUpGain: (decibels: number) => void;
  close: () => void;
};

export type PlayerOptions = {
  /** Told while it plays, whatever the volume: the square of the level's place between -80 and 0 dB. */
  onLevel?: (value: number) => void;
};

/** Plays sound as it arrives. Fails in a build without the native module. */
export type OpenPcmPlayer = (options?: PlayerOptions) => PlayerOutput;
