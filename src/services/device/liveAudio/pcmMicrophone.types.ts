export type MicrophoneChunk = {
  /** Mono, 16 kHz, 16 bits, little-endian. */
  base64: string;
  /** The average and the maximum loudness, from 0 to 1. */
  rms: number;
  peak: number;
};

export type MicrophoneOptions = {
  /** Called ten times a second. The last chunk may be shorter. */
  onChunk: (chunk: MicrophoneChunk) => void;
  /** Called if the microphone is lost, for example unplugged. The caller must still stop the stream. */
  onError: (error: Error) => void;
};

export type MicrophoneStream = {
  /** Never throws, and may be called again. No chunk arrives after it has resolved. */
  stop: () => Promise<void>;
};

/**
 * Streams speech as uncompressed samples (PCM) while it is spoken. First get the permission and set the audio mode with
 * `media/recorder`.
 */
export type PcmMicrophone = {
  /** False in a build without the native module, and in browsers without audio worklets. */
  isAvailable: () => boolean;
  start: (options: MicrophoneOptions) => Promise<MicrophoneStream>;
};
