import type { IAudioManager } from 'react-native-audio-api/lib/typescript/system/types';

/** Names the manager's right type. The type check for browsers would take the package's empty one. */
type AudioApi = Omit<typeof import('react-native-audio-api'), 'AudioManager'> & {
  AudioManager: IAudioManager;
};

let loaded: AudioApi | null | undefined;

/** Returns null in a build without the native module, where the import throws. For phones only. */
export function loadAudioApi(): AudioApi | null {
  if (loaded !== undefined) return loaded;
  try {
    loaded = require('react-native-audio-api') as AudioApi;
    // Keeps the package from switching iOS's audio session to playback, which would undo the recorder's mode.
    loaded.AudioManager.disableSessionManagement();
  } catch {
    loaded = null;
  }
  return loaded;
}
