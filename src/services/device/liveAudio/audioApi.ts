import type { IAudioManager } from 'react-native-audio-api/lib/typescript/system/types';

/** The manager is named, since the browser's type check would take the package's empty one. */
type AudioApi = Omit<typeof import('react-native-audio-api'), 'AudioManager'> & {
  AudioManager: IAudioManager;
};

let loaded: AudioApi | null | undefined;

/** Null in a build without its native module, where the import throws. For phones only. */
export function loadAudioApi(): AudioApi | null {
  if (loaded !== undefined) return loaded;
  try {
    loaded = require('react-native-audio-api') as AudioApi;
    // On iOS it would make the session one for playback, and undo the recorder's mode.
    loaded.AudioManager.disableSessionManagement();
  } catch {
    loaded = null;
  }
  return loaded;
}
