import { haptics } from '@/services/device/system/haptics';
import { singleFlight } from '@/services/singleFlight';
import { endCallForRecording } from '@/voice/engine/endCallForRecording';
import { deleteStoredMeetingRecording } from '../data/recordingDraft';
import {
  createLiveSession,
  freshTitle,
  isFileSession,
  isLive,
  isPaused,
  isRecordingOrUploading,
  type LiveSession,
} from '../data/recordingSession';
import { askForMicrophone, claimAudioSession, releaseAudioSession, updateNotification } from './audioSession';
import { ChunkedMeetingRecorder } from './ChunkedMeetingRecorder';
import type { LiveSignals } from './liveSignals';
import { applySnapshot, leaveOutSleep } from './recorderReports';
import { showFailedStop, showMeeting, waitForStop } from './recordingEnd';
import type { SessionStore } from './sessionStore';

/**
 * Records with the microphone. Calls `sendUnsentAudio` after each recording, and after each start that has failed or
 * was stopped.
 */
export function createLiveRecording(store: SessionStore, signals: LiveSignals, sendUnsentAudio: () => void) {
  const { session } = store;
  /** After an `await`, a function only continues if this is still its recorder. */
  let currentRecorder: ChunkedMeetingRecorder | null = null;

  const change = (values: Partial<LiveSession>) => store.changeSession(isLive, values);

  function createRecorder() {
    const recorder: ChunkedMeetingRecorder = new ChunkedMeetingRecorder(store.userId, {
      onMetering: signals.addLevel,
      onState: (snapshot) => recorder === currentRecorder && applySnapshot(store, snapshot),
      onUserStop: () => void (recorder === currentRecorder && stop()),
      onSlept: (ms) => recorder === currentRecorder && leaveOutSleep(store, signals, ms),
    });
    return recorder;
  }

  const askOnce = singleFlight(askForMicrophone);

  /** Only one start at a time can ask for the permission. After that, a start that hangs can be stopped. */
  async function start() {
    if (isRecordingOrUploading(session())) return;
    const title = freshTitle(session().title);
    if (!(await askOnce(title)) || isRecordingOrUploading(session())) return;

    const recorder = createRecorder();
    currentRecorder = recorder;
    signals.reset();
    store.setSession(createLiveSession(title));
    const meetingId = await openMicrophone(recorder, title);
    // The start has failed or was stopped.
    if (recorder !== currentRecorder) {
      // Without a connection, the service still has to be told of the cancelled start.
      sendUnsentAudio();
      // A later recording still needs the microphone.
      return currentRecorder ? undefined : releaseAudioSession();
    }

    change({ status: 'recording', startedAt: Date.now(), meetingId });
    signals.begin({
      catchUp() {
        recorder.pollMetering();
        recorder.rotateIfDue();
      },
      noticeSleep: recorder.noticeSleep,
      onMaxDuration: stop,
    });
  }

  /** Returns the meeting's id, or null if the start has failed or was stopped. */
  async function openMicrophone(recorder: ChunkedMeetingRecorder, title: string) {
    try {
      await claimAudioSession();
      if (recorder === currentRecorder) return (await recorder.start({ title })).meetingId;
    } catch (error) {
      await recorder.cancel();
      if (recorder === currentRecorder) {
        console.warn('[MeetingRecording] Failed to start recording:', error);
        currentRecorder = null;
        store.setSession({ status: 'error', title: session().title, uiVisible: true });
      }
    }
    return null;
  }

  async function togglePause(toPaused: boolean) {
    const recorder = currentRecorder;
    if (!recorder || session().status !== 'recording' || isPaused(session()) === toPaused) return;
    // A call may have begun during the pause.
    if (!toPaused) endCallForRecording();
    const hasSucceeded = await (toPaused ? recorder.pause() : recorder.resume());
    const current = session();
    if (recorder !== currentRecorder || !isLive(current) || current.status !== 'recording') return;
    // If the microphone can't be opened again, the recording stays paused.
    if (!toPaused) store.changeMicrophone({ hasFailed: !hasSucceeded });
    if (!hasSucceeded) return;

    if (toPaused) {
      change({ pausedAt: Date.now() });
      signals.handlePause();
    } else {
      const pausedMs = Math.max(Date.now() - (current.pausedAt ?? Date.now()), 0);
      change({ pausedAt: null, pausedAccumMs: current.pausedAccumMs + pausedMs });
      signals.handleResume();
    }
    updateNotification(session());
    haptics.lightImpact();
  }

  async function stop() {
    const recorder = currentRecorder;
    const current = session();
    if (current.status === 'preparing') return cancelStart();
    if (!recorder || !isLive(current) || current.status !== 'recording') return;

    signals.end();
    change({ status: 'stopping', pausedAt: current.pausedAt ?? Date.now() });
    signals.showTime();
    const sending = recorder.stop();
    const outcome = await waitForStop(sending);
    if (recorder !== currentRecorder) return;

    currentRecorder = null;
    await releaseAudioSession();
    const { meetingId } = current;
    if (!meetingId || outcome === 'failed') return showFailedStop(store, meetingId);
    showMeeting(store, recorder, meetingId, outcome);
    void sending.then(sendUnsentAudio, sendUnsentAudio);
  }

  /** The next start keeps the title. */
  async function cancelStart() {
    const { title } = session();
    await discard();
    store.setSession({ status: 'idle', title, uiVisible: false });
  }

  async function discard() {
    const [recorder, current] = [currentRecorder, session()];
    currentRecorder = null;
    signals.end();
    await recorder?.cancel();
    await Promise.all([
      deleteStoredMeetingRecording(isFileSession(current) ? current.audioUri : null),
      releaseAudioSession(),
    ]);
    signals.reset();
    store.clearSession();
    sendUnsentAudio();
  }

  const toggle = singleFlight(togglePause);
  return {
    start,
    stop,
    discard,
    pause: () => toggle(true),
    resume: () => toggle(false),

    retryNow: () => currentRecorder?.retryNow(),

    updateTitle(title: string) {
      store.setSession({ ...session(), title });
      currentRecorder?.rename(title);
    },
  };
}
