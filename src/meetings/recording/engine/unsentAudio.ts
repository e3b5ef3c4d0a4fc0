// Recordings are uploaded in chunks. Each recording has a queue on the device, which lists its chunks by their state:
// `running` (being recorded) → `pending` (to be uploaded) → uploaded
// `pending` → `deferred` (can't be sent now) → `parked` (refused for good)
// This uploads what was left in a queue when the app was closed or offline, and completes the recording.

import { currentIosUiText } from '@/i18n/uiText';
import { invalidateMeeting } from '@/meetings/data/meetings';
import { fetchMeetingStatus } from '@/meetings/data/meetingsApi';
import { showAlert } from '@/services/alerts';
import { keptAddress } from '@/services/device/files/keptAddress';
import { deleteFile, getFileSize } from '@/services/device/files/localFiles';
import { recorder } from '@/services/device/media/recorder';
import { tryLock } from '@/services/device/storage/exclusive';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { getCurrentSession } from '@/services/session/session';
import { createTaskQueue } from '@/services/taskQueue';
import {
  type ChunkedQueueState,
  type ChunkQueueEntry,
  chunkPath,
  clearChunkedQueue,
  listChunkedQueues,
  loadChunkedQueue,
  SHARED_QUEUE_KEY,
  saveChunkedQueue,
} from '../data/chunkedQueue';
import { isLive } from '../data/recordingSession';
import { deleteMeetingOfUnansweredStart, hasUnansweredStart } from '../data/recordingUploads';
import { recordingTexts } from '../recordingTexts.copy';
import { ChunkQueue } from './ChunkQueue';
import type { SessionStore } from './sessionStore';

const FIRST_PAUSE_MS = 60_000;
const LONGEST_PAUSE_MS = 1_800_000;

/** Older versions stored one queue without its user. It belongs to the user who can see its meeting. */
async function adoptSharedQueue(userId: string) {
  const state = await loadChunkedQueue(SHARED_QUEUE_KEY);
  if (!state || !(await fetchMeetingStatus(state.meetingId).catch(() => null))) return;
  if ((await getCurrentSession())?.user.id !== userId) return;
  if (await saveChunkedQueue({ ...state, userId })) await clearChunkedQueue(SHARED_QUEUE_KEY);
}

/** Leaves out chunks without a file. If the app quit while it moved a file, the entry still has the old address. */
async function findFiles(chunkedSessionId: string, entries: ChunkQueueEntry[]) {
  const entriesWithFile = entries.map(async (entry) => {
    for (const audioUri of [entry.audioUri, keptAddress(chunkPath(chunkedSessionId, entry))]) {
      if (await getFileSize(audioUri)) return [{ ...entry, audioUri }];
    }
    return [];
  });
  return (await Promise.all(entriesWithFile)).flat();
}

/** Deletes files that were left when the app quit: of uploaded chunks, and those with a newer copy (`spent`). */
async function discardArrivedFiles({
  chunkedSessionId,
  nextChunkIndex,
  pending,
  deferred,
  parked,
  spent,
}: ChunkedQueueState) {
  const needed = new Set([...parked, ...[...pending, ...deferred].map(({ chunkIndex }) => chunkIndex)]);
  const paths = Array.from({ length: nextChunkIndex }, (_, chunkIndex) => chunkIndex)
    .filter((chunkIndex) => !needed.has(chunkIndex))
    .flatMap((chunkIndex) =>
      ['audio/m4a', 'audio/webm'].map((mimeType) => chunkPath(chunkedSessionId, { chunkIndex, mimeType })),
    );
  const files = [...paths.map(keptAddress), ...spent];
  await Promise.all(files.map((uri) => deleteFile(uri).catch(() => {})));
}

/** Recovers the chunks that were being recorded when the app quit. */
async function rescueLastChunks(queue: ChunkQueue, { running, title }: ChunkedQueueState) {
  let isEndMissing = false;
  for (const uri of running) {
    const rescued = await recorder.rescue(uri);
    isEndMissing ||= !rescued;
    if (rescued) queue.add({ ...rescued, writtenTo: uri });
    else queue.removeRunning(uri);
  }
  if (!isEndMissing) return;
  const message = currentIosUiText(
    recordingTexts,
    'The end of “{{p0}}” is missing: Marrowtide was closed while it was being recorded.',
    { p0: title },
  );
  showAlert(currentIosUiText(recordingTexts, 'The recording was cut off'), message, undefined, {
    isUnexpected: true,
  });
}

export async function flushPendingChunksAndFinalize(state: ChunkedQueueState) {
  await discardArrivedFiles(state);
  const pending = await findFiles(state.chunkedSessionId, state.pending);
  const deferred = await findFiles(state.chunkedSessionId, state.deferred);
  const lostCount = state.pending.length + state.deferred.length - pending.length - deferred.length;
  const queue = new ChunkQueue({ ...state, pending, deferred, lostChunks: state.lostChunks + lostCount });
  await rescueLastChunks(queue, state);
  return queue.finish();
}

export function createUnsentAudio(store: SessionStore) {
  const { userId, state } = store;
  const enqueue = createTaskQueue();
  let pauseMs = FIRST_PAUSE_MS;
  let nextTry: ReturnType<typeof setTimeout> | undefined;

  /** Uploads the rest of a recording. Returns its meeting's id, or undefined if this user has no such queue. */
  async function completeRecording(key: string) {
    // Checked first, so that another user's queue stays free for its owner.
    if ((await loadChunkedQueue(key))?.userId !== userId) return;
    const unlock = await tryLock(key);
    try {
      // Loaded again, because the recorder may have changed it.
      const queue = await loadChunkedQueue(key);
      if (!queue) return;
      const { meetingId, pending, deferred, running } = queue;
      // Without the lock, another tab is still recording, or this tab's recorder is still sending.
      if (!unlock) return meetingId;
      store.addUnsent(meetingId, { hasUnsentAudio: running.length + pending.length + deferred.length > 0 });
      const { isIncomplete, hasUnsentAudio } = await flushPendingChunksAndFinalize(queue);
      if (isIncomplete) store.addUnsent(meetingId, { hasUnsentAudio });
      else store.removeUnsent(meetingId);
      void invalidateMeeting(meetingId);
      void queryClient.invalidateQueries({ queryKey: queryKeys.meetings.transcript(meetingId) });
      return meetingId;
    } finally {
      unlock?.();
    }
  }

  async function completeRecordings() {
    if (!state.snapshot().isSignedIn || isLive(store.session())) return;
    const { unsent } = state.snapshot();
    const meetingsWithQueue = new Set<string>();
    try {
      await adoptSharedQueue(userId);
      for (const key of await listChunkedQueues()) {
        const meetingId = await completeRecording(key);
        if (meetingId) meetingsWithQueue.add(meetingId);
      }
      // If a meeting in `unsent` no longer has a queue, its recorder has sent everything.
      for (const meetingId of unsent.filter((id) => !meetingsWithQueue.has(id))) {
        store.removeUnsent(meetingId);
        void invalidateMeeting(meetingId);
      }
      // If the start of a recording got no response, its meeting may exist, and stay empty.
      const removed = await deleteMeetingOfUnansweredStart(userId);
      if (removed) void invalidateMeeting(removed);
    } catch (error) {
      console.warn('[MeetingRecording] Pending chunk recovery error:', error);
    }
    clearTimeout(nextTry);
    // Even if another tab has locked the queue, tries again later, since that tab may close.
    const mayHaveMore =
      state.snapshot().unsent.length > 0 || meetingsWithQueue.size > 0 || hasUnansweredStart(userId);
    if (!mayHaveMore) return;
    nextTry = setTimeout(() => void enqueue(completeRecordings), pauseMs);
    pauseMs = Math.min(2 * pauseMs, LONGEST_PAUSE_MS);
  }

  return {
    /** Call this after a change that may help, such as a new connection. Otherwise the pauses between attempts grow. */
    send() {
      pauseMs = FIRST_PAUSE_MS;
      return enqueue(completeRecordings);
    },
  };
}
