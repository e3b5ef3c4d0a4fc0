import { Platform } from 'react-native';
import { loadAudioApi } from './audioApi';
import { type OpenPcmPlayer, PLAYER_SAMPLE_RATE } from './pcmPlayer.types';
import { createPcmQueue } from './pcmQueue';

export const openPcmPlayer: OpenPcmPlayer = (options = {}) => {
  const api = loadAudioApi();
  if (!api) throw new Error('Live audio needs a full build of the app');
  // The package has types of its own, but the same interface as browsers.
  const context = new api.AudioContext({ sampleRate: PLAYER_SAMPLE_RATE }) as unknown as AudioContext;
  return {
    echoCancellation: Platform.OS === 'ios' ? 'voiceChat' : null,
    ...createPcmQueue(context, options),
  };
};
