import { DeviceEventEmitter, NativeModules, Platform } from 'react-native';
import { silencePlayers } from '../media/playing';
import { loadAudioApi } from './audioApi';

// On Android alone: an iPhone's own session gives a call's sound to headphones.

/** As the package calls them. Of the others a headset on USB is 22, one of Bluetooth LE 26, and a hearing aid 23. */
const HEADPHONES = [
  'Wired Headset',
  'Wired Headphones',
  'Bluetooth A2DP',
  'Other (22)',
  'Other (23)',
  'Other (26)',
];
const LOOK_EVERY_MS = 2000;

export async function hasHeadphones() {
  if (Platform.OS !== 'android') return false;
  const devices = await loadAudioApi()
    ?.AudioManager.getDevicesInfo()
    .catch(() => null);
  return devices?.availableOutputs.some(({ category }) => HEADPHONES.includes(category)) ?? false;
}

/**
 * To be said after each mode that expo-audio has set, which puts the call on the loudspeaker. An update may run in a build
 * without native/HeadphonesPackage.java: there it stays.
 */
export function giveCallToHeadphones() {
  NativeModules.Headphones?.takeCall();
}

// The packages' players would go on from the loudspeaker. Android's module listens from when it is first asked for.
if (NativeModules.Headphones) DeviceEventEmitter.addListener('headphonesUnplugged', silencePlayers);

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
