/*
 * Tests the microphone of a call twice: through the phones' loader with a mocked package, and
 * directly with a fake stack whose microphones are lost one after the other.
 */
import { standardWebRtc } from './standardWebRtc';
import { loadWebRTC } from './webRtc';

/**
 * Jest moves `jest.mock` above the imports, and lets its factory use outer variables only if their
 * names start with "mock".
 */
const mockSteps: string[] = [];

jest.mock('react-native-webrtc', () => ({
  mediaDevices: {
    getUserMedia: async () => ({
      getTracks: () => [{ stop: () => mockSteps.push('stop') }],
      release: () => mockSteps.push('release'),
    }),
  },
}));

test('stopping the microphone of a phone also releases it, but only once', async () => {
  const microphone = await loadWebRTC()?.requestMicrophone();
  microphone?.stop();
  microphone?.stop();
  expect(mockSteps).toEqual(['stop', 'release']);
});

test('if the microphone is unplugged, the call goes on with another one, or else fails', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const createTrack = () => ({ enabled: true, onended: async () => {}, stop() {} });
  const [headset, builtIn] = [createTrack(), createTrack()];
  // One stream for each request: first the headset, then the built-in microphone. A third request
  // throws.
  const streams = [headset, builtIn].map((track) => new Set([track]));
  const sent: unknown[] = [];
  const states: string[] = [];
  const webRtc = standardWebRtc({
    mediaDevices: {
      async getUserMedia() {
        const tracks = streams.shift();
        if (!tracks) throw new Error('No microphone');
        return {
          getAudioTracks: () => [...tracks],
          addTrack: (track: typeof headset) => tracks.add(track),
          removeTrack: (track: typeof headset) => tracks.delete(track),
        };
      },
    },
    RTCPeerConnection: class {
      createDataChannel = () => ({});
      addTrack = () => ({ replaceTrack: async (track: unknown) => sent.push(track) });
    },
    play: () => () => {},
  } as never);
  const microphone = await webRtc.requestMicrophone();
  microphone.openPeer('', { onStateChange: (state: string) => states.push(state) } as never);
  // Muted before the loss, to show that the replacement takes over this state.
  microphone.setEnabled(false);

  // Calls the handler that `openPeer` has set, as a browser would when the track ends.
  await headset.onended();
  expect([sent, builtIn.enabled, states]).toEqual([[builtIn], false, []]);
  // This reaches the new track only if it has been added to the stream.
  microphone.setEnabled(true);
  expect(builtIn.enabled).toBe(true);
  // No stream is left, so the request fails and the listener hears of it.
  await builtIn.onended();
  expect(states).toEqual(['failed']);
});
