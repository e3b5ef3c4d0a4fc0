import { router } from 'expo-router';
import { createStore } from '@/services/createStore';
import { tryLock } from '@/services/device/storage/exclusive';
import { createTaskQueue } from '@/services/taskQueue';
import type { ParkedRecording } from '../data/parkedRecordings';
import {
  draftKey,
  hasDraft,
  restoreRecordingSession,
  saveMeetingRecordingDraft,
} from '../data/recordingDraft';
import {
  createEmptySession,
  isLive,
  type LiveSession,
  type RecordingSession,
} from '../data/recordingSession';

/** One user's current recording or upload, and earlier ones that the service lacks in part. */
export type RecordingState = {
  session: RecordingSession;
  /** Whether the session from before the last restart has been read. */
  hydrated: boolean;
  /** Meetings whose recording has ended, but wasn't sent completely. The rest is sent automatically. */
  unsent: string[];
  /**
   * Meetings in `unsent` whose audio has arrived. Only the last title or the notice that the recording is over is
   * missing.
   */
  soundSent: string[];
  /** Audio that the service refuses. The user decides what to do with it. */
  parked: ParkedRecording[];
  /** Whether the owner of these recordings is signed in. A recording continues without them. */
  isSignedIn: boolean;
};

export type SessionStore = ReturnType<typeof createSessionStore>;

/**
 * Contains the state of one user's recordings. The session of a picked file is also stored on the device, as a draft.
 */
export function createSessionStore(userId: string) {
  const state = createStore<RecordingState>({
    session: createEmptySession(),
    hydrated: false,
    unsent: [],
    soundSent: [],
    parked: [],
    isSignedIn: false,
  });
  const enqueue = createTaskQueue();
  let unlockDraft: (() => void) | null = null;

  const session = () => state.snapshot().session;

  const changeState = (change: Partial<RecordingState>) =>
    state.set((current) => (differs(current, change) ? { ...current, ...change } : current));

  /**
   * Runs the task, unless another tab has locked the draft, which all tabs share. A tab keeps the lock as long as its
   * session has a draft.
   */
  const withDraft = <Result>(task: () => Promise<Result>) =>
    enqueue(async () => {
      unlockDraft ??= await tryLock(draftKey(userId));
      const result = unlockDraft && (await task());
      if (!hasDraft(session())) {
        unlockDraft?.();
        unlockDraft = null;
      }
      return result;
    });

  function setSession(next: RecordingSession) {
    const affectsDraft = hasDraft(session()) || hasDraft(next);
    changeState({ session: next });
    if (affectsDraft) void withDraft(() => saveMeetingRecordingDraft(userId, next));
  }

  /** Does nothing if the session is no longer of this kind. */
  function changeSession<Kind extends RecordingSession>(
    isOfKind: (session: RecordingSession) => session is Kind,
    values: Partial<Kind>,
  ) {
    const current = session();
    if (isOfKind(current) && differs(current, values)) setSession({ ...current, ...values });
  }

  function listsWithout(meetingId: string) {
    const { unsent, soundSent } = state.snapshot();
    const isOther = (id: string) => id !== meetingId;
    return { unsent: unsent.filter(isOther), soundSent: soundSent.filter(isOther) };
  }

  return {
    userId,
    state,
    session,
    changeState,
    setSession,
    changeSession,
    clearSession: () => setSession(createEmptySession()),

    changeMicrophone(values: Partial<LiveSession['microphone']>) {
      const current = session();
      if (isLive(current) && differs(current.microphone, values))
        setSession({ ...current, microphone: { ...current.microphone, ...values } });
    },

    addUnsent(meetingId: string, { hasUnsentAudio }: { hasUnsentAudio: boolean }) {
      const { unsent, soundSent } = listsWithout(meetingId);
      changeState({
        unsent: [...unsent, meetingId],
        soundSent: hasUnsentAudio ? soundSent : [...soundSent, meetingId],
      });
    },
    removeUnsent: (meetingId: string) => changeState(listsWithout(meetingId)),

    restore: () =>
      withDraft(async () => {
        const restored = await restoreRecordingSession(userId);
        if (restored && session().status === 'idle') changeState({ session: restored });
      }).finally(() => changeState({ hydrated: true })),

    openMeeting(id: string) {
      if (state.snapshot().isSignedIn) router.push({ pathname: '/meeting/[id]', params: { id } });
    },
  };
}

const differs = <Values extends object>(current: Values, change: Partial<Values>) =>
  Object.entries(change).some(([name, value]) => current[name as keyof Values] !== value);
