import { haptics } from '@/services/device/system/haptics';
import { singleFlight } from '@/services/singleFlight';
import { deleteStoredMeetingRecording } from '../data/recordingDraft';
import {
  createLiveSession,
  freshTitle,
  isFile,
  isLive,
  isOccupied,
  isPaused,
  type LiveSession,
} from '../data/recordingSession';
import { askForMicrophone, claimAudioSession, releaseAudioSession, updateService } from './audioSession';
import { ChunkedMeetingRecorder } from './ChunkedMeetingRecorder';
import type { LiveSignals } from './liveSignals';
import { applySnapshot, leaveOutSleep } from './recorderNews';
import { outcomeOf, showFailedStop, showMeeting } from './recordingEnd';
import type { SessionStore } from './sessionStore';

/**
 * Records a meeting with the microphone. `onEnd` is called when a recording has ended, as some of it may still have to
 * be sent.
 */
export function createLiveRecording(store: SessionStore, signals: LiveSignals, onEnd: () => void) {
  const { session } = store;
  /** Each start has its own recorder. After an `await`, a function only continues if its recorder is still this one. */
  let recorder: ChunkedMeetingRecorder | null = null;

  const change = (values: Partial<LiveSession>) => store.change(isLive, values);

  function createRecorder() {
    const own: ChunkedMeetingRecorder = new ChunkedMeetingRecorder(store.userId, {
      onMetering: signals.addLevel,
      onState: (snapshot) => own === recorder && applySnapshot(store, snapshot),
      onUserStop: () => void (own === recorder && stop()),
      onSlept: (ms) => own === recorder && leaveOutSleep(store, signals, ms),
    });
    return own;
  }

  const askOnce = singleFlight(askForMicrophone);

  /**
   * Only the permission prompt is limited to one at a time. So a start that hangs on a bad connection can be stopped,
   * and the next one can begin.
   */
  async function start() {
    if (isOccupied(session())) return;
    const title = freshTitle(session().title);
    if (!(await askOnce(title)) || isOccupied(session())) return;

    const own = createRecorder();
    recorder = own;
    signals.reset();
    store.put(createLiveSession(title));
    const meetingId = await openMicrophone(own, title);
    // The start has failed or was stopped. By now, another recording may be using the microphone.
    if (own !== recorder) {
      // Without a connection, the service hasn't learned yet that this start was cancelled.
      onEnd();
      return recorder ? undefined : releaseAudioSession();
    }

    change({ status: 'recording', startedAt: Date.now(), meetingId });
    signals.begin({
      catchUp() {
        own.pollMetering();
        own.rotateIfDue();
      },
      noticeSleep: own.noticeSleep,
      onCap: stop,
    });
  }

  /** Returns the meeting's id, or null if the start has failed or was stopped. */
  async function openMicrophone(own: ChunkedMeetingRecorder, title: string) {
    try {
      await claimAudioSession();
      if (own === recorder) return (await own.start({ title })).meetingId;
    } catch (error) {
      await own.cancel();
      if (own === recorder) {
        console.warn('[MeetingRecording] Failed to start recording:', error);
        recorder = null;
        store.put({ status: 'error', title: session().title, uiVisible: true });
      }
    }
    return null;
  }

  async function togglePause(toPaused: boolean) {
    const own = recorder;
    if (!own || session().status !== 'recording' || isPaused(session()) === toPaused) return;
    const hasWorked = await (toPaused ? own.pause() : own.resume());
    const now = session();
    if (own !== recorder || !isLive(now) || now.status !== 'recording') return;
    // If the microphone can't be opened again, the recording stays paused. Everything recorded so far is safe.
    if (!toPaused) store.changeMicrophone({ hasFailed: !hasWorked });
    if (!hasWorked) return;

    if (toPaused) {
      change({ pausedAt: Date.now() });
      signals.paused();
    } else {
      const pausedMs = Math.max(Date.now() - (now.pausedAt ?? Date.now()), 0);
      change({ pausedAt: null, pausedAccumMs: now.pausedAccumMs + pausedMs });
      signals.resumed();
    }
    updateService(session());
    haptics.lightImpact();
  }

  async function stop() {
    const own = recorder;
    const now = session();
    if (now.status === 'preparing') return cancelStart();
    if (!own || !isLive(now) || now.status !== 'recording') return;

    signals.end();
    change({ status: 'stopping', pausedAt: now.pausedAt ?? Date.now() });
    signals.showTime();
    const sending = own.stop();
    const outcome = await outcomeOf(sending);
    if (own !== recorder) return;

    recorder = null;
    await releaseAudioSession();
    const { meetingId } = now;
    if (!meetingId || outcome === 'failed') return showFailedStop(store, meetingId);
    showMeeting(store, own, meetingId, outcome);
    void sending.then(onEnd, onEnd);
  }

  /** Cancels a start before anything was recorded. The next start keeps the title. */
  async function cancelStart() {
    const { title } = session();
    await discard();
    store.put({ status: 'idle', title, uiVisible: false });
  }

  async function discard() {
    const [own, now] = [recorder, session()];
    recorder = null;
    signals.end();
    await own?.cancel();
    await Promise.all([
      deleteStoredMeetingRecording(isFile(now) ? now.audioUri : null),
      releaseAudioSession(),
    ]);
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

    retryNow: () => recorder?.retryNow(),

    updateTitle(title: string) {
      store.put({ ...session(), title });
      recorder?.rename(title);
    },
  };
}
