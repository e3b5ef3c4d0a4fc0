export const PLAYER_SAMPLE_RATE = 24_000;

export type PlayerOutput = {
  /** How the device keeps the loudspeaker's sound out of the microphone. Null if unknown. */
  echoCancellation: 'modernAEC' | 'swAEC' | 'voiceChat' | null;
  /** Adds sound to the queue, without a gap: mono, 24 kHz, 16 bits, little-endian. */
  play: (bytes: Uint8Array) => void;
  stop: () => void;
  setVolume: (volume: number) => void;
  /** Amplifies the sound on devices whose call mode is quiet. */
  setMakeUpGain: (decibels: number) => void;
  close: () => void;
};

export type PlayerOptions = {
  /** Called repeatedly with the sound's level from 0 (silence) to 1, regardless of the volume. */
  onLevel?: (value: number) => void;
};

/** Plays sound while it is still arriving. Throws in a build without the native module. */
export type OpenPcmPlayer = (options?: PlayerOptions) => PlayerOutput;
