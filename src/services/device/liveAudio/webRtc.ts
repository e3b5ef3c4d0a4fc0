import type { MediaStream as NativeStream, MediaStreamTrack as NativeTrack } from 'react-native-webrtc';
import { standardWebRtc, type WebRtcStack } from './standardWebRtc';
import type { LoadWebRtc } from './webRtc.types';

/** Phones play a call's audio more quietly than music or videos. */
const REMOTE_GAIN = 1.5;

export const loadWebRTC: LoadWebRtc = () => {
  let stack: WebRtcStack;
  try {
    // This throws in a build without the native module.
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
        // The track plays even without the gain.
      }
      return () => {};
    },
    // The package's `stop` only disables a track. The microphone stays on until the stream is released.
    release: (stream) => (stream as unknown as NativeStream).release(),
  });
};
