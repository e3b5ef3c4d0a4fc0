import { currentCopy } from '@/i18n/copy';
import { currentIosUiText } from '@/i18n/uiText';
import { invalidateMeetings } from '@/meetings/data/meetings';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { showAlert } from '@/services/alerts';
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
import { recordingTexts } from '../recordingTexts.copy';
import { askForMicrophone, claimAudioSession, releaseAudioSession, updateService } from './audioSession';
import { ChunkedMeetingRecorder } from './ChunkedMeetingRecorder';
import { STOP_DEADLINE_MS, type StopResult } from './ChunkQueue';
import type { LiveSignals } from './liveSignals';
import type { RecorderSnapshot } from './recorderSnapshot';
import type { SessionStore } from './sessionStore';

/** Null when it takes longer than anybody should wait for it. */
const inTime = (stop: Promise<StopResult>) =>
  new Promise<StopResult | null>((resolve, reject) => {
    const timer = setTimeout(() => resolve(null), STOP_DEADLINE_MS);
    stop.then(resolve, reject).finally(() => clearTimeout(timer));
  });

/** The meeting's own page may not load either. */
const tellOfKeptPart = () =>
  showAlert(
    currentIosUiText(recordingTexts, 'Recording kept on this device'),
    currentCopy(getMeetingDetailCopy).text('detail.stillOnDevice'),
    undefined,
    { isUnasked: true },
  );

/** Recording with the microphone: start, pause, resume, stop and discard. At its end something may be left to send. */
export function createLiveRecording(store: SessionStore, signals: LiveSignals, onEnd: () => void) {
  const { session } = store;
  /** Whatever waited goes on only if its recorder is still this one. */
  let recorder: ChunkedMeetingRecorder | null = null;

  const change = (values: Partial<LiveSession>) => store.change(isLive, values);

  function takeSnapshot(snapshot: RecorderSnapshot) {
    const { chunksPending, chunksUploaded, errorMessage, delay, ...heard } = snapshot;
    const { noAudioCaptured, soundLostAt } = heard;
    const now = session();
    if (!isLive(now)) return;
    if (errorMessage && !now.delay) console.warn('[MeetingRecording] Chunk upload warning:', errorMessage);
    store.changeMicrophone({ noAudioCaptured, soundLostAt });
    change({
      delay: delay ?? (errorMessage ? 'failing' : null),
      isSending: now.isSending || chunksPending + chunksUploaded > 0,
    });
    if (soundLostAt !== now.microphone.soundLostAt) updateService(session());
  }

  /** The clock leaves it out, as it does a pause. */
  function leaveOutSleep(ms: number) {
    const now = session();
    if (!isLive(now)) return;
    const to = Date.now();
    store.changeMicrophone({ slept: { from: to - ms, to } });
    change({ pausedAccumMs: now.pausedAccumMs + ms });
    signals.resumed();
    updateService(session());
  }

  const askOnce = singleFlight(askForMicrophone);

  /** Only the question is asked once: a start that hangs on a bad line can be stopped, and another one begun. */
  async function start() {
    if (isOccupied(session())) return;
    const title = freshTitle(session().title);
    if (!(await askOnce(title)) || isOccupied(session())) return;

    const own: ChunkedMeetingRecorder = new ChunkedMeetingRecorder(store.userId, {
      onMetering: signals.hear,
      onState: (snapshot) => own === recorder && takeSnapshot(snapshot),
      onUserStop: () => void (own === recorder && stop()),
      onSlept: (ms) => own === recorder && leaveOutSleep(ms),
    });
    recorder = own;
    signals.reset();
    store.put(createLiveSession(title));

    let meetingId: string | null = null;
    try {
      await claimAudioSession();
      if (own === recorder) ({ meetingId } = await own.start({ title }));
    } catch (error) {
      await own.cancel();
      if (own === recorder) {
        console.warn('[MeetingRecording] Failed to start recording:', error);
        recorder = null;
        store.put({ status: 'error', title: session().title, uiVisible: true });
      }
    }
    // It failed, or was stopped meanwhile. Another one may need the microphone by now.
    if (own !== recorder) {
      // Of a start without a line the service has yet to hear that it has ended.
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

  async function togglePause(toPaused: boolean) {
    const own = recorder;
    if (!own || session().status !== 'recording' || isPaused(session()) === toPaused) return;
    const hasWorked = await (toPaused ? own.pause() : own.resume());
    const now = session();
    if (own !== recorder || !isLive(now) || now.status !== 'recording') return;
    // Everything recorded so far is safe.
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
    if (now.status === 'preparing') return giveUp();
    if (!own || !isLive(now) || now.status !== 'recording') return;

    signals.end();
    change({ status: 'stopping', pausedAt: now.pausedAt ?? Date.now() });
    signals.showTime();
    const sending = own.stop();
    const result = await inTime(sending).catch((error) => {
      console.warn('[MeetingRecording] Chunked stop failed:', error);
    });
    if (own !== recorder) return;

    recorder = null;
    await releaseAudioSession();
    const { title } = session();
    const { meetingId } = now;
    if (!meetingId || result === undefined) {
      const shown = { title, uiVisible: true };
      return store.put(
        meetingId ? { ...shown, status: 'processing', meetingId } : { ...shown, status: 'error' },
      );
    }
    // Whether or not the service has heard of the end: what it lacks is kept, and sent later.
    if (!result || result.isLeft) {
      const hasSound = result?.hasSound ?? own.hasSound();
      store.keep(meetingId, hasSound);
      // Another user's sign-in may have ended it.
      if (hasSound && store.state.snapshot().isSignedIn) tellOfKeptPart();
    }
    store.clear();
    void invalidateMeetings();
    store.openMeeting(meetingId);
    void sending.then(onEnd, onEnd);
  }

  /** Before anything was recorded. The title stands there again for the next start. */
  async function giveUp() {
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
