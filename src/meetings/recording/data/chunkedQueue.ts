/**
 * Stores recordings on the device until the service has them. A recording consists of chunks of a few minutes:
 * `running` (being recorded) → `pending` (to be uploaded) → uploaded. A chunk that can't be sent now is `deferred`
 * until later, and one that the service refuses for good is `parked`.
 */

import { keptAddress } from '@/services/device/files/keptAddress';
import { SPEECH_RECORDING_EXTENSION, SPEECH_RECORDING_MIME_TYPE } from '@/services/device/media/speech';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asFlag, asNumber, asRecord, asRecords, asText, asTexts, parseJson } from '@/services/parse';
import type { Chunk } from './recordingUploads';

export type ChunkQueueEntry = Chunk & {
  storagePrefix: string;
  enqueuedAt: number;
  attempts: number;
  /** A second refusal in a row is final. */
  wasRefused?: boolean;
};

/** What is needed to complete a recording after the app has quit. */
export type ChunkedQueueState = {
  /** Empty in queues of older versions. */
  userId: string;
  meetingId: string;
  storagePrefix: string;
  /** Chosen by the device, so that a repeated start finds the same meeting. */
  chunkedSessionId: string;
  recordingStartedAt: string;
  /** The duration of all finished chunks. */
  cumulativeMs: number;
  nextChunkIndex: number;
  /** How many finished chunks had no file after a restart. */
  lostChunks: number;
  /** The indices of chunks that the service has refused for good. `ParkedRecording` lists their files. */
  parked: number[];
  title: string;
  sentTitle: string;
  /** How many chunks the service expects. Null until it knows that the recording is over. */
  announced: number | null;
  /** The last announcement that got no response. `mayCome`: the service may still process it. */
  unanswered: { chunks: number; mayCome: boolean } | null;
  /** The files of the current chunk, and of those that the recorder is still finishing. */
  running: string[];
  /** Files to delete as soon as the newer copy of their audio is stored. */
  spent: string[];
  pending: ChunkQueueEntry[];
  deferred: ChunkQueueEntry[];
  stopRequested: boolean;
  /** The recording was cancelled before its first chunk was finished, so its meeting has to be deleted. */
  neverBegan?: boolean;
};

/** Older versions stored one queue for all users, under this key. Now each recording's key begins with it. */
export const SHARED_QUEUE_KEY = 'marrowtide:chunkedRecordingQueue:v1';
const CHUNK_FOLDER = 'meeting-chunks/';

/** Each recording has its own key, so that the next one doesn't overwrite waiting audio. */
export const queueKey = (chunkedSessionId: string) => `${SHARED_QUEUE_KEY}:${chunkedSessionId}`;

export function chunkPath(
  chunkedSessionId: string,
  { chunkIndex, mimeType }: Pick<Chunk, 'chunkIndex' | 'mimeType'>,
) {
  const extension = mimeType.includes('webm') ? '.webm' : SPEECH_RECORDING_EXTENSION;
  return `${CHUNK_FOLDER}${chunkedSessionId}/${String(chunkIndex).padStart(5, '0')}${extension}`;
}

/** Older versions stored a chunk's full address, which is wrong once iOS has moved the app's folder. */
function currentAddress(uri: string) {
  const start = uri.lastIndexOf(CHUNK_FOLDER);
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
    // Older versions stored the first title as `title`, and the last one as `finalTitle`.
    title: asText(queue.finalTitle) ?? title,
    sentTitle: asText(queue.sentTitle) ?? title,
    announced: asNumber(queue.announced),
    unanswered: readUnanswered(queue.unanswered),
    // Older versions stored at most one file.
    running: asTexts([queue.running].flat()),
    spent: asTexts(queue.spent),
    pending: asRecords(queue.pending, readEntry),
    deferred: asRecords(queue.deferred, readEntry),
    stopRequested: asFlag(queue.stopRequested),
    neverBegan: asFlag(queue.neverBegan),
  };
}

const logAndReturn =
  <Result>(result: Result, what: string) =>
  (error: unknown) => {
    console.warn(`[chunkedQueue] Failed to ${what}:`, error);
    return result;
  };

/** Queues that are being stored, or couldn't be because the device is full. */
const notYetStored = new Map<string, string>();

export const listChunkedQueues = () =>
  keyValueStore
    .getAllKeys()
    .then((keys) => keys.filter((key) => key.startsWith(`${SHARED_QUEUE_KEY}:`)), logAndReturn([], 'load'))
    .then((keys) => [...new Set([...keys, ...notYetStored.keys()])]);

export const loadChunkedQueue = async (key: string) =>
  readQueue(notYetStored.get(key) ?? (await keyValueStore.getItem(key).catch(logAndReturn(null, 'load'))));

export function saveChunkedQueue(state: ChunkedQueueState) {
  const [key, text] = [queueKey(state.chunkedSessionId), JSON.stringify(state)];
  notYetStored.set(key, text);
  return keyValueStore.setItem(key, text).then(
    () => {
      if (notYetStored.get(key) === text) notYetStored.delete(key);
      return true;
    },
    logAndReturn(false, 'save'),
  );
}

export function clearChunkedQueue(key: string) {
  notYetStored.delete(key);
  return keyValueStore.removeItem(key).catch(logAndReturn(undefined, 'clear'));
}
