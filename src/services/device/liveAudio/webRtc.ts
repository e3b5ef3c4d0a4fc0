import type { MediaStream as NativeStream, MediaStreamTrack as NativeTrack } from 'react-native-webrtc';
import { standardWebRtc, type WebRtcStack } from './standardWebRtc';
import type { LoadWebRtc } from './webRtc.types';

/** A call's sound is quieter on a phone than the same sound played as media. */
const REMOTE_GAIN = 1.5;

export const loadWebRTC: LoadWebRtc = () => {
  let stack: WebRtcStack;
  try {
    // It throws in a build without its native module.
    stack = require('react-native-webrtc');
  } catch {
    return null;
  }
  return standardWebRtc({
    mediaDevices: stack.mediaDevices,
    RTCPeerConnection: stack.RTCPeerConnection,
    play(track) {
      try {
        (track as unknown as NativeTrack)._setVolume(REMOTE_GAIN);
      } catch {
        // It plays all the same.
      }
      return () => {};
    },
    // Here `stop` only disables a track: the system's microphone stays on until it is released.
    release: (stream) => (stream as unknown as NativeStream).release(),
  });
};
