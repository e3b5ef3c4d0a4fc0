import { loadWebRTC } from './webRtc';

const mockSteps: string[] = [];

jest.mock('react-native-webrtc', () => ({
  mediaDevices: {
    getUserMedia: async () => ({
      getTracks: () => [{ stop: () => mockSteps.push('stop') }],
      release: () => mockSteps.push('release'),
    }),
  },
}));

test("a phone's microphone is released, once: stopping its tracks leaves it on", async () => {
  const microphone = await loadWebRTC()?.requestMicrophone();
  microphone?.stop();
  microphone?.stop();
  expect(mockSteps).toEqual(['stop', 'release']);
});
