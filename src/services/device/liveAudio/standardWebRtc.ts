/*
 * Builds voice calls on a WebRTC stack that the caller passes in. `requestMicrophone` opens one
 * stream, and a peer opened from it sends that stream's audio tracks and has a data channel for
 * texts. A peer connects by `offer` first, then `acceptAnswer` with the other side's reply.
 * Microphone and peers end separately: closing a peer leaves the microphone on.
 */
import { asNumber } from '@/services/parse';
import type { PeerListener, VoicePeer, WebRtc } from './webRtc.types';

// Voice calls over WebRTC, in browsers and with the phones' package.

/** What differs between browsers and phones. */
export type WebRtcStack = {
  mediaDevices: Pick<MediaDevices, 'getUserMedia'>;
  RTCPeerConnection: new (configuration: RTCConfiguration) => RTCPeerConnection;
  /** Makes a received track audible. Returns a function that stops it. */
  play: (track: MediaStreamTrack) => () => void;
  /** Called with a stream after its tracks have been stopped. */
  release?: (stream: MediaStream) => void;
};

export const standardWebRtc = (stack: WebRtcStack): WebRtc => ({
  async requestMicrophone() {
    const request = () => stack.mediaDevices.getUserMedia({ audio: true, video: false });
    const stream = await request();
    // Shared with the handlers of lost tracks, so that they do nothing more once `stop` has run.
    let isOn = true;

    /** If the microphone is unplugged, the call goes on with another one. Without one, it fails. */
    function replaceWhenLost(track: MediaStreamTrack, sender: RTCRtpSender, listener: PeerListener) {
      track.onended = async () => {
        if (!isOn) return;
        try {
          const [next] = (await request()).getAudioTracks();
          // The request can take a while, so `isOn` is checked again. A track that arrives after
          // `stop` isn't in `stream` yet, and has to be stopped here.
          if (!next || !isOn) return next?.stop();
          // A muted call stays muted with the new microphone.
          next.enabled = track.enabled;
          // With the new track in `stream`, later calls of `setEnabled` and `stop` reach it too.
          stream.removeTrack(track);
          stream.addTrack(next);
          // The replacement may be lost as well, so it gets the same handler, with the same
          // sender.
          replaceWhenLost(next, sender, listener);
          await sender.replaceTrack(next);
        } catch (error) {
          console.warn('[WebRTC] The microphone was lost:', error);
          listener.onStateChange('failed');
        }
      };
    }

    return {
      setEnabled(isEnabled) {
        if (isOn) for (const track of stream.getAudioTracks()) track.enabled = isEnabled;
      },
      stop() {
        if (!isOn) return;
        isOn = false;
        for (const track of stream.getTracks()) track.stop();
        stack.release?.(stream);
      },
      openPeer: (label, listener) => openPeer(stack, stream, label, listener, replaceWhenLost),
    };
  },
});

function openPeer(
  stack: WebRtcStack,
  microphone: MediaStream,
  label: string,
  listener: PeerListener,
  watchTrack: (track: MediaStreamTrack, sender: RTCRtpSender, listener: PeerListener) => void,
): VoicePeer {
  const connection = new stack.RTCPeerConnection({ iceServers: [] });
  // `ordered` is the default everywhere except on iOS.
  const channel = connection.createDataChannel(label, { ordered: true });
  const playbackStops: (() => void)[] = [];
  for (const track of microphone.getAudioTracks())
    watchTrack(track, connection.addTrack(track, microphone), listener);

  channel.onmessage = ({ data }) => listener.onMessage(String(data));
  channel.onopen = () => listener.onChannelOpen();
  connection.onconnectionstatechange = () => listener.onStateChange(connection.connectionState);
  connection.ontrack = ({ track }) => {
    playbackStops.push(stack.play(track));
    listener.onTrack();
  };

  return {
    async offer() {
      await connection.setLocalDescription(await connection.createOffer());
      // `VoicePeer` has no way to send ICE candidates later, so the offer must already contain
      // them. The direct call of `checkGathering` covers gathering that finished before the
      // handler was set.
      await new Promise<void>((resolve) => {
        const checkGathering = () => connection.iceGatheringState === 'complete' && resolve();
        connection.onicegatheringstatechange = checkGathering;
        checkGathering();
      });
      connection.onicegatheringstatechange = null;
      return connection.localDescription?.sdp ?? '';
    },
    acceptAnswer: (sdp) => connection.setRemoteDescription({ type: 'answer', sdp }),
    send(text) {
      if (channel.readyState === 'open') channel.send(text);
    },
    async readLevels() {
      const levels = { input: 0, output: 0 };
      // Several reports can belong to one side, and the loudest counts: 0.2 and 0.5 give 0.5. A
      // report without a usable level counts as 0.
      (await connection.getStats()).forEach(({ type, audioLevel }) => {
        const side = type === 'media-source' ? 'input' : type === 'inbound-rtp' ? 'output' : null;
        if (side) levels[side] = Math.max(levels[side], asNumber(audioLevel) ?? 0);
      });
      return levels;
    },
    // Silences the received tracks on this device only. The connection and the microphone go on.
    setSpeakerEnabled(isEnabled) {
      for (const { track } of connection.getReceivers())
        if (track?.kind === 'audio') track.enabled = isEnabled;
    },
    close() {
      for (const close of [...playbackStops, () => channel.close(), () => connection.close()]) {
        try {
          close();
        } catch {
          // Closing twice may throw, but the rest must still be closed.
        }
      }
    },
  };
}
