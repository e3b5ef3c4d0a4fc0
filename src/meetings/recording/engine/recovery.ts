import { invalidateMeeting } from '@/meetings/data/meetings';
import { fetchMeetingStatus } from '@/meetings/data/meetingsApi';
import { keptAddress } from '@/services/device/files/keptAddress';
import { deleteFile, getFileSize } from '@/services/device/files/localFiles';
import { takeExclusively } from '@/services/device/storage/exclusive';
import { getCurrentSession } from '@/services/session/session';
import {
  type ChunkedQueueState,
  type ChunkQueueEntry,
  clearChunkedQueue,
  listChunkedQueues,
  loadChunkedQueue,
  SHARED_QUEUE_KEY,
  saveChunkedQueue,
  segmentPath,
} from '../data/chunkedQueue';
import { ChunkQueue } from './ChunkQueue';

/** A document under the old key names no user. It is theirs who can see its meeting. */
async function adoptSharedQueue(userId: string) {
  const state = await loadChunkedQueue(SHARED_QUEUE_KEY);
  if (!state || !(await fetchMeetingStatus(state.meetingId).catch(() => null))) return;
  if ((await getCurrentSession())?.user.id !== userId) return;
  if (await saveChunkedQueue({ ...state, userId })) await clearChunkedQueue(SHARED_QUEUE_KEY);
}

/**
 * The entries whose audio is still there. The app may have ended just after moving a file, before it
 * noted the new address; and on a full disk an entry outlives a file that has arrived.
 */
async function withFiles(chunkedSessionId: string, entries: ChunkQueueEntry[]) {
  const found = entries.map(async (entry) => {
    for (const audioUri of [entry.audioUri, keptAddress(segmentPath(chunkedSessionId, entry))]) {
      if (await getFileSize(audioUri)) return [{ ...entry, audioUri }];
    }
    return [];
  });
  return (await Promise.all(found)).flat();
}

/** A segment that has arrived leaves the stored list before its file goes: the app may have ended in between. */
async function discardArrivedFiles({
  chunkedSessionId,
  nextChunkIndex,
  pending,
  deferred,
}: ChunkedQueueState) {
  const waiting = new Set([...pending, ...deferred].map(({ chunkIndex }) => chunkIndex));
  const paths = Array.from({ length: nextChunkIndex }, (_, chunkIndex) => chunkIndex)
    .filter((chunkIndex) => !waiting.has(chunkIndex))
    .flatMap((chunkIndex) =>
      ['audio/m4a', 'audio/webm'].map((mimeType) => segmentPath(chunkedSessionId, { chunkIndex, mimeType })),
    );
  await Promise.all(paths.map((path) => deleteFile(keptAddress(path)).catch(() => {})));
}

export async function flushPendingChunksAndFinalize(state: ChunkedQueueState) {
  await discardArrivedFiles(state);
  const pending = await withFiles(state.chunkedSessionId, state.pending);
  const deferred = await withFiles(state.chunkedSessionId, state.deferred);
  const lost = state.pending.length + state.deferred.length - pending.length - deferred.length;
  return new ChunkQueue({ ...state, pending, deferred, lostChunks: state.lostChunks + lost }).finish();
}

async function recover(userId: string, key: string, onFound: () => void) {
  const state = await loadChunkedQueue(key);
  if (state?.userId !== userId) return false;
  onFound();
  const { meetingId, finalized, terminal, isLeft } = await flushPendingChunksAndFinalize(state);
  if (terminal)
    console.warn('[MeetingRecording] Parked a chunked recording whose meeting is gone:', meetingId);
  else if (!finalized)
    console.warn('[MeetingRecording] Recovered chunks but finalize FAILED for meeting', meetingId);
  invalidateMeeting(meetingId);
  return isLeft;
}

/**
 * Completes each of the user's recordings that was cut off or left audio behind, but none that is still running.
 * Tells whether something still waits.
 */
export async function recoverRecordings(userId: string, onFound: () => void) {
  let isLeft = false;
  try {
    await adoptSharedQueue(userId);
    for (const key of await listChunkedQueues()) {
      const letGo = await takeExclusively(key);
      if (letGo && (await recover(userId, key, onFound).finally(letGo))) isLeft = true;
    }
  } catch (error) {
    console.warn('[MeetingRecording] Pending chunk recovery error:', error);
  }
  return isLeft;
}
