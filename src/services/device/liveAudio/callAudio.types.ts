/**
 * How the call's audio is transmitted: "pcm" with the app's own microphone and player, "webRtc" by WebRTC, which
 * cancels echoes itself.
 */
export type CallTransport = 'pcm' | 'webRtc';

/** Sets up the device's audio for a voice call. None of these functions throws. */
export type CallAudio = {
  /**
   * Enables the microphone and the loudspeaker, on iOS also in the background, and pauses everything that plays.
   * Resolves to false if the system refuses.
   */
  enter: (transport?: CallTransport) => Promise<boolean>;
  /** Sets up the audio again after something else has changed it, such as the camera. */
  reassert: () => Promise<void>;
  leave: () => Promise<void>;
  /** Listens for interruptions by the system, such as a phone call. Returns a function that removes the listener. */
  onInterruption: (listener: (phase: 'began' | 'ended') => void) => () => void;
  /** Listens for headphones that are connected or disconnected. */
  onRouteChange: (listener: () => void) => () => void;
};
