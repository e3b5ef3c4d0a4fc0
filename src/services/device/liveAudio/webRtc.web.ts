import { standardWebRtc } from './standardWebRtc';
import type { LoadWebRtc } from './webRtc.types';

/** Browsers play and measure a received track only through an audio element. */
function play(track: MediaStreamTrack) {
  const speaker = new Audio();
  speaker.srcObject = new MediaStream([track]);
  void speaker.play().catch(() => {});
  return () => {
    speaker.srcObject = null;
  };
}

export const loadWebRTC: LoadWebRtc = () =>
  typeof RTCPeerConnection === 'function' && navigator.mediaDevices
    ? standardWebRtc({ mediaDevices: navigator.mediaDevices, RTCPeerConnection, play })
    : null;
