export type MicrophoneChunk = {
  /** Mono, 16 kHz, 16 bits with the low byte first. */
  base64: string;
  /** How loud it is on average and at most, from 0 to 1. */
  rms: number;
  peak: number;
};

export type MicrophoneOptions = {
  /** Ten times a second. The last one may be shorter. */
  onChunk: (chunk: MicrophoneChunk) => void;
  /** The microphone has gone, as an unplugged one does. The stream must still be stopped. */
  onError: (error: Error) => void;
};

export type MicrophoneStream = {
  /** Never fails, and may be called again. No chunk comes once it has resolved. */
  stop: () => Promise<void>;
};

/** Speech as it is spoken. Permission and audio mode are the caller's: see `media/recorder`. */
export type PcmMicrophone = {
  /** False in a build without the native module, and in a browser without audio worklets. */
  isAvailable: () => boolean;
  start: (options: MicrophoneOptions) => Promise<MicrophoneStream>;
};
