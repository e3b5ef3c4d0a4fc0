import { shownLocale } from '@/i18n/shownLocale';
import { isDevelopmentHost } from '@/services/device/system/developmentHost';
import { isInForeground } from '@/services/device/system/foreground';
import { createTaskQueue } from '@/services/taskQueue';
import { canHideUi, elapsedSeconds, freshTitle, isCapturing } from '../data/recordingSession';
import { createFileUpload } from './fileUpload';
import { createLiveRecording } from './liveRecording';
import { createLiveSignals } from './liveSignals';
import { createLockScreen } from './lockScreen';
import { announceParkedRecordings } from './parkedNotice';
import { watchProcessing } from './processingWatch';
import { recoverRecordings } from './recovery';
import { createSessionStore } from './sessionStore';

const TRY_AGAIN_MS = 60_000;

export type MeetingRecording = ReturnType<typeof createMeetingRecording>;

/** One user's recording session: what the screens can do with it, and what it does by itself. */
export function createMeetingRecording(userId: string) {
  const store = createSessionStore(userId);
  const { state, session } = store;
  const lockScreen = createLockScreen(session, () => state.snapshot().soundLostAt !== null);
  const signals = createLiveSignals(store, lockScreen.showLevel);
  const live = createLiveRecording(store, signals, () => void sendKeptAudio());
  const files = createFileUpload(store);

  let isOnline = true;
  let watch: { meetingId: string; stop: () => void } | null = null;
  const enqueueRecovery = createTaskQueue();
  let nextTry: ReturnType<typeof setTimeout> | undefined;

  const mayUpload = () =>
    state.snapshot().isSignedIn && isOnline && isInForeground() && session().pendingUpload;

  /** After every change of the session or of what surrounds it. */
  function carryOn() {
    const { status, uiVisible, createdMeetingId } = session();
    lockScreen.follow();

    const meetingId = status === 'processing' && state.snapshot().isSignedIn ? createdMeetingId : null;
    if (meetingId !== (watch?.meetingId ?? null)) {
      watch?.stop();
      watch = meetingId === null ? null : { meetingId, stop: watchProcessing(meetingId, store, lockScreen) };
    }

    if (status === 'review' && !uiVisible && mayUpload()) void files.save();
  }
  state.subscribe(carryOn);
  shownLocale.subscribe(carryOn);

  /** Whatever the service lacks gets another try, unless that would compete with a recording. */
  function sendKeptAudio(): Promise<void> {
    clearTimeout(nextTry);
    return enqueueRecovery(async () => {
      if (!state.snapshot().isSignedIn || isCapturing(session().status)) return;
      const isAudioKept = await recoverRecordings(userId, () => store.set({ isAudioKept: true }));
      store.set({ isAudioKept });
      if (isAudioKept) nextTry = setTimeout(sendKeptAudio, TRY_AGAIN_MS);
      await announceParkedRecordings(userId);
    });
  }

  return {
    state,
    elapsed: signals.elapsed,
    level: signals.level,
    ...live,
    ...files,
    updateTitle: (title: string) => store.change({ title }),
    hideUi: () => store.change({ uiVisible: !canHideUi(session().status) }),
    restoreUi: () => store.change({ uiVisible: session().status !== 'idle' }),
    refreshDefaultTitle() {
      if (session().status === 'idle') store.show({ title: freshTitle(session().title) });
    },

    /** At the user's sign-in, and with each new token of theirs. */
    async takeToken() {
      const wasSignedIn = state.snapshot().isSignedIn;
      store.set({ isSignedIn: true });
      if (!wasSignedIn && !state.snapshot().hydrated) await store.restore();
      await sendKeptAudio();
    },

    /** A recording goes on: its user may be back in a moment, and what was said can't be said again. */
    signOut: () => store.set({ isSignedIn: false }),

    setOnline(next: boolean) {
      if (next === isOnline) return;
      isOnline = next;
      carryOn();
      if (isOnline) void sendKeptAudio();
    },

    changeForeground(isActive: boolean) {
      const { status } = session();
      if (status === 'idle') return;
      const wantsAttention = isActive && ['recording', 'review', 'upload_failed', 'error'].includes(status);
      store.change({
        ...(wantsAttention && { uiVisible: true }),
        ...(status === 'recording' && { elapsedSeconds: elapsedSeconds(session()) }),
      });
      signals.showTime();
      if (isActive && (status === 'review' || status === 'upload_failed') && mayUpload()) void files.save();
      // The host app can't record in the background.
      if (!isActive && isDevelopmentHost && status === 'recording') void live.stop();
    },
  };
}
