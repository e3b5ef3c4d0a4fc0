import { AudioModule, type AudioRecorder } from 'expo-audio';
import { Platform } from 'react-native';
import { loadAudioApi } from './audioApi';

// On Android alone: an iPhone's own session gives a call's sound to headphones.

/** As the package calls them. A headset of 22 is on USB. */
const HEADPHONES = ['Wired Headset', 'Wired Headphones', 'Bluetooth A2DP', 'Other (22)'];
const LOOK_EVERY_MS = 2000;

/** Named, since the browser's type check would take the package's other one. */
type PhoneModule = { AudioRecorder: new (options: object) => AudioRecorder };

export async function hasHeadphones() {
  if (Platform.OS !== 'android') return false;
  const devices = await loadAudioApi()
    ?.AudioManager.getDevicesInfo()
    .catch(() => null);
  return devices?.availableOutputs.some(({ category }) => HEADPHONES.includes(category)) ?? false;
}

/**
 * With each mode expo-audio switches the speakerphone on, which a call's sound then takes before any headphones. Its
 * only way back that doesn't lead to the ear piece is to choose an input that isn't there (Android 12 and later).
 */
export function giveCallToHeadphones() {
  try {
    const chooser = new (AudioModule as unknown as PhoneModule).AudioRecorder({});
    chooser.setInput('0');
    chooser.release();
  } catch (error) {
    console.warn('[Audio] The call stays on the loudspeaker:', error);
  }
}

/** Android tells the package nothing of headphones that come and go. Returns how to stop looking. */
export function watchHeadphones(onChange: () => void) {
  let known: boolean | null = null;
  const timer = setInterval(async () => {
    const before = known;
    known = await hasHeadphones();
    if (before !== null && known !== before) onChange();
  }, LOOK_EVERY_MS);
  return () => clearInterval(timer);
}
