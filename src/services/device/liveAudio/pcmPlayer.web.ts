import { type OpenPcmPlayer, PLAYER_SAMPLE_RATE } from './pcmPlayer.types';
import { createPcmQueue } from './pcmQueue';

export const openPcmPlayer: OpenPcmPlayer = (options = {}) => ({
  // The browser's own echo cancellation, which the microphone requests.
  echoCancellation: 'modernAEC',
  // The context has the sound's own rate. If pieces were resampled one by one, there would be clicks between them.
  ...createPcmQueue(new AudioContext({ sampleRate: PLAYER_SAMPLE_RATE }), options),
});
