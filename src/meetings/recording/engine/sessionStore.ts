import { router } from 'expo-router';
import { createStore } from '@/services/createStore';
import { takeExclusively } from '@/services/device/storage/exclusive';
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

/** Everything that one user has recorded or picked and that the service doesn't have yet. */
export type RecordingState = {
  session: RecordingSession;
  /** Whether the session of the app's last run has been read. */
  hydrated: boolean;
  /** The ids of meetings whose recording has ended, but wasn't sent completely. The rest is sent automatically. */
  unsent: string[];
  /** Those of `unsent` whose sound has arrived: the service only has to be told that they are over. */
  soundSent: string[];
  /** Audio that the service refuses. The user has to decide about it. */
  parked: ParkedRecording[];
  /** Whether the user who owns the audio is signed in. Their recording continues without them. */
  isSignedIn: boolean;
};

export type SessionStore = ReturnType<typeof createSessionStore>;

/** Contains one user's audio, and stores the draft of a picked file on the device. */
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

  const set = (change: Partial<RecordingState>) =>
    state.set((now) => (differs(now, change) ? { ...now, ...change } : now));

  /** The app's tabs share one draft. It belongs to the first tab that has one, until that draft is done. */
  const withDraft = <Result>(task: () => Promise<Result>) =>
    enqueue(async () => {
      unlockDraft ??= await takeExclusively(draftKey(userId));
      const result = unlockDraft && (await task());
      if (!hasDraft(session())) {
        unlockDraft?.();
        unlockDraft = null;
      }
      return result;
    });

  function put(next: RecordingSession) {
    const affectsDraft = hasDraft(session()) || hasDraft(next);
    set({ session: next });
    if (affectsDraft) void withDraft(() => saveMeetingRecordingDraft(userId, next));
  }

  /** Changes the session, but only if it is still of this kind. */
  function change<Kind extends RecordingSession>(
    isOfKind: (session: RecordingSession) => session is Kind,
    values: Partial<Kind>,
  ) {
    const now = session();
    if (isOfKind(now) && differs(now, values)) put({ ...now, ...values });
  }

  function without(meetingId: string) {
    const { unsent, soundSent } = state.snapshot();
    const isOther = (id: string) => id !== meetingId;
    return { unsent: unsent.filter(isOther), soundSent: soundSent.filter(isOther) };
  }

  return {
    userId,
    state,
    session,
    set,
    put,
    change,
    clear: () => put(createEmptySession()),

    changeMicrophone(values: Partial<LiveSession['microphone']>) {
      const now = session();
      if (isLive(now) && differs(now.microphone, values))
        put({ ...now, microphone: { ...now.microphone, ...values } });
    },

    addUnsent(meetingId: string, hasSound: boolean) {
      const { unsent, soundSent } = without(meetingId);
      set({ unsent: [...unsent, meetingId], soundSent: hasSound ? soundSent : [...soundSent, meetingId] });
    },
    removeUnsent: (meetingId: string) => set(without(meetingId)),

    /** Restores the session of the app's last run. Called once. */
    restore: () =>
      withDraft(async () => {
        const restored = await restoreRecordingSession(userId);
        if (restored && session().status === 'idle') set({ session: restored });
      }).finally(() => set({ hydrated: true })),

    openMeeting(id: string) {
      if (state.snapshot().isSignedIn) router.push({ pathname: '/meeting/[id]', params: { id } });
    },
  };
}

const differs = <Values extends object>(now: Values, change: Partial<Values>) =>
  Object.entries(change).some(([name, value]) => now[name as keyof Values] !== value);
