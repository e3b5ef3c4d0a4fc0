import { router } from 'expo-router';
import { createStore } from '@/services/createStore';
import { takeExclusively } from '@/services/device/storage/exclusive';
import { createTaskQueue } from '@/services/taskQueue';
import { draftKey, restoreRecordingSession, saveMeetingRecordingDraft } from '../data/recordingDraft';
import { createEmptySession, type RecordingSession } from '../data/recordingSession';

export type RecordingState = {
  session: RecordingSession;
  /** What the last run left behind has been read. */
  hydrated: boolean;
  /** Nothing has come from the microphone for some seconds. */
  noInput: boolean;
  /** A whole segment was silent. */
  noAudioCaptured: boolean;
  /** Nothing has been recorded since then, though the microphone should be open. */
  soundLostAt: number | null;
  /** Audio of earlier recordings waits on the device. */
  isAudioKept: boolean;
  /** The user whose session it is. A recording goes on while they aren't. */
  isSignedIn: boolean;
};

const TICK_SAVE_MS = 5000;

export type SessionStore = ReturnType<typeof createSessionStore>;

/** One user's recording session, with its draft on the device. */
export function createSessionStore(userId: string) {
  const state = createStore<RecordingState>({
    session: createEmptySession(),
    hydrated: false,
    noInput: false,
    noAudioCaptured: false,
    soundLostAt: null,
    isAudioKept: false,
    isSignedIn: false,
  });
  let savedAt = 0;
  const enqueue = createTaskQueue();
  let letDraftGo: (() => void) | null = null;

  const session = () => state.snapshot().session;

  const set = (change: Partial<RecordingState>) =>
    state.set((now) => (differs(now, change) ? { ...now, ...change } : now));

  /** Changes the session on screen, but not its draft. */
  function show(change: Partial<RecordingSession>) {
    if (differs(session(), change)) set({ session: { ...session(), ...change } });
  }

  /** The app's tabs share the draft: it belongs to the first that has a session, for as long as that lasts. */
  const withDraft = <Result>(task: () => Promise<Result>) =>
    enqueue(async () => {
      letDraftGo ??= await takeExclusively(draftKey(userId));
      const result = letDraftGo && (await task());
      if (session().status === 'idle') {
        letDraftGo?.();
        letDraftGo = null;
      }
      return result;
    });

  function saveDraft(draft: RecordingSession) {
    savedAt = Date.now();
    void withDraft(() => saveMeetingRecordingDraft(userId, draft));
  }

  function change(values: Partial<RecordingSession>) {
    show(values);
    saveDraft(session());
  }

  return {
    userId,
    state,
    session,
    set,
    show,
    change,
    clear: () => change(createEmptySession()),

    /** Takes up what the last run left behind, once. */
    restore: () =>
      withDraft(async () => {
        const restored = await restoreRecordingSession(userId);
        if (restored && session().status === 'idle') show(restored);
      }).finally(() => set({ hydrated: true })),

    /** Keeps the draft's time fresh, without waking the screens. */
    noteTime(elapsedSeconds: number) {
      if (Date.now() - savedAt >= TICK_SAVE_MS) saveDraft({ ...session(), elapsedSeconds });
    },

    openMeeting(id: string) {
      if (state.snapshot().isSignedIn) router.push({ pathname: '/meeting/[id]', params: { id } });
    },
  };
}

const differs = <Values extends object>(now: Values, change: Partial<Values>) =>
  Object.entries(change).some(([name, value]) => now[name as keyof Values] !== value);
