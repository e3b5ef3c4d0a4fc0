/** What carries the call's sound: our own microphone and player, or WebRTC, which cancels echoes itself. */
export type CallCarrier = 'pcm' | 'webRtc';

/** The device's sound, set up for a voice call. Nothing here fails. */
export type CallAudio = {
  /** Microphone and loudspeaker together, on iOS also in the background. Whatever plays is paused. False where the system refuses. */
  enter: (carrier?: CallCarrier) => Promise<boolean>;
  /** Sets it up again after something else has changed it, as a camera does. Nothing outside a call. */
  reassert: () => Promise<void>;
  leave: () => Promise<void>;
  /** The system takes the sound away, as for a phone call, and gives it back. Both return how to stop. */
  onInterruption: (listener: (phase: 'began' | 'ended') => void) => () => void;
  /** Headphones have come or gone. */
  onRouteChange: (listener: () => void) => () => void;
};
