import { DeviceEventEmitter, NativeModules, Platform } from 'react-native';
import { pauseAllPlayers } from '../media/playing';
import { loadAudioApi } from './audioApi';

// For Android. On iPhones, the audio session itself sends a call's audio to the headphones.

/**
 * The audio package's names for headphones. "Other" is followed by Android's number: 22 is a USB headset, 23 a hearing
 * aid, 26 a Bluetooth LE headset.
 */
const HEADPHONES = [
  'Wired Headset',
  'Wired Headphones',
  'Bluetooth A2DP',
  'Other (22)',
  'Other (23)',
  'Other (26)',
];
const POLL_INTERVAL_MS = 2000;

export async function hasHeadphones() {
  if (Platform.OS !== 'android') return false;
  const devices = await loadAudioApi()
    ?.AudioManager.getDevicesInfo()
    .catch(() => null);
  return devices?.availableOutputs.some(({ category }) => HEADPHONES.includes(category)) ?? false;
}

/**
 * Sends a call's audio to the headphones. Call this whenever expo-audio has set a mode, because that switches to the
 * loudspeaker. Does nothing in a build without native/HeadphonesPackage.java.
 */
export function routeCallToHeadphones() {
  NativeModules.Headphones?.takeCall();
}

// Pauses all players when headphones are unplugged, because they would continue on the loudspeaker.
if (NativeModules.Headphones) DeviceEventEmitter.addListener('headphonesUnplugged', pauseAllPlayers);

/** Polls for headphones, because the audio package doesn't report on Android when they are connected. */
export function watchHeadphones(onChange: () => void) {
  let isConnected: boolean | null = null;
  const timer = setInterval(async () => {
    const wasConnected = isConnected;
    isConnected = await hasHeadphones();
    if (wasConnected !== null && isConnected !== wasConnected) onChange();
  }, POLL_INTERVAL_MS);
  return () => clearInterval(timer);
}
