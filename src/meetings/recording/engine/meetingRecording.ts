import { shownLocale } from '@/i18n/shownLocale';
import { isDevelopmentHost } from '@/services/device/system/developmentHost';
import { isInForeground } from '@/services/device/system/foreground';
import { freshTitle, isFileSession, isLive } from '../data/recordingSession';
import { createFileUpload } from './fileUpload';
import { createLiveRecording } from './liveRecording';
import { createLiveSignals } from './liveSignals';
import { createLockScreen } from './lockScreen';
import { createParkedNotice } from './parkedNotice';
import { watchProcessing } from './processingWatch';
import { createSessionStore } from './sessionStore';
import { createUnsentAudio } from './unsentAudio';

export type MeetingRecording = ReturnType<typeof createMeetingRecording>;

/**
 * Controls one user's recordings. `live` records with the microphone, and `fileUpload` sends a picked audio file. Audio
 * is "parked" if the service has refused it for good.
 */
export function createMeetingRecording(userId: string) {
  const store = createSessionStore(userId);
  const { state, session } = store;
  const lockScreen = createLockScreen(session);
  const signals = createLiveSignals(store, lockScreen.showLevel);
  const unsentAudio = createUnsentAudio(store);
  const parkedNotice = createParkedNotice(store);
  const live = createLiveRecording(store, signals, () => void sendUnsentAudio());
  let openSheetCount = 0;
  const isSheetOpen = () => openSheetCount > 0;
  const fileUpload = createFileUpload(store, isSheetOpen);

  let isOnline = true;
  let watchedMeeting: { meetingId: string; stop: () => void } | null = null;

  /** Whether an interrupted file upload can start again. */
  const mayResumeUpload = () => {
    const current = session();
    return (
      state.snapshot().isSignedIn &&
      isOnline &&
      isInForeground() &&
      isFileSession(current) &&
      current.pendingUpload
    );
  };

  /** Runs after a change of `state`, the language or the connection. */
  function updateBackgroundWork() {
    const current = session();
    lockScreen.update();

    const meetingId =
      current.status === 'processing' && state.snapshot().isSignedIn ? current.meetingId : null;
    if (meetingId !== (watchedMeeting?.meetingId ?? null)) {
      watchedMeeting?.stop();
      watchedMeeting =
        meetingId === null
          ? null
          : { meetingId, stop: watchProcessing(meetingId, { store, lockScreen, isSheetOpen }) };
    }

    if (current.status === 'review' && !current.uiVisible && mayResumeUpload())
      void fileUpload.sendInBackground();
  }
  state.subscribe(updateBackgroundWork);
  shownLocale.subscribe(updateBackgroundWork);

  async function sendUnsentAudio() {
    live.retryNow();
    await unsentAudio.send();
    if (state.snapshot().isSignedIn) await parkedNotice.askAboutNew();
  }

  const showUi = (uiVisible: boolean) => store.setSession({ ...session(), uiVisible });
  const restoreUi = () => session().status !== 'idle' && showUi(true);

  /** Despite its name, this only leaves the error state, so that a failed start is reported only once. */
  function retryAfterError() {
    const { status, title } = session();
    if (status === 'error') store.setSession({ status: 'idle', title, uiVisible: false });
  }

  return {
    state,
    elapsed: signals.elapsed,
    level: signals.level,
    ...live,
    ...fileUpload,
    askAboutParked: parkedNotice.ask,
    retryAfterError,

    hideUi() {
      retryAfterError();
      if (!isLive(session())) showUi(false);
    },

    /** Call this when a sheet shows the session, and the returned function when it closes. */
    showInSheet() {
      openSheetCount++;
      restoreUi();
      return () => {
        openSheetCount--;
        retryAfterError();
      };
    },

    refreshDefaultTitle() {
      const { status, title } = session();
      if (status === 'idle') store.setSession({ status, title: freshTitle(title), uiVisible: false });
    },

    /** Call this after a sign-in, and with each new token. */
    async handleToken() {
      const wasSignedIn = state.snapshot().isSignedIn;
      store.changeState({ isSignedIn: true });
      if (!wasSignedIn && !state.snapshot().hydrated) await store.restore();
      await sendUnsentAudio();
    },

    /** A recording continues after a sign-out, because what is said now can't be repeated. */
    signOut: () => store.changeState({ isSignedIn: false }),

    setOnline(next: boolean) {
      if (next === isOnline) return;
      isOnline = next;
      updateBackgroundWork();
      if (isOnline) void sendUnsentAudio();
    },

    changeForeground(isActive: boolean) {
      const { status } = session();
      if (status === 'idle') return;
      const isFileWaiting = status === 'review' || status === 'upload_failed';
      if (isActive && isFileWaiting) showUi(true);
      signals.showTime();
      // Unlike `sendInBackground`, this shows the upload.
      if (isActive && isFileWaiting && mayResumeUpload()) void fileUpload.save();
      // Expo Go, used for development, can't record in the background.
      if (!isActive && isDevelopmentHost && status === 'recording') void live.stop();
    },
  };
}
