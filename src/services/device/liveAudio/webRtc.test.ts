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

test('stopping the microphone of a phone also releases it, but only once', async () => {
  const microphone = await loadWebRTC()?.requestMicrophone();
  microphone?.stop();
  microphone?.stop();
  expect(mockSteps).toEqual(['stop', 'release']);
});
