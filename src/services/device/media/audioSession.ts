import { type AudioMode, setAudioModeAsync, setIsAudioActiveAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { createTaskQueue } from '@/services/taskQueue';
import { wait } from '@/services/timing';
import { hasHeadphones, routeCallToHeadphones } from '../liveAudio/headphones';
import type { RecordingHolder } from './recorder.types';

// A phone has a single audio session, which each audio package changes for itself. So all code that records, plays or
// calls sets it up here.

type RecordingNeeds = {
  /** Whether the recording should continue when the user leaves the app. */
  inBackground: boolean;
  /** False if the user hasn't allowed it. */
  recordsInBackground: boolean;
};

/** On iOS, other apps stay paused or turned down until the session is deactivated. Android handles that by itself. */
const mustDeactivateSession = Platform.OS === 'ios';
/** After a sound, another one often follows. */
const KEEP_ACTIVE_MS = 300;
const MAX_ATTEMPTS = 3;

const recordings = new Map<RecordingHolder, RecordingNeeds>();
const sounds = new Set<object>();
let configureCall: (() => Promise<void>) | null = null;
let appliedMode = '';
const enqueue = createTaskQueue();

/**
 * Applies a mode that suits everything that uses the session. A mode for playback alone would stop every recorder on
 * iOS.
 */
async function applyMode() {
  const allNeeds = [...recordings.values()];
  const mode: AudioMode = {
    allowsRecording: allNeeds.length > 0,
    allowsBackgroundRecording: allNeeds.some(({ recordsInBackground }) => recordsInBackground),
    // Keeps the package from pausing sounds when the user leaves the app, which `openSound` does itself.
    shouldPlayInBackground: true,
    playsInSilentMode: true,
    // A meeting opens the microphone again for each part. Behind a locked screen, iOS refuses that if the session mixes
    // with other apps.
    interruptionMode: allNeeds.some(({ inBackground }) => inBackground) ? 'doNotMix' : 'duckOthers',
    shouldRouteThroughEarpiece: false,
  };
  const isForHeadphones = configureCall !== null && (await hasHeadphones());
  const newMode = JSON.stringify({ ...mode, isForHeadphones });
  // During a call, setting the same mode again would make the sound stutter. Otherwise, another package may have
  // changed the mode.
  if (configureCall && appliedMode === newMode) return;
  await setAudioModeAsync(mode);
  if (isForHeadphones) routeCallToHeadphones();
  appliedMode = newMode;
}

/** Sets the mode first, because in iOS's initial mode an active session would stop the user's music. */
export const setUpSession = () =>
  enqueue(async () => {
    await applyMode();
    await configureCall?.();
    await setIsAudioActiveAsync(true);
  });

/**
 * Deactivates the session once nothing has used it for a moment. If something is being recorded, sets the session up
 * again instead, because a video may have changed it.
 */
async function deactivateOrRestore(attemptsLeft = MAX_ATTEMPTS): Promise<void> {
  if (!mustDeactivateSession || attemptsLeft === 0) return;
  await wait(KEEP_ACTIVE_MS);
  if (recordings.size > 0) return setUpSession().catch(() => {});
  await enqueue(async () => {
    if (recordings.size + sounds.size === 0) await setIsAudioActiveAsync(false);
    // While a microphone is still closing, iOS refuses. So this tries again.
  }).catch(() => deactivateOrRestore(attemptsLeft - 1));
}

export function activateForRecording(holder: RecordingHolder, needs: RecordingNeeds) {
  recordings.set(holder, needs);
  return setUpSession();
}

export async function releaseRecording(holder: RecordingHolder) {
  recordings.delete(holder);
  await enqueue(applyMode);
  void deactivateOrRestore();
}

/** Sets a function that configures the session for a call. `setUpSession` calls it after it has set the mode. */
export function setCallConfiguration(configure: typeof configureCall) {
  configureCall = configure;
}

/** Call this each time before a sound plays. */
export function activateForSound(sound: object) {
  sounds.add(sound);
  return setUpSession();
}

export function releaseSound(sound: object) {
  if (sounds.delete(sound)) void deactivateOrRestore();
}

/**
 * Registers a video while it is playing: without an active session, even a muted one would stop. Its package sets up
 * the session itself.
 */
export function trackVideo(video: object, isPlaying: boolean) {
  if (isPlaying) sounds.add(video);
  else sounds.delete(video);
  void deactivateOrRestore();
}
