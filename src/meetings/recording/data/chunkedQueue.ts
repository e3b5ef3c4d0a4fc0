import { keptAddress } from '@/services/device/files/keptAddress';
import { SPEECH_RECORDING_EXTENSION, SPEECH_RECORDING_MIME_TYPE } from '@/services/device/media/speech';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asFlag, asNumber, asRecord, asRecords, asText, asTexts, parseJson } from '@/services/parse';
import type { Chunk } from './recordingUploads';

/** A closed segment that waits for its upload. */
export type ChunkQueueEntry = Chunk & {
  storagePrefix: string;
  enqueuedAt: number;
  attempts: number;
  /** The last attempt was refused: one more refusal is for good. */
  wasRefused?: boolean;
};

/** All that is needed to complete a recording after the app has ended. */
export type ChunkedQueueState = {
  /** Whose recording it is. Empty in a document from before that was stored. */
  userId: string;
  meetingId: string;
  storagePrefix: string;
  chunkedSessionId: string;
  recordingStartedAt: string;
  /** Of all closed segments. */
  cumulativeMs: number;
  nextChunkIndex: number;
  /** Segments that have an index, but whose files were gone at a recovery. */
  lostChunks: number;
  /** The indices of those that the service refuses. Their files stay. */
  parked: number[];
  /** As the user has it by now. */
  title: string;
  /** As the service was last given it. */
  sentTitle: string;
  /** How many segments the service was told to wait for. Null until it knows that the recording is over. */
  announced: number | null;
  /** An announcement without an answer so far. The service may still be at work on one. */
  unanswered: { chunks: number; mayCome: boolean } | null;
  /**
   * Where the segment that is being recorded is written, and before it those that are still being handed over. Empty
   * where only a segment's end makes a file.
   */
  running: string[];
  /** Where closed segments were written, as long as these files may still be there. */
  spent: string[];
  /** The oldest first. */
  pending: ChunkQueueEntry[];
  /** Set aside after failing; tried again at the stop, and at each recovery. */
  deferred: ChunkQueueEntry[];
  stopRequested: boolean;
  /** It was given up before any sound of it was kept: its meeting goes. */
  neverBegan?: boolean;
};

/** Where the one document of all recordings used to be. */
export const SHARED_QUEUE_KEY = 'marrowtide:chunkedRecordingQueue:v1';
const SEGMENT_FOLDER = 'meeting-chunks/';

/** One document a recording: the next one must not take the place of audio that still waits. */
export const queueKey = (chunkedSessionId: string) => `${SHARED_QUEUE_KEY}:${chunkedSessionId}`;

export function segmentPath(
  chunkedSessionId: string,
  { chunkIndex, mimeType }: Pick<Chunk, 'chunkIndex' | 'mimeType'>,
) {
  const extension = mimeType.includes('webm') ? '.webm' : SPEECH_RECORDING_EXTENSION;
  return `${SEGMENT_FOLDER}${chunkedSessionId}/${String(chunkIndex).padStart(5, '0')}${extension}`;
}

/** Older documents hold a segment's full address, which is wrong once iOS has moved the app's folder. */
function currentAddress(uri: string) {
  const start = uri.lastIndexOf(SEGMENT_FOLDER);
  return start < 0 ? uri : keptAddress(uri.slice(start));
}

const readEntry = (entry: Record<string, unknown>): ChunkQueueEntry => ({
  audioUri: currentAddress(asText(entry.audioUri) ?? ''),
  meetingId: asText(entry.meetingId) ?? '',
  storagePrefix: asText(entry.storagePrefix) ?? '',
  chunkIndex: asNumber(entry.chunkIndex) ?? 0,
  durationMs: asNumber(entry.durationMs) ?? 0,
  startOffsetMs: asNumber(entry.startOffsetMs) ?? 0,
  mimeType: asText(entry.mimeType) ?? SPEECH_RECORDING_MIME_TYPE,
  enqueuedAt: asNumber(entry.enqueuedAt) ?? 0,
  attempts: asNumber(entry.attempts) ?? 0,
  wasRefused: asFlag(entry.wasRefused),
});

function readUnanswered(announcement: unknown) {
  const { chunks, mayCome } = asRecord(announcement);
  return typeof chunks === 'number' ? { chunks, mayCome: asFlag(mayCome) } : null;
}

function readQueue(text: string | null): ChunkedQueueState | null {
  const queue = asRecord(parseJson(text));
  const meetingId = asText(queue.meetingId);
  if (!meetingId) return null;
  const title = asText(queue.title) ?? '';
  return {
    userId: asText(queue.userId) ?? '',
    meetingId,
    storagePrefix: asText(queue.storagePrefix) ?? '',
    chunkedSessionId: asText(queue.chunkedSessionId) ?? meetingId,
    recordingStartedAt: asText(queue.recordingStartedAt) ?? '',
    cumulativeMs: asNumber(queue.cumulativeMs) ?? 0,
    nextChunkIndex: asNumber(queue.nextChunkIndex) ?? 0,
    lostChunks: asNumber(queue.lostChunks) ?? 0,
    parked: Array.isArray(queue.parked) ? queue.parked.filter(Number.isInteger) : [],
    // Earlier versions kept the title of the start, and that of the stop beside it.
    title: asText(queue.finalTitle) ?? title,
    sentTitle: asText(queue.sentTitle) ?? title,
    announced: asNumber(queue.announced),
    unanswered: readUnanswered(queue.unanswered),
    // Earlier versions had one at most.
    running: asTexts([queue.running].flat()),
    spent: asTexts(queue.spent),
    pending: asRecords(queue.pending, readEntry),
    deferred: asRecords(queue.deferred, readEntry),
    stopRequested: asFlag(queue.stopRequested),
    neverBegan: asFlag(queue.neverBegan),
  };
}

const orElse =
  <Result>(result: Result, what: string) =>
  (error: unknown) => {
    console.warn(`[chunkedQueue] Failed to ${what}:`, error);
    return result;
  };

/** What a full device doesn't store is known for as long as the app runs. */
const unstored = new Map<string, string>();

export const listChunkedQueues = () =>
  keyValueStore
    .getAllKeys()
    .then((keys) => keys.filter((key) => key.startsWith(`${SHARED_QUEUE_KEY}:`)), orElse([], 'load'))
    .then((keys) => [...new Set([...keys, ...unstored.keys()])]);

export const loadChunkedQueue = async (key: string) =>
  readQueue(unstored.get(key) ?? (await keyValueStore.getItem(key).catch(orElse(null, 'load'))));

/** False when it couldn't be stored. */
export function saveChunkedQueue(state: ChunkedQueueState) {
  const [key, text] = [queueKey(state.chunkedSessionId), JSON.stringify(state)];
  unstored.set(key, text);
  return keyValueStore.setItem(key, text).then(
    () => {
      if (unstored.get(key) === text) unstored.delete(key);
      return true;
    },
    orElse(false, 'save'),
  );
}

export function clearChunkedQueue(key: string) {
  unstored.delete(key);
  return keyValueStore.removeItem(key).catch(orElse(undefined, 'clear'));
}
