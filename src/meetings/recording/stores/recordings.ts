import { publishBusy } from '@/services/busyStore';
import { useStore } from '@/services/createStore';
import { keptPath } from '@/services/device/files/keptAddress';
import { onForegroundChange } from '@/services/device/system/foreground';
import { registerLiveActivityActionHandler } from '@/services/liveActivity/liveActivity';
import { useAuth } from '@/services/session/AuthProvider';
import { reportUnsentWork, type UnsentWork } from '@/services/unsentWork';
import { watchNetworkStatus } from '@/services/useNetworkStatus';
import { stopAll } from '@/services/watchStores';
import { isFileSession, isLive } from '../data/recordingSession';
import { createMeetingRecording, type MeetingRecording } from '../engine/meetingRecording';
import type { RecordingState } from '../engine/sessionStore';
import { microphoneStore } from './microphoneStore';

/** By user id. Never removed, since a recording or an upload continues after its user has signed out. */
const recordings = new Map<string, MeetingRecording>();
let signedInUser: string | null = null;

function publishWhetherBusy() {
  const states = [...recordings.values()].map(({ state }) => state.snapshot());
  microphoneStore.set(states.some(({ session }) => isLive(session)));
  // For unsent audio, `reportUnsentWork` already marks the app as busy.
  const isBusy = ({ session, hydrated, isSignedIn }: RecordingState) =>
    // Until the stored session is loaded (`hydrated`), there may be work in it.
    isSignedIn && (!hydrated || session.status === 'processing');
  publishBusy('meeting-recording', { recording: states.some(isBusy) });
}

/**
 * Lets the app warn the user before they close it or sign out. "inMemory" would be lost, "sending" goes on by itself,
 * and "waiting" needs the user's decision.
 */
function reportUnsentAudio(owner: string, { session, unsent, soundSent, parked }: RecordingState) {
  const work = (state: UnsentWork['state']) => ({ kind: 'recording', owner, state }) as const;
  // `soundSent` is the part of `unsent` whose audio has arrived.
  const hasUnsentAudio = unsent.length > soundSent.length;
  // Until the app has kept a picked file, closing the page would lose it.
  const isInMemory = isLive(session) || (isFileSession(session) && keptPath(session.audioUri) === null);
  reportUnsentWork(`recording of ${owner}`, [
    ...(isInMemory ? [work('inMemory')] : []),
    ...(hasUnsentAudio || (isFileSession(session) && !isInMemory) ? [work('sending')] : []),
    ...(parked.length > 0 ? [work('waiting')] : []),
  ]);
}

function recordingOf(userId: string) {
  const known = recordings.get(userId);
  if (known) return known;
  const recording = createMeetingRecording(userId);
  recordings.set(userId, recording);
  recording.state.subscribe(publishWhetherBusy);
  recording.state.subscribe(() => reportUnsentAudio(userId, recording.state.snapshot()));
  return recording;
}

/**
 * Call this after each sign-in, new token and sign-out. If another user signs in, a running recording ends, and is
 * stored for its owner.
 */
export function updateAccount(userId: string | null) {
  if (signedInUser && signedInUser !== userId) recordingOf(signedInUser).signOut();
  signedInUser = userId;
  if (!userId) return;
  for (const [owner, recording] of recordings) if (owner !== userId) void recording.stop();
  void recordingOf(userId).handleToken();
}

export function stopRecordings() {
  for (const recording of recordings.values()) void recording.stop();
}

export function watchDevice() {
  const forEachRecording = (notify: (recording: MeetingRecording) => unknown) =>
    [...recordings.values()].map(notify);
  return stopAll([
    onForegroundChange((isActive) => forEachRecording((recording) => recording.changeForeground(isActive))),
    watchNetworkStatus(({ isConnected }) =>
      forEachRecording((recording) => recording.setOnline(isConnected)),
    ),
    registerLiveActivityActionHandler('stop_recording', stopRecordings),
  ]);
}

/** The signed-in user's recording. `recording` contains its controls, duration and level. */
export function useMeetingRecording() {
  const recording = recordingOf(useAuth().user?.id ?? '');
  return { ...useStore(recording.state), recording };
}

const useRecordingState = <Value>(select: (state: RecordingState) => Value) =>
  useStore(recordingOf(useAuth().user?.id ?? '').state, select);

/** Whether some of the meeting's audio is only on this device. */
export const useIsUnsentHere = (meetingId: string) =>
  useRecordingState(({ unsent, soundSent }) => unsent.includes(meetingId) && !soundSent.includes(meetingId));

/** Whether the service has refused some of the meeting's audio. */
export const useIsParkedHere = (meetingId: string) =>
  useRecordingState(({ parked }) => parked.some((recording) => recording.meetingId === meetingId));
