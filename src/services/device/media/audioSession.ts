import { type AudioMode, setAudioModeAsync, setIsAudioActiveAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { createTaskQueue } from '@/services/taskQueue';
import { wait } from '@/services/timing';
import { giveCallToHeadphones, hasHeadphones } from '../liveAudio/headphones';
import type { RecordingHolder } from './recorder.types';

/** Android may refuse the recording in the background that was asked for. */
type RecordingNeeds = { inBackground: boolean; recordsInBackground: boolean };

/** Android gives others their sound back by itself. */
const isOursToGiveBack = Platform.OS === 'ios';
/** One sound often follows another. */
const LINGER_MS = 300;
const TRIES = 3;

// A phone has one audio session. Each package changes it for itself alone, so whatever records, plays or calls does
// so through here.
const recordings = new Map<RecordingHolder, RecordingNeeds>();
const sounds = new Set<object>();
let setUpCall: (() => Promise<void>) | null = null;
let appliedMode = '';
const inOrder = createTaskQueue();

/** iOS stops every recorder when the mode is set to playback: so it serves all holders. */
async function applyMode() {
  const needs = [...recordings.values()];
  const mode: AudioMode = {
    allowsRecording: needs.length > 0,
    allowsBackgroundRecording: needs.some(({ recordsInBackground }) => recordsInBackground),
    // Else the package pauses sounds as the app leaves, and plays them on when it is back: `openSound` sees to them.
    shouldPlayInBackground: true,
    playsInSilentMode: true,
    // iOS lets no session that mixes with others open a microphone behind a locked screen, as each part of a meeting does.
    interruptionMode: needs.some(({ inBackground }) => inBackground) ? 'doNotMix' : 'duckOthers',
    shouldRouteThroughEarpiece: false,
  };
  const isForHeadphones = setUpCall !== null && (await hasHeadphones());
  const wanted = JSON.stringify({ ...mode, isForHeadphones });
  // Without need, a running call would stutter.
  if (setUpCall && appliedMode === wanted) return;
  await setAudioModeAsync(mode);
  if (isForHeadphones) giveCallToHeadphones();
  appliedMode = wanted;
}

/** The mode first: in the one that iOS begins with, an active session stops the user's music. */
export const setUpSession = () =>
  inOrder(async () => {
    await applyMode();
    await setUpCall?.();
    await setIsAudioActiveAsync(true);
  });

/** Once nothing here has needed the session for a moment, others get their sound back. */
async function settle(triesLeft = TRIES): Promise<void> {
  if (!isOursToGiveBack || triesLeft === 0) return;
  await wait(LINGER_MS);
  // A video that starts or ends has taken the session from those who record.
  if (recordings.size > 0) return setUpSession().catch(() => {});
  await inOrder(async () => {
    if (recordings.size + sounds.size === 0) await setIsAudioActiveAsync(false);
    // It refuses while a microphone is still closing.
  }).catch(() => settle(triesLeft - 1));
}

export function holdRecordingMode(holder: RecordingHolder, needs: RecordingNeeds) {
  recordings.set(holder, needs);
  return setUpSession();
}

export async function releaseRecordingMode(holder: RecordingHolder) {
  recordings.delete(holder);
  await inOrder(applyMode);
  void settle();
}

/** A call sets up more than a mode, and does so last. */
export function setCallSetUp(setUp: typeof setUpCall) {
  setUpCall = setUp;
}

export function holdPlayback(sound: object) {
  sounds.add(sound);
  return setUpSession();
}

export function releasePlayback(sound: object) {
  if (sounds.delete(sound)) void settle();
}

/**
 * Its package sets the session up by itself, whenever a video starts, stops or is muted. Without a session even a
 * muted one would stand still.
 */
export function followVideo(video: object, isPlaying: boolean) {
  if (isPlaying) sounds.add(video);
  else sounds.delete(video);
  void settle();
}
