import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { isRecord } from '@/services/parse';
import type { ChunkQueueEntry } from './chunkedQueue';

/** Audio that the service refuses for good. Its files stay on the device until the user discards them. */
export type ParkedRecording = {
  userId: string;
  meetingId: string;
  chunkedSessionId: string;
  title: string;
  recordingStartedAt: string;
  parkedAt: number;
  reason: 'meeting-missing' | 'refused';
  totalDurationMs: number;
  chunks: ChunkQueueEntry[];
  notifiedAt?: number;
};

const KEY = 'marrowtide:parkedRecordings:v1';

async function readList(): Promise<ParkedRecording[]> {
  const list: unknown = JSON.parse((await keyValueStore.getItem(KEY)) ?? '[]');
  return Array.isArray(list) ? list.filter((entry): entry is ParkedRecording => isRecord(entry)) : [];
}

export const loadParkedRecordings = () =>
  readList().catch((error) => {
    console.warn('[parkedRecordings] Failed to load:', error);
    return [];
  });

let lastChange = Promise.resolve(true);

/** Applies changes one after the other. If the stored list can't be read, it isn't overwritten. */
function changeList(change: (list: ParkedRecording[]) => ParkedRecording[]) {
  lastChange = lastChange
    .then(async () => {
      await keyValueStore.setItem(KEY, JSON.stringify(change(await readList())));
      return true;
    })
    .catch((error) => {
      console.warn('[parkedRecordings] Failed to save:', error);
      return false;
    });
  return lastChange;
}

/**
 * Adds a recording, or more chunks to a parked one, about which the user isn't asked again. Returns false if that
 * couldn't be stored.
 */
export const parkRecording = (recording: Omit<ParkedRecording, 'notifiedAt'>) =>
  changeList((list) => {
    const known = list.find(({ chunkedSessionId }) => chunkedSessionId === recording.chunkedSessionId);
    if (!known) return [...list, recording];
    const isNew = ({ chunkIndex }: ChunkQueueEntry) =>
      !known.chunks.some((chunk) => chunk.chunkIndex === chunkIndex);
    const chunks = [...known.chunks, ...recording.chunks.filter(isNew)];
    return list.map((entry) => (entry === known ? { ...known, ...recording, chunks } : entry));
  });

export const markParkedNotified = (chunkedSessionId: string) =>
  changeList((list) =>
    list.map((entry) =>
      entry.chunkedSessionId === chunkedSessionId ? { ...entry, notifiedAt: Date.now() } : entry,
    ),
  );

/** Deletes the files first, because files without an entry would stay forever. */
export async function discardParkedRecording(id: string, deleteAudio: (uri: string) => Promise<unknown>) {
  const isThisRecording = ({ chunkedSessionId }: ParkedRecording) => chunkedSessionId === id;
  const chunks = (await loadParkedRecordings()).find(isThisRecording)?.chunks ?? [];
  for (const { audioUri } of chunks) await deleteAudio(audioUri).catch(() => {});
  await changeList((list) => list.filter((entry) => !isThisRecording(entry)));
}

export const parkedRecordingsOf = async (owner: string) =>
  (await loadParkedRecordings()).filter(({ userId }) => userId === owner);
