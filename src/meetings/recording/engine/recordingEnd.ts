import { currentIosUiText } from '@/i18n/uiText';
import { pollNewMeeting } from '@/meetings/data/meetings';
import { showAlert } from '@/services/alerts';
import { recordingTexts, STILL_ON_DEVICE } from '../recordingTexts.copy';
import type { ChunkedMeetingRecorder } from './ChunkedMeetingRecorder';
import { STOP_DEADLINE_MS, type StopResult } from './ChunkQueue';
import type { SessionStore } from './sessionStore';

/** How the recorder has stopped. "late": not within half a minute. */
export type StopOutcome = StopResult | 'late' | 'failed';

export async function waitForStop(stop: Promise<StopResult>): Promise<StopOutcome> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const deadline = new Promise<'late'>((resolve) => {
    timer = setTimeout(() => resolve('late'), STOP_DEADLINE_MS);
  });
  try {
    return await Promise.race([stop, deadline]);
  } catch (error) {
    console.warn('[MeetingRecording] Chunked stop failed:', error);
    return 'failed';
  } finally {
    clearTimeout(timer);
  }
}

/** An existing meeting is shown as processing, as it may contain some audio. */
export function showFailedStop(store: SessionStore, meetingId: string | null) {
  const shown = { title: store.session().title, uiVisible: true };
  store.setSession(meetingId ? { ...shown, status: 'processing', meetingId } : { ...shown, status: 'error' });
}

/** If some audio is missing, it is sent later. */
export function showMeeting(
  store: SessionStore,
  recorder: ChunkedMeetingRecorder,
  meetingId: string,
  outcome: StopResult | 'late',
) {
  if (outcome === 'late') noteUnsentPart(store, meetingId, recorder.hasUnsentAudio());
  else if (outcome.isIncomplete) noteUnsentPart(store, meetingId, outcome.hasUnsentAudio);
  store.clearSession();
  void pollNewMeeting(meetingId);
  store.openMeeting(meetingId);
}

/** Without unsent audio, only the last title or the notice that the recording is over is missing. */
function noteUnsentPart(store: SessionStore, meetingId: string, hasUnsentAudio: boolean) {
  store.addUnsent(meetingId, { hasUnsentAudio });
  // Another user's sign-in may have ended the recording. Then its owner can't read the alert.
  if (hasUnsentAudio && store.state.snapshot().isSignedIn) alertUnsentPart();
}

/** The meeting's page says so too, but may not load on a bad connection. */
const alertUnsentPart = () =>
  showAlert(
    currentIosUiText(recordingTexts, 'Recording kept on this device'),
    currentIosUiText(recordingTexts, STILL_ON_DEVICE),
    undefined,
    { isUnexpected: true },
  );
