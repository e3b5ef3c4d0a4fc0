import { publishBusy } from '@/services/busyStore';
import { useStore } from '@/services/createStore';
import { keptPath } from '@/services/device/files/keptAddress';
import { onForegroundChange } from '@/services/device/system/foreground';
import { registerLiveActivityActionHandler } from '@/services/liveActivity/liveActivity';
import { useAuth } from '@/services/session/AuthProvider';
import { tellUnsent } from '@/services/unsentWork';
import { watchNetworkStatus } from '@/services/useNetworkStatus';
import { isCapturing, recordingIsBusy } from '../data/recordingSession';
import { createMeetingRecording, type MeetingRecording } from '../engine/meetingRecording';
import { microphoneStore } from './microphoneStore';

/** By user, for as long as the app runs: an upload or a recording outlasts its user's sign-out. */
const recordings = new Map<string, MeetingRecording>();
let signedInUser: string | null = null;

function publishWhetherBusy() {
  const states = [...recordings.values()].map(({ state }) => state.snapshot());
  microphoneStore.set(states.some(({ session }) => isCapturing(session.status)));
  // What waits for somebody who isn't signed in is stored, and must not hold back updates for good.
  const relevant = states.filter(({ isSignedIn, session }) => isSignedIn || session.status === 'recording');
  publishBusy('meeting-recording', { recording: relevant.some(recordingIsBusy) });
}

function tellWhatIsUnsent(owner: string, { state }: MeetingRecording) {
  const { session, isAudioKept } = state.snapshot();
  const isRunning = isCapturing(session.status);
  const isFileKept = session.audioUri === null || keptPath(session.audioUri) !== null;
  const isUnsent = isRunning || isAudioKept || session.audioUri !== null;
  const work = { kind: 'recording', owner, state: isRunning || !isFileKept ? 'unkept' : 'sending' } as const;
  tellUnsent(`recording of ${owner}`, isUnsent ? [work] : []);
}

function recordingOf(userId: string) {
  const known = recordings.get(userId);
  if (known) return known;
  const recording = createMeetingRecording(userId);
  recordings.set(userId, recording);
  recording.state.subscribe(publishWhetherBusy);
  recording.state.subscribe(() => tellWhatIsUnsent(userId, recording));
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
  const stops = [
    onForegroundChange((isActive) => tellAll((recording) => recording.changeForeground(isActive))),
    watchNetworkStatus(({ isConnected }) => tellAll((recording) => recording.setOnline(isConnected))),
    registerLiveActivityActionHandler('stop_recording', stopRecordings),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

/** The signed-in user's recording session and its controls. Time and level are stores of their own. */
export function useMeetingRecording() {
  const recording = recordingOf(useAuth().user?.id ?? '');
  return { ...useStore(recording.state), recording };
}
