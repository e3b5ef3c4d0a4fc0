import { publishBusy } from '@/services/busyStore';
import { useStore } from '@/services/createStore';
import { keptPath } from '@/services/device/files/keptAddress';
import { onForegroundChange } from '@/services/device/system/foreground';
import { registerLiveActivityActionHandler } from '@/services/liveActivity/liveActivity';
import { useAuth } from '@/services/session/AuthProvider';
import { tellUnsent, type UnsentWork } from '@/services/unsentWork';
import { watchNetworkStatus } from '@/services/useNetworkStatus';
import { stopAll } from '@/services/watchStores';
import { isFile, isLive } from '../data/recordingSession';
import { createMeetingRecording, type MeetingRecording } from '../engine/meetingRecording';
import type { RecordingState } from '../engine/sessionStore';
import { microphoneStore } from './microphoneStore';

/** By user, for as long as the app runs: an upload or a recording outlasts its user's sign-out. */
const recordings = new Map<string, MeetingRecording>();
let signedInUser: string | null = null;

function publishWhetherBusy() {
  const states = [...recordings.values()].map(({ state }) => state.snapshot());
  microphoneStore.set(states.some(({ session }) => isLive(session)));
  // What the service doesn't have yet holds back a restart by itself.
  const isBusy = ({ session, hydrated, isSignedIn }: RecordingState) =>
    isSignedIn && (!hydrated || session.status === 'processing');
  publishBusy('meeting-recording', { recording: states.some(isBusy) });
}

/** All the user's audio that the service lacks, wherever it lies. */
function tellWhatIsUnsent(owner: string, { session, kept, soundless, parked }: RecordingState) {
  const work = (state: UnsentWork['state']) => ({ kind: 'recording', owner, state }) as const;
  const isInMemory = isLive(session) || (isFile(session) && keptPath(session.audioUri) === null);
  tellUnsent(`recording of ${owner}`, [
    ...(isInMemory ? [work('unkept')] : []),
    ...(kept.length > soundless.length || (isFile(session) && !isInMemory) ? [work('sending')] : []),
    ...(parked.length > 0 ? [work('waiting')] : []),
  ]);
}

function recordingOf(userId: string) {
  const known = recordings.get(userId);
  if (known) return known;
  const recording = createMeetingRecording(userId);
  recordings.set(userId, recording);
  recording.state.subscribe(publishWhetherBusy);
  recording.state.subscribe(() => tellWhatIsUnsent(userId, recording.state.snapshot()));
  return recording;
}

/** At each sign-in, new token and sign-out. Another user's sign-in ends a recording, which is kept for its owner. */
export function followAccount(userId: string | null) {
  if (signedInUser && signedInUser !== userId) recordingOf(signedInUser).signOut();
  signedInUser = userId;
  if (!userId) return;
  for (const [owner, recording] of recordings) if (owner !== userId) void recording.stop();
  void recordingOf(userId).takeToken();
}

export function stopRecordings() {
  for (const recording of recordings.values()) void recording.stop();
}

/** Tells the recordings what happens around them. Returns how to stop. */
export function followDevice() {
  const tellAll = (tell: (recording: MeetingRecording) => unknown) => [...recordings.values()].map(tell);
  return stopAll([
    onForegroundChange((isActive) => tellAll((recording) => recording.changeForeground(isActive))),
    watchNetworkStatus(({ isConnected }) => tellAll((recording) => recording.setOnline(isConnected))),
    registerLiveActivityActionHandler('stop_recording', stopRecordings),
  ]);
}

/** The signed-in user's recording session and its controls. Time and level are stores of their own. */
export function useMeetingRecording() {
  const recording = recordingOf(useAuth().user?.id ?? '');
  return { ...useStore(recording.state), recording };
}

const useRecordingState = <Value>(select: (state: RecordingState) => Value) =>
  useStore(recordingOf(useAuth().user?.id ?? '').state, select);

/** A part of the meeting's recording hasn't left this device yet. */
export const useIsKeptHere = (meetingId: string) =>
  useRecordingState(({ kept, soundless }) => kept.includes(meetingId) && !soundless.includes(meetingId));

/** The service doesn't take a part of the meeting's recording. */
export const useIsParkedHere = (meetingId: string) =>
  useRecordingState(({ parked }) => parked.some((recording) => recording.meetingId === meetingId));
