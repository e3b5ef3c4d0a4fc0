import { invalidateMeetings } from '@/meetings/data/meetings';
import { haptics } from '@/services/device/system/haptics';
import { singleFlight } from '@/services/singleFlight';
import { deleteStoredMeetingRecording } from '../data/recordingDraft';
import {
  createEmptySession,
  createSessionId,
  elapsedSeconds,
  freshTitle,
  isCapturing,
  isOccupied,
  MEETING_RECORDING_ERROR_CODES,
} from '../data/recordingSession';
import { askForMicrophone, claimAudioSession, releaseAudioSession, updateService } from './audioSession';
import { ChunkedMeetingRecorder } from './ChunkedMeetingRecorder';
import type { LiveSignals } from './liveSignals';
import type { RecorderSnapshot } from './recorderSnapshot';
import type { SessionStore } from './sessionStore';

const RESUME_FAILED =
  "Couldn't restart the microphone. Everything recorded so far is safe — try Resume again, or stop and save.";
const FAILURE = { errorMessage: MEETING_RECORDING_ERROR_CODES.generic, statusMessage: null, uiVisible: true };

/** Recording with the microphone: start, pause, resume, stop and discard. At its end something may be left to send. */
export function createLiveRecording(store: SessionStore, signals: LiveSignals, onEnd: () => void) {
  const { session } = store;
  /** Whatever waited goes on only if its recorder is still this one. */
  let recorder: ChunkedMeetingRecorder | null = null;

  function takeSnapshot({
    meetingId,
    chunksPending,
    chunksUploaded,
    errorMessage,
    authExpired,
    noAudioCaptured,
    soundLostAt,
  }: RecorderSnapshot) {
    const hasChanged = soundLostAt !== store.state.snapshot().soundLostAt;
    store.set({ noAudioCaptured, soundLostAt });
    if (!isCapturing(session().status)) return;
    if (hasChanged) updateService(session(), { isSoundLost: soundLostAt !== null });
    if (errorMessage && !session().errorMessage)
      console.warn('[MeetingRecording] Chunk upload warning:', errorMessage);
    store.show({
      authExpired,
      errorMessage: errorMessage && MEETING_RECORDING_ERROR_CODES.generic,
      ...(meetingId && { createdMeetingId: meetingId }),
      ...(chunksPending + chunksUploaded > 0 && { statusMessage: 'full.uploading' }),
    });
  }

  const askOnce = singleFlight(askForMicrophone);

  /** Only the question is asked once: a start that hangs on a bad line can be stopped, and another one begun. */
  async function start() {
    if (isOccupied(session().status)) return;
    const title = freshTitle(session().title);
    if (!(await askOnce(title)) || isOccupied(session().status)) return;

    const own: ChunkedMeetingRecorder = new ChunkedMeetingRecorder(store.userId, {
      onMetering: signals.hear,
      onState: (snapshot) => own === recorder && takeSnapshot(snapshot),
      onUserStop: () => void (own === recorder && stop()),
    });
    recorder = own;
    signals.reset();
    const beginning = { sessionId: createSessionId(), title, startedAt: Date.now(), uiVisible: true };
    store.change({
      ...createEmptySession(),
      ...beginning,
      status: 'preparing',
      statusMessage: 'a11y.record',
    });

    try {
      await claimAudioSession();
      if (own === recorder) await own.start({ title });
    } catch (error) {
      await own.cancel();
      if (own === recorder) {
        console.warn('[MeetingRecording] Failed to start recording:', error);
        recorder = null;
        store.change({ ...FAILURE, status: 'error', createdMeetingId: null });
      }
    }
    // It failed, or was stopped meanwhile. Another one may need the microphone by now.
    if (own !== recorder) return recorder ? undefined : releaseAudioSession();

    store.change({ status: 'recording', startedAt: Date.now(), statusMessage: null, uiVisible: true });
    signals.begin({
      catchUp() {
        own.rotateIfDue();
        own.pollMetering();
      },
      onCap: stop,
    });
  }

  async function togglePause(toPaused: boolean) {
    const own = recorder;
    if (!own || session().status !== 'recording' || session().paused === toPaused) return;
    const hasWorked = await (toPaused ? own.pause() : own.resume());
    if (own !== recorder || session().status !== 'recording') return;
    if (!hasWorked) return toPaused ? undefined : store.change({ errorMessage: RESUME_FAILED });

    const now = Date.now();
    const shown = { paused: toPaused, statusMessage: null, uiVisible: true };
    if (toPaused) {
      store.change({ ...shown, pausedAt: now, elapsedSeconds: elapsedSeconds(session()) });
      signals.paused();
    } else {
      const pausedAccumMs = session().pausedAccumMs + Math.max(now - (session().pausedAt ?? now), 0);
      store.change({ ...shown, pausedAt: null, pausedAccumMs, errorMessage: null });
      signals.resumed();
    }
    updateService(session());
    haptics.lightImpact();
  }

  async function stop() {
    const own = recorder;
    if (session().status === 'preparing') return giveUp();
    if (!own || session().status !== 'recording') return;

    signals.end();
    const { title } = session();
    store.change({
      status: 'stopping',
      elapsedSeconds: elapsedSeconds(session()),
      statusMessage: 'full.uploading',
      uiVisible: true,
    });
    const result = await own.stop({ title: title.trim() || undefined }).catch((error) => {
      console.warn('[MeetingRecording] Chunked stop failed:', error);
    });
    if (own !== recorder) return;

    recorder = null;
    await releaseAudioSession();
    if (!result)
      return store.change({ ...FAILURE, status: session().createdMeetingId ? 'processing' : 'error' });
    // Whether or not the service has heard of the end: what it lacks is kept, and sent later.
    if (result.isLeft) store.set({ isAudioKept: true });
    store.clear();
    void invalidateMeetings();
    store.openMeeting(result.meetingId);
    onEnd();
  }

  /** Before anything was recorded. The title stands there again for the next start. */
  async function giveUp() {
    const { title } = session();
    await discard();
    store.show({ title });
  }

  async function discard() {
    const [own, { audioUri }] = [recorder, session()];
    recorder = null;
    signals.end();
    await own?.cancel();
    await Promise.all([deleteStoredMeetingRecording(audioUri), releaseAudioSession()]);
    signals.reset();
    store.clear();
    onEnd();
  }

  const toggle = singleFlight(togglePause);
  return {
    start,
    stop,
    discard,
    pause: () => toggle(true),
    resume: () => toggle(false),
  };
}
