import { isPermanentMeetingsError } from '@/meetings/data/meetingsApi';
import { deleteFile, keepFile } from '@/services/device/files/localFiles';
import { mayHaveActed } from '@/services/makeOnce';
import { DeadlineError } from '@/services/requests';
import { pollUntil, wait } from '@/services/timing';
import {
  type ChunkedQueueState,
  type ChunkQueueEntry,
  chunkPath,
  clearChunkedQueue,
  queueKey,
  saveChunkedQueue,
} from '../data/chunkedQueue';
import { type ParkedRecording, parkRecording } from '../data/parkedRecordings';
import {
  finalizeChunkedMeeting,
  isChunkUploadAuthError,
  isProcessing,
  isRefusal,
  removeUnbegunMeeting,
  sendTitle,
  uploadAndRegisterChunk,
} from '../data/recordingUploads';
import type { ClosedChunk } from './chunkCapture';
import { type RecorderSnapshot, WARNINGS } from './recorderSnapshot';

const MAX_ATTEMPTS = 6;
const FIRST_WAIT_MS = 2000;
export const STOP_DEADLINE_MS = 30_000;
/** How long the service may take to close a recording. */
const MAX_CLOSING_MS = 30_000;
/** After the stop, a title that hasn't changed for this long is complete. */
const TYPING_PAUSE_MS = 2000;

export type StopResult = {
  meetingId: string;
  /** The service lacks some audio or the last title, or doesn't know yet that the recording is over. */
  isIncomplete: boolean;
  hasUnsentAudio: boolean;
};

/** `isFinal` means that the service will never accept the chunk. */
type Failure = { error: unknown; isFinal: boolean };

const deleteAudio = (uri: string | null) => (uri ? deleteFile(uri).catch(() => {}) : undefined);

/** After a refusal, a retry can't help. */
function ignoreRefusal(error: unknown) {
  if (!isRefusal(error)) throw error;
  console.warn('[chunkedRecorder] finalize refused:', error);
}

/**
 * Uploads the finished chunks of one recording, one after another. The device keeps each chunk until the service has
 * it.
 * `pending → deferred`: the upload has failed too often or was refused, or the user is signed out. It is retried after
 * the next successful upload or by `retryNow`, and at the latest after the stop.
 * `deferred → parked`: the service has refused the chunk twice, or the meeting was deleted. Its file stays on the
 * device until the user discards it.
 */
export class ChunkQueue {
  private isAbandoned = false;
  private storing = Promise.resolve();
  private draining: Promise<void> | null = null;
  /** Aborting it ends the wait between two attempts. */
  private retryWait = new AbortController();
  private deadline = Number.POSITIVE_INFINITY;
  private isStateSaved = true;
  private chunksUploaded = 0;
  private titleCompleteAt = 0;

  constructor(
    private readonly state: ChunkedQueueState,
    private readonly report: (change: Partial<RecorderSnapshot>) => void = () => {},
  ) {}

  hasUnsentAudio() {
    const { running, pending, deferred } = this.state;
    return running.length + pending.length + deferred.length > 0;
  }

  rename(title: string) {
    this.state.title = title;
    if (this.state.stopRequested) this.titleCompleteAt = Date.now() + TYPING_PAUSE_MS;
    void this.persist();
  }

  async persist() {
    if (this.isAbandoned) return;
    const isSaved = await saveChunkedQueue(this.state);
    if (this.isStateSaved && !isSaved) this.report({ errorMessage: WARNINGS.storageFull });
    this.isStateSaved = isSaved;
  }

  /** Stores the address of the new chunk's file, so that the chunk can be recovered if the app quits. */
  addRunning(uri: string | null) {
    if (uri) this.state.running.push(uri);
    void this.persist();
  }

  /** Removes a chunk that was cut off when the app quit, and can't be played. */
  removeRunning(writtenTo: string) {
    this.state.running = this.state.running.filter((uri) => uri !== writtenTo);
    void this.persist();
  }

  /** The entry is stored before its file is moved, so that a crash doesn't lose it. */
  add({ uri, mimeType, durationMs, writtenTo }: Omit<ClosedChunk, 'isSilent' | 'heardAudio'>) {
    const { state } = this;
    const { meetingId, storagePrefix, nextChunkIndex: chunkIndex, cumulativeMs: startOffsetMs } = state;
    const chunk = { meetingId, storagePrefix, chunkIndex, durationMs, startOffsetMs, mimeType };
    const shouldUpload = uri !== null && !this.isAbandoned;
    const entry = shouldUpload ? { ...chunk, audioUri: uri, enqueuedAt: Date.now(), attempts: 0 } : null;
    if (entry) {
      state.pending.push(entry);
      state.nextChunkIndex++;
    }
    state.cumulativeMs += durationMs;
    // If the audio is in a new file, the recorder's first one can be deleted.
    const oldFile = writtenTo === uri ? null : writtenTo;
    if (oldFile) state.spent.push(oldFile);
    state.running = state.running.filter((uri) => uri !== writtenTo);
    this.storing = Promise.all([this.storing, this.persist()])
      .then(() => (entry ? this.storeFile(entry) : deleteAudio(uri)))
      .then(() => deleteAudio(oldFile))
      .then(() => {
        state.spent = state.spent.filter((uri) => uri !== oldFile);
      });
  }

  /** Resolves once all chunks are stored. Never rejects. */
  whenStored = () => this.storing;

  /**
   * Moves a chunk's file to a folder that the system doesn't clear. If the disk is full, the file stays where it is.
   */
  private async storeFile(entry: ChunkQueueEntry) {
    try {
      entry.audioUri = await keepFile(entry.audioUri, chunkPath(this.state.chunkedSessionId, entry));
    } catch (error) {
      console.warn('[chunkedRecorder] Failed to persist chunk file:', error);
      this.report({ errorMessage: WARNINGS.chunkNotKept(entry.chunkIndex) });
    }
    await this.persist();
    this.report({ chunksPending: this.state.pending.length });
    void this.drain();
  }

  /** Uploads all pending chunks. Only one such run is active at a time. */
  private drain(): Promise<void> | undefined {
    const [head] = this.state.pending;
    if (head && !this.isAbandoned) {
      this.draining ??= this.sendPending(head).then(() => {
        this.draining = null;
        return this.drain();
      });
    }
    return this.draining ?? undefined;
  }

  private async sendPending(head: ChunkQueueEntry) {
    const { pending, deferred } = this.state;
    // Waits until the chunk's file has been moved.
    await this.storing;
    if (this.isAbandoned) return;
    const failure = await this.send(head, pending);
    if (!failure) {
      this.requeueDeferred();
      return this.report({ chunksPending: pending.length, errorMessage: null, delay: null });
    }

    const isSignedOut = isChunkUploadAuthError(failure.error);
    const attempt = `(attempt ${head.attempts})${isSignedOut ? ' [auth]' : ''}`;
    console.warn(`[chunkedRecorder] Chunk ${head.chunkIndex} upload failed ${attempt}:`, failure.error);
    const mayRecover = !isSignedOut && !head.wasRefused;
    if (mayRecover && head.attempts < MAX_ATTEMPTS && Date.now() < this.deadline) {
      await this.persist();
      const waitMs = Math.min(FIRST_WAIT_MS * 2 ** (head.attempts - 1), this.deadline - Date.now());
      return wait(waitMs, this.retryWait.signal).catch(() => {});
    }

    deferred.push(...pending.splice(0, 1));
    await this.persist();
    const isMeetingGone = isPermanentMeetingsError(failure.error);
    const warning = isSignedOut
      ? ({ delay: 'signedOut', errorMessage: WARNINGS.signedOut } as const)
      : ({ delay: isMeetingGone ? 'gone' : 'waiting', errorMessage: WARNINGS.deferred } as const);
    this.report({ chunksPending: pending.length, ...warning });
  }

  /** The stored entry is removed before its file, as an entry without a file would count as lost. */
  private async send(entry: ChunkQueueEntry, list: ChunkQueueEntry[]): Promise<Failure | null> {
    entry.attempts++;
    try {
      await uploadAndRegisterChunk(this.state.userId, entry);
    } catch (error) {
      const isRefused = isRefusal(error) || isPermanentMeetingsError(error);
      // The first refusal may be due to bytes that were damaged in transit.
      const isFinal = isRefused && entry.wasRefused === true;
      entry.wasRefused = isRefused;
      return { error, isFinal };
    }
    list.splice(list.indexOf(entry), 1);
    await this.persist();
    await deleteAudio(entry.audioUri);
    this.report({ chunksUploaded: ++this.chunksUploaded });
    return null;
  }

  /** Retries each deferred chunk, and parks those that the service refuses for good. */
  private async sendDeferred() {
    const { deferred } = this.state;
    if (deferred.length === 0) return;
    const failures: Failure[] = [];
    for (const entry of [...deferred]) {
      const failure = await this.send(entry, deferred);
      if (failure) failures.push(failure);
      if (failure?.isFinal) {
        const isMeetingGone = isPermanentMeetingsError(failure.error);
        await this.park([entry], isMeetingGone ? 'meeting-missing' : 'refused');
      }
    }
    if (failures.length === 0) this.report({ delay: null, errorMessage: null });
    else if (failures.some(({ error }) => isChunkUploadAuthError(error)))
      this.report({ delay: 'signedOut', errorMessage: WARNINGS.stillSignedOut });
    else this.report({ delay: 'waiting', errorMessage: WARNINGS.stillDeferred });
  }

  /** After the stop, `sendDeferred` retries the chunks instead. */
  private requeueDeferred() {
    const { pending, deferred, stopRequested } = this.state;
    if (stopRequested) return;
    for (const entry of deferred.filter(({ wasRefused }) => !wasRefused)) {
      deferred.splice(deferred.indexOf(entry), 1);
      entry.attempts = 0;
      // Added at the end, because the first chunk may be uploading.
      pending.push(entry);
    }
  }

  retryNow() {
    this.requeueDeferred();
    this.endWait();
    void this.drain();
  }

  private endWait() {
    this.retryWait.abort();
    this.retryWait = new AbortController();
  }

  private assertNotAbandoned() {
    if (this.isAbandoned) throw new Error('Recorder state lost during stop');
  }

  /**
   * Uploads the rest, and tells the service that the recording is over. After half a minute, failed uploads aren't
   * retried.
   */
  async finish(lastChunk = Promise.resolve()): Promise<StopResult> {
    const { state } = this;
    this.deadline = Date.now() + STOP_DEADLINE_MS;
    state.stopRequested = true;
    this.endWait();
    await Promise.all([this.persist(), lastChunk]);
    await this.storing;
    await this.drain();
    this.assertNotAbandoned();
    if (Date.now() < this.deadline) await this.sendDeferred();
    this.assertNotAbandoned();

    const outcome = await this.finalize();
    if (outcome === 'gone') await this.park([...state.deferred], 'meeting-missing');
    const hasUnsentAudio = this.hasUnsentAudio();
    const isIncomplete = outcome === 'failed' || hasUnsentAudio;
    if (isIncomplete) await this.persist();
    else await clearChunkedQueue(queueKey(state.chunkedSessionId));
    return { meetingId: state.meetingId, isIncomplete, hasUnsentAudio };
  }

  /**
   * Tells the service how many chunks the recording has, so that it transcribes them. Repeated only if the number has
   * changed, because the service then starts again.
   */
  private async finalize(): Promise<'done' | 'gone' | 'failed'> {
    const { state } = this;
    const { userId, meetingId, nextChunkIndex, lostChunks, parked, deferred } = state;
    const deliverable = Math.max(nextChunkIndex - lostChunks - parked.length, 0);
    // A meeting without audio would count as failed. So if every chunk is deferred, all are announced.
    const expectedChunks = deliverable - deferred.length || deliverable;
    try {
      if (state.neverBegan) {
        await removeUnbegunMeeting(userId, meetingId);
        return 'done';
      }
      if (expectedChunks !== state.announced) {
        if (!(await this.isEndKnown(expectedChunks))) await this.announceEnd(expectedChunks);
        state.announced = expectedChunks;
      }
      let title = await this.completeTitle();
      // Repeated, because the user may have gone on typing during the request.
      while (title !== state.sentTitle) {
        await sendTitle(userId, { ...state, title }).catch(ignoreRefusal);
        state.sentTitle = title;
        title = await this.completeTitle();
      }
      return 'done';
    } catch (error) {
      const isMeetingGone = isPermanentMeetingsError(error);
      const what = isMeetingGone ? `permanently rejected for meeting ${meetingId}` : 'failed';
      console.warn(`[chunkedRecorder] finalize ${what}:`, error);
      this.report({ errorMessage: isMeetingGone ? WARNINGS.meetingGone : WARNINGS.notFinalized });
      return isMeetingGone ? 'gone' : 'failed';
    }
  }

  /**
   * Checks whether an announcement that got no response has arrived. A second one would make the service start again.
   */
  private async isEndKnown(expectedChunks: number) {
    const { userId, meetingId, unanswered } = this.state;
    if (unanswered?.chunks !== expectedChunks) return false;
    const hasArrived = await pollUntil(() => isProcessing(userId, meetingId), {
      isDone: (isKnown) => isKnown,
      intervalMs: 3000,
      timeoutMs: unanswered.mayCome ? MAX_CLOSING_MS : 0,
    });
    return hasArrived === true;
  }

  private async announceEnd(chunks: number) {
    const { state } = this;
    const { userId, meetingId, cumulativeMs } = state;
    // Stored before the request, as the app may quit before the response arrives.
    const unanswered = { chunks, mayCome: true };
    state.unanswered = unanswered;
    await this.persist();
    const ending = { meetingId, expectedChunks: chunks, durationSeconds: Math.round(cumulativeMs / 1000) };
    try {
      await finalizeChunkedMeeting(userId, ending).catch(ignoreRefusal);
      state.unanswered = null;
    } catch (error) {
      // Forgets the announcement if it certainly hasn't arrived.
      if (isChunkUploadAuthError(error) || !mayHaveActed(error)) state.unanswered = null;
      // After a timeout, the service may still be closing the recording.
      unanswered.mayCome = error instanceof DeadlineError;
      throw error;
    }
  }

  /** If the title field is empty, the meeting keeps its title. */
  private title = () => this.state.title.trim() || this.state.sentTitle;

  /** Waits while the user is typing. */
  private async completeTitle() {
    while (Date.now() < this.titleCompleteAt) await wait(this.titleCompleteAt - Date.now());
    return this.title();
  }

  /** Stores the chunks as parked before they leave the queue, so that none is lost. */
  private async park(chunks: ChunkQueueEntry[], reason: ParkedRecording['reason']) {
    const { state } = this;
    const { userId, meetingId, chunkedSessionId, recordingStartedAt, cumulativeMs } = state;
    if (chunks.length === 0) return;
    const isParked = await parkRecording({
      userId,
      meetingId,
      chunkedSessionId,
      title: this.title(),
      recordingStartedAt,
      parkedAt: Date.now(),
      reason,
      totalDurationMs: cumulativeMs,
      chunks,
    });
    if (!isParked) return;
    for (const chunk of chunks) state.deferred.splice(state.deferred.indexOf(chunk), 1);
    state.parked.push(...chunks.map(({ chunkIndex }) => chunkIndex));
    await this.persist();
  }

  /** Deletes the audio and closes the meeting. Without a finished chunk, the meeting is deleted. */
  async abandon() {
    const { userId, meetingId, chunkedSessionId, pending, deferred } = this.state;
    const neverBegan = this.state.nextChunkIndex === 0 && this.state.cumulativeMs === 0;
    this.isAbandoned = true;
    this.endWait();
    await this.storing;
    const emptied = {
      running: [],
      pending: [],
      deferred: [],
      parked: [],
      nextChunkIndex: 0,
      lostChunks: 0,
      cumulativeMs: 0,
    };
    await saveChunkedQueue({ ...this.state, ...emptied, stopRequested: true, neverBegan });
    await Promise.all([...pending, ...deferred].map(({ audioUri }) => deleteAudio(audioUri)));
    const clearQueue = () => clearChunkedQueue(queueKey(chunkedSessionId));
    const closing = neverBegan
      ? removeUnbegunMeeting(userId, meetingId)
      : finalizeChunkedMeeting(userId, { meetingId, expectedChunks: 0 });
    closing.then(clearQueue, (error) => (isPermanentMeetingsError(error) ? clearQueue() : undefined));
  }
}
