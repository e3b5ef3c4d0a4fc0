/** "pcm" uses the app's own microphone and player. "webRtc" uses WebRTC, which cancels echoes itself. */
export type CallTransport = 'pcm' | 'webRtc';

/** Sets up the device's audio for a voice call. None of these functions throws. */
export type CallAudio = {
  /**
   * Enables the microphone and the loudspeaker, on iOS also in the background, and pauses all players. Resolves to
   * false if that fails.
   */
  enter: (transport?: CallTransport) => Promise<boolean>;
  /** Sets up the audio again after something, such as the camera, has changed it. */
  reassert: () => Promise<void>;
  leave: () => Promise<void>;
  /** Listens for interruptions by the system, such as a phone call. */
  onInterruption: (listener: (phase: 'began' | 'ended') => void) => () => void;
  /** Listens for headphones that are connected or disconnected. */
  onRouteChange: (listener: () => void) => () => void;
};
