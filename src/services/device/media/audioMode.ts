import { setAudioModeAsync } from 'expo-audio';
import type { RecordingHolder } from './recorder.types';

/** Android may refuse the recording in the background that was asked for. */
type RecordingNeeds = { inBackground: boolean; recordsInBackground: boolean };

const holders = new Map<RecordingHolder, RecordingNeeds>();

/** The app has one audio mode, and iOS stops every recorder when it is set to playback: so it serves all holders. */
export function applyAudioMode() {
  const needs = [...holders.values()];
  return setAudioModeAsync({
    allowsRecording: needs.length > 0,
    allowsBackgroundRecording: needs.some(({ recordsInBackground }) => recordsInBackground),
    shouldPlayInBackground: needs.some(({ inBackground }) => inBackground),
    playsInSilentMode: true,
    interruptionMode: 'duckOthers',
    shouldRouteThroughEarpiece: false,
  });
}

export function holdRecordingMode(holder: RecordingHolder, needs: RecordingNeeds) {
  holders.set(holder, needs);
  return applyAudioMode();
}

export function releaseRecordingMode(holder: RecordingHolder) {
  holders.delete(holder);
  return applyAudioMode();
}
