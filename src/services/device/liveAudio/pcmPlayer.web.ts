import { type OpenPcmPlayer, PLAYER_SAMPLE_RATE } from './pcmPlayer.types';
import { createPcmQueue } from './pcmQueue';

export const openPcmPlayer: OpenPcmPlayer = (options = {}) => ({
  // The browser's own, which the microphone asks for.
  echoCancellation: 'modernAEC',
  // At the sound's own rate: pieces that are resampled one by one click where they meet.
  ...createPcmQueue(new AudioContext({ sampleRate: PLAYER_SAMPLE_RATE }), options),
});
