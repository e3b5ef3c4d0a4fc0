import { setAudioModeAsync } from 'expo-audio';
import type { RecordingHolder } from './recorder.types';

/** Android may refuse the recording in the background that was wished for. */
type Wish = { inBackground: boolean; recordsInBackground: boolean };

const holders = new Map<RecordingHolder, Wish>();

/** The app has one audio mode, and iOS stops every recorder when it is set to playback: so it serves all holders. */
export function applyAudioMode() {
  const wishes = [...holders.values()];
  return setAudioModeAsync({
    allowsRecording: wishes.length > 0,
    allowsBackgroundRecording: wishes.some(({ recordsInBackground }) => recordsInBackground),
    shouldPlayInBackground: wishes.some(({ inBackground }) => inBackground),
    playsInSilentMode: true,
    interruptionMode: 'duckOthers',
    shouldRouteThroughEarpiece: false,
  });
}

export function holdRecordingMode(holder: RecordingHolder, wish: Wish) {
  holders.set(holder, wish);
  return applyAudioMode();
}

export function releaseRecordingMode(holder: RecordingHolder) {
  holders.delete(holder);
  return applyAudioMode();
}
